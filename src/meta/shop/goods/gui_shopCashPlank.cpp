/*
 * Sells the packs of gems through the platform's store. Cells show prices once the store has
 * answered and are disabled until then, and a click reports the product before the purchase
 * starts. The battle's version does the same without the shop window around it, and shows a
 * refusal when the store takes no money.
 */
#include "meta/shop/goods/gui_shopCashPlank.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/shop/goods/gui_shopCell.hpp"
#include "meta/shop/gui_windMainShop.hpp"
#include "services/store/IAPManager.hpp"
#include "windows/money/reports.hpp"

REGISTER(gui_shopCashPlank)
REGISTER(gui_battleCashPlank)

void gui_shopCashPlank::showPrices(bool storeAnswered) {
  for (auto& pack : cells) storeAnswered ? pack->InitData(false) : pack->disableShopCell();
}

void gui_shopCashPlank::onBuyClick(gui_shopCell* pack, const Ptr<descr_shopItem>& item) {
  choose(pack, item);
  if (window) window->HAS_CLICKED_ON_GEMS = true;
  const std::string& product = current_shop_item->current_shop_product_id();
  reportShopping("GEMS_buy_click", {{"inapp", product}});
  if (IAPManager::instance)
    IAPManager::instance->buyProduct(pack->inSale ? current_shop_item->secret_product_id : product, nullptr,
                                     nullptr);
}

// --- in a battle ----------------------------------------------------------------------------------------

void gui_battleCashPlank::initialize(gui_windMainShop* none) {
  // Without a save and the game's data the plank is left unfilled.
  if (Saves::curSaves && GameEnter::self) gui_shopCashPlank::initialize(none);
}

void gui_battleCashPlank::onBuyClick(gui_shopCell* pack, const Ptr<descr_shopItem>& item) {
  gui_shopCashPlank::onBuyClick(pack, item);
  if (!IAPManager::instance || IAPManager::instance->store->takesMoney()) return;
  refusal->object->setActive(true);
  // Restarted so that another click shows the refusal from its beginning.
  refusal->restart();
}
