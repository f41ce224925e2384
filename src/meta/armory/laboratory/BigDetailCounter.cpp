/*
 * Shows how many big details are held against the number a tech needs, and sells a missing one for
 * gems. load must find an item before the other methods are used, as they read the tech and the
 * item without a check. askToBuy only puts the question; the handler passed to it gets the answer
 * and is expected to call buy.
 */
#include "meta/armory/laboratory/BigDetailCounter.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "meta/armory/research/research.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/money/GemPurchase.hpp"
#include "windows/money/Price.hpp"

REGISTER(BigDetailCounter)

void BigDetailCounter::load(const Ptr<descr_Techs>& tech) {
  tech_ = tech;
  item_tech = GameEnter::self->getItemByName(tech->detail_name);
  object->setActive(bool(item_tech));
  if (!item_tech) return log("tech " + toText(tech->id) + " names no detail: '" + tech->detail_name + "'");
  setLookByPlatform({instant_buy_button, eye_button});
  additional_item_icon->set(item_tech->sprite);
  additional_item_price_label->setText(toText(item_tech->price_cash));
  // This first draw gives the gray plate, which the next line replaces when the details are
  // already there.
  redraw(false, false);
  if (hasBigDetailsFor(*tech)) additional_item_back->set("additional_item_upgrades_def");
}

void BigDetailCounter::redraw(bool reachable, bool researched) {
  // A researched tech counts as supplied whatever is held: a green dash and no buying. Otherwise,
  // with 1 held of 3 and too few reported, the label reads 1/3 in red and the button is enabled.
  bool enough = researched || hasBigDetailsFor(*tech_);
  additional_item_back->set(researched || (reachable && enough) ? "additional_item_upgrades_green"
                                                                : "additional_item_upgrades_gray");
  additional_item_label->show(
      researched ? "-" : toText(bigDetailsHeld(*tech_)) + "/" + toText(tech_->detail_count),
      enough ? Constants::COLOR_GREEN_VALUE : Constants::COLOR_RED_PRICE);
  additional_item_icon->tint.a = enough ? 1.f : 0.5f;
  instant_buy_button->setEnabled(!enough);
}

void BigDetailCounter::askToBuy(Ref<qv7_YesNoHandler> buyer) const {
  auto window = object->getAbove<gui_windInterfaceWindow>();
  if (!window->mayAct() || window->TUTORIAL_CLOSE) return;
  auto goods = make<descr_shopItem>();
  goods->name = item_tech->name;
  goods->icon = item_tech->sprite;
  goods->atlasname = "atlas3";
  goods->money_icon = Constants::CACH_ICON;
  goods->setPrice(item_tech->price_cash);
  GemPurchase::ask(buyer, goods, -1);
}

bool BigDetailCounter::buy() const {
  Price price = Price::gems(item_tech->price_cash);
  // The payment and the new detail both wait for this test, so a false result has changed neither
  // here.
  if (!price.demand()) return false;
  price.pay();
  PlayerInfo::self->addBigDetail(*item_tech);
  return true;
}
