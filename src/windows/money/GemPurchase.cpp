/*
 * `ask` only opens the question and takes nothing. In `complete` the save comes last, after
 * payment and `grant`, so that it covers both the gems spent and the goods received.
 */
#include "windows/money/GemPurchase.hpp"

#include "gamedata/saves/Saves.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

void GemPurchase::ask(Ref<qv7_YesNoHandler> buyer, const Ptr<descr_shopItem>& goods, float price) {
  zn_ScreensControl::self->showYesNoBuyExit(gui_windYesNoBuyExit::Buy, goods, buyer, false, price);
}

bool GemPurchase::complete(const std::function<void()>& grant) const {
  Price price = Price::gems(gems);
  if (!price.demand()) return false;
  price.pay();
  grant();
  reportGemsSpent(gems, itemtype, item);
  Saves::save();
  return true;
}
