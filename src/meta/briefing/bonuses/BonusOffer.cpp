/*
 * Loads, prices and offers one bonus on behalf of the classes that derive from it. loadOffer must
 * come first: it fills description and current_price, from which price makes an amount in gems or
 * gold. askToBuy hands over this object as the one that hears the answer, so the purchase itself
 * is left to the derived class.
 */
#include "meta/briefing/bonuses/BonusOffer.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

REGISTER(BonusOffer)

void BonusOffer::loadOffer() {
  bonusinfo = GameEnter::self->getBonusByCode(bonuscode);
  description = GameEnter::self->getShopItemByCode(bonuscode);
  // Must be set before price() is used below. A derived class may replace it afterwards, as
  // gui_bonusCell does with a zone's price.
  current_price = description->price();
  setBigButtonLook(*button, price().currency == Price::Gems ? "s4" : "s2");
  money_icon->set(description->money_icon);
}

Price BonusOffer::price() const {
  return description->pricetype == 1 ? Price::gems(current_price) : Price::gold(current_price);
}

/// Under the touch rules a price that is too high doesn't turn red: it leads to the shop.
void BonusOffer::showPrice() {
  affordable_ = price().isMet();
  Utilities::isPC() ? price().show(*buy_text) : buy_text->setText(toText(current_price));
}

void BonusOffer::frame() {
  // description is null until loadOffer has run, and price() reads it. The label is rewritten only
  // when the player's money crosses the price, so no one has to announce a change.
  if (description && price().isMet() != affordable_) showPrice();
}

void BonusOffer::askToBuy(int windowType) {
  if (!wind->mayAct()) return;
  zn_ScreensControl::self->showYesNoBuyExit(windowType, description, {this, *this}, false,
                                            float(current_price));
}

void BonusOffer::reportPurchase() const {
  reportGemsSpent(current_price, AnalyticsControl::GA_RES_ITEM_BATTLE, description->name);
}

void BonusOffer::showHelp(const std::string& textid) const {
  hideCityTooltips();
  zn_UIControl::self->showToolTip(question_button->pos(), wind->panels.front(), textid);
}
