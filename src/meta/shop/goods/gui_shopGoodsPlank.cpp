/*
 * Carries a purchase from the click to the goods. `onBuyClick` remembers the item and asks; the
 * answer comes to `YesNoResult`, which calls the plank's own `sell`. Boxes, cannons and fuel are
 * paid for through `exchange`, resources through `PlayerInfo::buyShopItem`. `current_shop_item`
 * links these steps, and `exchange` and `congratulate` need it and `window` to be set.
 */
#include "meta/shop/goods/gui_shopGoodsPlank.hpp"

#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/GiftManager.hpp"
#include "gamedata/saves/Saves.hpp"
#include "meta/shop/goods/gui_shopCell.hpp"
#include "meta/shop/gui_windMainShop.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/GemPurchase.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

REGISTER(gui_shopGoodsPlank)
REGISTER(gui_shopBoxPlank)
REGISTER(gui_shopCannonsPlank)
REGISTER(gui_shopFuelPlank)
REGISTER(gui_shopResourcesPlank)

int gui_shopGoodsPlank::priceOf(const descr_shopItem& item) const { return item.price(); }

void gui_shopGoodsPlank::onBuyClick(gui_shopCell* from, const Ptr<descr_shopItem>& item) {
  choose(from, item);
  // Without an item from the click, the cell or an earlier choice, nothing is asked.
  if (current_shop_item) GemPurchase::ask(this, current_shop_item, float(priceOf(*current_shop_item)));
}

void gui_shopGoodsPlank::YesNoResult(int result) {
  if (result == 1 && current_shop_item) sell(*current_shop_item);
}

bool gui_shopGoodsPlank::exchange(const std::function<void()>& grant) {
  // The price is worked out anew here, so a fill-up costs what is missing at the time of the yes.
  bool paid = GemPurchase{current_shop_item->name, priceOf(*current_shop_item)}.complete(grant);
  // Or-ed in, so that a failed purchase doesn't wipe out an earlier one.
  window->HAS_CLICKED_ON_ITEM |= paid;
  return paid;
}

void gui_shopGoodsPlank::congratulate(int amount) {
  // A shop opened for something missing closes first, and then the congratulation is shown.
  window->callActionOnFinishBuy();
  zn_ScreensControl::self->showCongratulationForBuy(current_shop_item, amount);
}

// --- what a yes brings ----------------------------------------------------------------------------------

void gui_shopBoxPlank::sell(const descr_shopItem& item) {
  int box = 0;
  // The id exists only once the grant has run, so a failed payment leaves before any box is
  // opened.
  if (!exchange([&] { box = Saves::curSaves->addShopBox(item.name, 0); })) return;
  zn_ScreensControl::self->openShopBox(Saves::curSaves->getShopBoxById(box));
  Saves::save();
}

void gui_shopCannonsPlank::sell(const descr_shopItem& item) {
  if (exchange([&] { GiftManager::addNewGift(0, item.cannonname); })) SoundManager::playWindowPositive();
}

int gui_shopFuelPlank::priceOf(const descr_shopItem& item) const { return FuelDeal(item).gems; }

void gui_shopFuelPlank::sell(const descr_shopItem& item) {
  PlayerInfo& player = *PlayerInfo::self;
  // Amount and result are fixed before the grant changes the energy.
  int amount = FuelDeal(item).amount;
  // A pack is added on top without a limit: 90 and 50 make 140. A fill-up sets the maximum itself,
  // so 62.5 of 100 is charged as 37 but ends at exactly 100.
  float after = item.value > 0 ? player.energy + float(amount) : player.energyMax();
  if (amount > 0 && exchange([&] { player.energy = after; })) congratulate(amount);
}

void gui_shopResourcesPlank::sell(const descr_shopItem& item) {
  using Analytics = AnalyticsControl;
  // Resources may cost gold as well as gems, so they don't go through `exchange`.
  if (!(item.pricetype == 1 ? Price::gems(item.price()) : Price::gold(item.price())).demand()) return;
  // Anything but `Granted` ends here, before reports and congratulation.
  if (PlayerInfo::self->buyShopItem(item, item.price()) != PlayerInfo::Granted) return;
  reportGemsSpent(item.price(), Analytics::GA_RES_ITEM_SHOP, item.name);
  reportGained(item.isEtherium ? Analytics::GA_ETHERIUM : Analytics::GA_GOLD, item.value,
               Analytics::GA_RES_ITEM_SHOP, item.name);
  // `exchange` sets this for the other planks; here it has to be done by hand.
  window->HAS_CLICKED_ON_ITEM = true;
  congratulate(item.value);
}
