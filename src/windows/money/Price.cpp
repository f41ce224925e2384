/*
 * Reading the stock, finding the icon, opening the shop and paying each switch on the currency,
 * with the three resources in the default branch. `show` and `demand` both rest on `isMet`, so a
 * red label and a refusal agree. `pay` doesn't check the stock itself, which is why `demand` comes
 * first.
 */
#include "windows/money/Price.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

int Price::owned() const {
  const PlayerInfo& player = *PlayerInfo::self;
  switch (currency) {
    case Gold: return player.money;
    case Gems: return player.cashTotal();
    // A fraction doesn't count: with 4.9 energy a price of 5 is missing 1.
    case Fuel: return int(player.energy);
    default: return int(player.resources[size_t(currency)]);
  }
}

const std::string& Price::icon() const {
  switch (currency) {
    case Gold: return Constants::GOLD_ICON;
    case Gems: return Constants::CACH_ICON;
    case Fuel: return Constants::FUEL_ICON;
    default: return Constants::RESOURCES_SPRITENAMES[size_t(currency)];
  }
}

void Price::show(Label& label, color met) const {
  label.setText(std::to_string(amount));
  label.tint = isMet() ? met : Constants::COLOR_RED_PRICE;
}

void Price::show(Label& label, Sprite& picture, color met) const {
  show(label, met);
  picture.set(icon());
}

bool Price::demand(const std::string& textid) const {
  if (isMet()) return true;
  auto sendTo = [&](int tab, const std::string& usualWords) {
    // An empty text selects the usual words of the currency.
    zn_ScreensControl::self->showMainShop(tab, true, textid.empty() ? usualWords : textid);
  };
  switch (currency) {
    case Gold: sendTo(zn_ScreensControl::ResourcesTab, Constants::MESSAGE_DONT_HAVE_GOLD); break;
    case Gems: sendTo(zn_ScreensControl::GemsTab, Constants::MESSAGE_DONT_HAVE_CASHE); break;
    case Fuel: sendTo(zn_ScreensControl::FuelTab, "msgNoFuel"); break;
    default: sendTo(zn_ScreensControl::ResourcesTab, "msgNotEnoughEtherium");
  }
  return false;
}

void Price::pay(bool tellQuests) const {
  PlayerInfo& player = *PlayerInfo::self;
  switch (currency) {
    case Gold: player.removeGold(amount, tellQuests); break;
    case Gems: player.removeCash(amount); break;
    case Fuel: player.removeEnergy(amount); break;
    // The enum value goes along as the resource's index, so the order of `Currency` must not
    // change.
    default: player.removeResource(float(amount), currency, tellQuests);
  }
}
