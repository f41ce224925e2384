// The shop, its boxes and its gifts.
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/shop/gui_windCongratForBuy.hpp"
#include "meta/shop/gui_windMainShop.hpp"
#include "meta/shop/gui_windShopBox.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/reports.hpp"

// Uses `create` and not `open`, because the message has to reach the shop before `initialize`. The
// tab is chosen after it.
void zn_ScreensControl::showMainShop(int starttab, bool withMessage, const std::string& textid) {
  auto shop = create<gui_windMainShop>("mainShop");
  if (withMessage) shop->showAddMessage(textid);
  shop->initialize();
  shop->selectTab(starttab);
  put(shop);
}

// Adds up the chests of each currency and reports one sum: coal of 50 and 30 gives a single 80.
// Currencies with nothing gained are left out, and other kinds of chest are not reported.
static void reportBoxContents(const std::string& box, const Chests& chests) {
  using Analytics = AnalyticsControl;
  using Chest = rewardChestDescriptor;
  // A box that bears the name of a known action counts as gained from that action, otherwise from
  // the shop.
  const char* source =
      GameEnter::self->getActionByName(box) ? Analytics::GA_RES_ITEM_ACTION : Analytics::GA_RES_ITEM_SHOP;
  for (auto [type, currency] : {std::pair{Chest::Coal, Analytics::GA_ETHERIUM},
                                {Chest::Gold, Analytics::GA_GOLD},
                                {Chest::Gems, Analytics::GA_GEMS}}) {
    int total = 0;
    for (auto& chest : chests) total += chest->type == type ? chest->amount : 0;
    if (total > 0) reportGained(currency, total, source, box);
  }
}

zn_ScreensControl::Window zn_ScreensControl::openShopBox(const Ptr<sav_ShopBox>& stored) {
  // A full copy, because the stored box is removed from the profile on the next line while its
  // contents are still needed.
  const sav_ShopBox box = *stored;
  Saves::curSaves->removeShopBoxById(box.id);
  Chests chests = Utilities::openShopBox(box);
  // Null chests are thrown out here, as the loops that follow dereference every one.
  if (std::erase(chests, nullptr) > 0) log("Null chest from shop box found");
  for (auto& chest : chests) chest->openChest(true);
  reportBoxContents(box.name, chests);
  // An empty box is used up all the same, but shows no window; callers get null.
  if (chests.empty()) return nullptr;

  auto window = create<gui_windShopBox>("ShopBox");
  // Set between `create` and `initialize`, so the window knows its box while initializing.
  window->box_type = box.name;
  window->initialize();
  // The chests are moved away here, so they must already be opened and reported.
  window->loadResult(std::move(chests));
  return put(window);
}

void zn_ScreensControl::showCongratulationForBuy(const Ptr<descr_shopItem>& item, int amount) {
  if (!item) return;
  auto window = open<gui_windCongratForBuy>("CongratForBuy");
  // A negative amount stands for the item's own value: -1 with a value of 500 shows 500, while 0
  // shows 0.
  window->loadInfo(*item, amount < 0 ? item->value : amount);
  put(window);
}

void zn_ScreensControl::showEveryDayGift() { showPlain("EveryDayGift"); }

void zn_ScreensControl::showHappinessWheel() {
  showPlain("wheelOfHappines");
  log("Called wheel");
}
