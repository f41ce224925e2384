/*
 * Draws one item of the shop and keeps its price and button current while it is seen. `loadItem`
 * fills the cell from the item alone; `InitData` then replaces the price of a gem pack with what
 * the store says, at the usual or the sale price. `frame` renews what changes with time: the fuel
 * still missing, the end of a sale, the price in gold or gems. `shopitem` is shared by nearly
 * every step and has to be set by `loadItem` before `InitData` runs. A click goes to the owning
 * plank, so `initialize` must have set it.
 */
#include "meta/shop/goods/gui_shopCell.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "meta/shop/gui_shopPlank.hpp"
#include "meta/shop/shopNews.hpp"
#include "services/store/IAPManager.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/money/Price.hpp"

REGISTER(gui_shopCell)

static constexpr int realMoney = 2, smallestPack = 7, scrapBox = 20;

// A fuel item below 0 carries no amount. Both its amount and its price have to be worked out from
// the player's energy.
static bool fillsUp(const descr_shopItem& item) { return item.isFuel && item.value < 0; }

FuelDeal::FuelDeal(const descr_shopItem& item) : amount(item.value), gems(item.price()) {
  if (!fillsUp(item)) return;
  // The fraction is dropped: with 62.5 of 100 the deal is for 37. Energy above the maximum gives
  // 0, not a negative amount.
  amount = std::max(0, int(PlayerInfo::self->energyMax() - PlayerInfo::self->energy));
  // The price follows the missing amount, counted as time at `FUEL_ADD_TIME` per unit; the item's
  // own price is not used.
  gems = Utilities::calculateSpeedingPrice(double(amount) * Constants::FUEL_ADD_TIME);
}

void gui_shopCell::initialize(gui_shopPlank* owner) { plank = owner; }

// --- what the item says ---------------------------------------------------------------------------------

void gui_shopCell::loadItem(const Ptr<descr_shopItem>& item) {
  shopitem = item;
  object->setActive(true);
  itemname->initialize(item->isBox ? "box_all" : item->name);
  // For real money `price()` is a tier, which is turned into a price text to show until the
  // store's own text replaces it.
  bool forMoney = item->pricetype == realMoney;
  price->setText(forMoney ? toText(Utilities::getPriceFromTier(item->price())) : toText(item->price()));
  money_icon->set(item->money_icon);
  money_icon->object->setActive(!forMoney);
  benefit_container->setActive(forMoney && item->id != smallestPack);
  benefit_string->say("bshop_extraGain", {toText(item->extragain)});
  // Hidden until `InitData` has found a running sale, so a cell that is never asked about one
  // shows no mark.
  discount_parent->setActive(false);
  showAmount();
  showIcon();
  for (auto& back : {bg1, bg2})
    if (back) back->tint = backColor();
}

// Runs after the price and its icon are set, because a fill-up overwrites both.
void gui_shopCell::showAmount() {
  const descr_shopItem& item = *shopitem;
  if (price_icon_gold) price_icon_gold->setActive(item.isGold);
  if (price_icon_etherium) price_icon_etherium->setActive(item.isEtherium || item.isCash);
  if (price_icon_fuel) price_icon_fuel->setActive(item.isFuel);
  if (fillsUp(item)) return showFillUp();
  // A cannon is sold singly, so its value is not shown. Boxes go on below and show their name in
  // place of a number.
  if (!item.isBox) return amount->setText(item.isCannon ? "1" : toText(item.value));
  amount->setText(item.id == scrapBox ? "" : localized(item.name));
  amount->font = 30;
}

// Called from `frame` too, since the missing fuel changes while the shop is open. With a full
// bunker the cell shows a dash, hides its price and turns the button off.
void gui_shopCell::showFillUp() {
  FuelDeal deal(*shopitem);
  bool wanted = deal.amount > 0;
  amount->setText(wanted ? toText(deal.amount) : "-");
  price->setText(toText(deal.gems));
  price->object->setActive(wanted);
  money_icon->object->setActive(wanted);
  buy_button->setEnabled(wanted);
}

void gui_shopCell::showIcon() {
  const descr_shopItem& item = *shopitem;
  icon->object->setActive(!item.isBox);
  if (icon_box) icon_box->setActive(item.isBox);
  // A box draws on its own sprite, which may be missing; then the picture is left out.
  Sprite* picture = item.isBox ? icon_box_head : icon;
  if (!picture) return;
  picture->set(item.icon);
  picture->setNaturalSize();
  // Comes before the fitting and the explicit size, which may both change it again.
  vec2 given{float(std::max(item.icon_width, 0)), float(std::max(item.icon_height, 0))};
  // The width alone decides when there is one: 200 by 150 is passed on as 200 by 0, while 0 by 150
  // stays as it is. The shift and the exact size below are not applied to such a picture.
  if (item.keep_aspect) return picture->fitInto(given.x > 0 ? vec2{given.x, 0} : given);
  if (item.use_position_shifts) picture->object->setLocalPos(item.position_shift);
  if (item.use_scale_changes) picture->size = given;
}

color gui_shopCell::backColor() const {
  const descr_shopItem& item = *shopitem;
  const std::pair<std::string_view, color> families[] = {
      {"mc", color_mc},         {"hc", color_hc},         {"ec", color_ec},
      {"sc", color_sc},         {"rc", color_rc},         {"pc0", color_cannon_pc},
      {"fc0", color_cannon_fc}, {"lc0", color_cannon_lc}, {"wc0", color_cannon_wc}};
  // Names are compared whole, a box by `cannonline` and other goods by `cannonname`. Goods that
  // match no family fall through to the colour of their kind.
  for (auto& [name, tint] : families)
    if (name == (item.isBox ? item.cannonline : item.cannonname)) return tint;
  if (item.isBox) return color_metall;
  if (item.isEtherium) return color_etherium;
  if (item.isGold) return color_coin;
  return item.isFuel ? color_fuel : color{};
}

// --- what the store says --------------------------------------------------------------------------------

double gui_shopCell::getSalesDateForItem() const { return saleDeadlineOf(shopitem->name); }

// Does nothing for goods that are not gem packs. `onlyNormal` leaves the sale out, which is how
// `frame` ends one.
void gui_shopCell::InitData(bool onlyNormal) {
  if (!shopitem->isCash) return;
  if (!IAPManager::instance) return disableShopCell();
  // `showSale` must stay last: it draws the sale price as it checks it, so it may run only when
  // the date allows a sale.
  inSale = !onlyNormal && GameEnter::self->curdate <= getSalesDateForItem() && showSale();
  discount_parent->setActive(inSale);
  auto* product = IAPManager::instance->getProductData(shopitem->current_shop_product_id());
  // In a sale the cell is drawn already. A product that the store doesn't know leaves the price
  // from `loadItem` standing.
  if (inSale || !product) return;
  object->setActive(product->availableToPurchase);
  showStorePrice(product->localizedPriceString, false);
}

// Draws the sale and returns true, or returns false before it has changed anything.
bool gui_shopCell::showSale() {
  auto* cheap = IAPManager::instance->getProductData(shopitem->secret_product_id);
  auto* usual = IAPManager::instance->getProductData(shopitem->current_shop_product_id());
  // The test for a positive usual price also keeps the divisions below from dividing by 0.
  if (!cheap || !usual || usual->localizedPrice <= 0) return false;
  // This share only rejects a sale price below 1% of the usual one. The mark has its own sum: 4.99
  // instead of 9.99 gives 49 here and a saving of 50.
  double percentPaid = std::floor(cheap->localizedPrice / usual->localizedPrice * 100);
  if (percentPaid < 1) return false;
  // Rounded down, so that the mark never promises more than is saved.
  double saved = std::floor((1 - cheap->localizedPrice / usual->localizedPrice) * 100 + 1e-9);
  // The tiny addend guards whole percentages against floating point: 8 instead of 10 comes out
  // just under 20 and would be cut to 19. A "cheaper" product that costs more is held at 0.
  discounttext->setText(percentage("-" + toText(int(std::max(saved, 0.)))));
  old_price_text->setText(usual->localizedPriceString);
  object->setActive(true);
  showStorePrice(cheap->localizedPriceString, true);
  return true;
}

void gui_shopCell::showStorePrice(const std::string& text, bool sale) {
  price->setText(text);
  if (back_sprite) back_sprite->set(sale ? "frame_cell_on" : "frame_cell");
  buy_button->setEnabled(true);
  // In a sale the button sits 56 units lower. Only its height changes, so the x set in the layout
  // is kept.
  buy_button->object->setLocalPos({buy_button->object->localPos().x, sale ? -405.f : -349.f});
}

void gui_shopCell::disableShopCell() {
  price->setText(localized("stProductUnavailable"));
  buy_button->setEnabled(false);
}

// --- while it is seen -----------------------------------------------------------------------------------

void gui_shopCell::frame() {
  if (!shopitem) return;
  if (fillsUp(*shopitem)) showFillUp();
  // The opposite of the date test in `InitData`, so a sale still counts at the very second of its
  // deadline.
  if (inSale && getSalesDateForItem() < GameEnter::self->curdate) InitData(true);
  // The store's text must stay; the lines below would overwrite it with a plain number.
  if (shopitem->pricetype == realMoney) return;
  int cost = shopitem->isFuel ? FuelDeal(*shopitem).gems : shopitem->price();
  (shopitem->pricetype == 0 ? Price::gold(cost) : Price::gems(cost)).show(*price);
}

// Passes no item, so a plank that uses `choose` takes the one this cell holds.
void gui_shopCell::onBuyButtonClick() {
  if (!plank->takesOrders()) return;
  SoundManager::playClick_1();
  plank->onBuyClick(this, nullptr);
}
