/*
 * Fills one offer from its XML element and turns it into goods: payOut() credits the player at
 * once, openActionBox() lists chests to be opened. Both choose by the offer's name, so renaming an
 * offer in the document changes what it gives. The shop item and the store's price are looked up
 * late and then kept until the next load.
 */
#include "gamedata/documents/descr_Action.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "services/store/IAPManager.hpp"

REGISTER(descr_Action)

static const StoreProduct* productOf(const Ptr<descr_shopItem>& item) {
  // Null without an item or while no IAPManager exists, so callers test the result.
  return item && IAPManager::instance ? IAPManager::instance->getProductData(item->Android1_Code) : nullptr;
}

void descr_Action::loadFromXML(const XMLNode& xml) {
  name = xml.text("name");
  gold = xml.number("gold", 0);
  etherium = xml.number("etherium", 0);
  details_exp = xml.number("details", 0);
  gems = xml.number("gems", 0);
  fuel = xml.number("fuel", 0);
  shopitem_name = xml.text("shopitem");
  save_value = xml.number("save", 0);
  discount = xml.text("discount");
  price = xml.number<float>("price");
  pricetype = xml.number<int>("pt");
  duration = xml.number<double>("duration");
  // Only real-money offers start empty, which is what makes getLocalizedPrice() ask the store; the
  // others show the plain number.
  localized_price = is_action_for_cash() ? "" : toText(price);
  _shopitem = nullptr;
}

Ptr<descr_shopItem> descr_Action::shopitem() {
  if (!_shopitem && !shopitem_name.empty()) _shopitem = GameEnter::self->getShopItemByName(shopitem_name);
  return _shopitem;
}

std::string descr_Action::getLocalizedPrice() {
  // A failed lookup leaves the text empty, so the next call tries again.
  if (localized_price.empty())
    if (auto* product = productOf(shopitem())) localized_price = product->localizedPriceString;
  return localized_price;
}

float descr_Action::getUltrapackIncomeThreshold() const {
  auto* product = productOf(GameEnter::self->getShopItemByName("cash4"));
  return product ? float(product->localizedPrice) * Constants::ULTRAPACK_INCOME_THRESHOLD : 1000;
}

bool descr_Action::payOut() const {
  // Other names return before anything is credited, so false means the player is unchanged.
  if (name != "gemsaction" && name != "goldaction" && name != "etheraction") return false;
  auto& player = *PlayerInfo::self;
  player.addPaidCash(gems);
  if (etherium > 0) player.addCoal(float(etherium), true);
  if (gold > 0) player.addMoney(gold, true);
  return true;
}

std::vector<Ptr<rewardChestDescriptor>> descr_Action::openActionBox() const {
  using Chest = rewardChestDescriptor;
  std::vector<Ptr<Chest>> chests;
  // Returns the new chest's pointer by value, so it stays good when the vector grows.
  auto add = [&](Chest::Type type, int amount) { return chests.emplace_back(make<Chest>(type, amount)); };
  auto addItems = [&] {
    add(Chest::Items, 0)->items = ShopBoxItemsGenerator(float(details_exp), "").generateItems();
  };

  if (name == "starterpack" || name == "ultrapack") {
    add(Chest::Gold, gold);
    add(Chest::Coal, etherium);
    add(Chest::Gems, gems);
  }
  if (name == "ultrapack") add(Chest::Fuel, fuel);
  if (name == "gunspack")
    for (auto* cannon : {"pc0", "fc0", "lc0", "wc0"}) add(Chest::Gold, 0)->cannonname = cannon;
  if (name == "ultrapack" || name == "gunspack" || name == "detailaction") addItems();
  return chests;
}
