/*
 * Builds a tab's cells and decides when a plank appears. `initialize` stores the window and fills
 * the grid; a store plank's `Activate` asks for prices first and shows itself on either answer.
 */
#include "meta/shop/gui_shopPlank.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "meta/shop/goods/gui_shopCell.hpp"
#include "meta/shop/gui_windMainShop.hpp"
#include "services/store/IAPManager.hpp"

REGISTER(gui_shopPlank)
REGISTER(gui_shopStorePlank)

void gui_shopPlank::initialize(gui_windMainShop* shop) {
  window = shop;
  if (!cell) return;
  for (auto& item : GameEnter::self->getListOfShopItemsByTab(tab)) {
    // Both are taken before the new cell is added. With 4 cells present the next gets column 1,
    // row 1, and so stands at 645, -543.
    size_t column = cells.size() % 3, row = cells.size() / 3;
    auto made = cells.emplace_back(world().spawn(cell, parent_for_cells)->get<gui_shopCell>());
    made->object->name = item->name;
    made->object->setLocalPos({95 + 550 * float(column), -43 - 500 * float(row)});
    made->initialize(this);
    made->loadItem(item);
  }
}

// A plank without a window has nothing to wait for.
bool gui_shopPlank::takesOrders() const { return !window || window->mayAct(); }

void gui_shopPlank::choose(gui_shopCell* from, const Ptr<descr_shopItem>& item) {
  // With neither item nor cell the earlier choice stays.
  if (item || from) current_shop_item = item ? item : from->shopitem;
}

// --- for real money -------------------------------------------------------------------------------------

void gui_shopStorePlank::Activate() {
  // With no store to ask, the plank appears at once.
  if (!IAPManager::instance) return gui_shopPlank::Activate();
  Ref<gui_shopStorePlank> plank = this;  // the answer may come when the shop has closed
  IAPManager::instance->requestProductData(
      [plank] {
        if (plank) plank->onCompleteRequestData();
      },
      [plank] {
        if (plank) plank->onFailRequestData();
      },
      true);
}

void gui_shopStorePlank::onCompleteRequestData() {
  showPrices(true);
  gui_shopPlank::Activate();
}

void gui_shopStorePlank::onFailRequestData() {
  // A failure shows the plank too, after its prices have been marked.
  showPrices(false);
  gui_shopPlank::Activate();
}
