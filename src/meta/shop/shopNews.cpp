#include "meta/shop/shopNews.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "services/store/IAPManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/reports.hpp"

double saleDeadlineOf(std::string_view pack) {
  if (pack == "cash4") return Constants::SALES_Cash4time;
  if (pack == "cash5") return Constants::SALES_Cash5time;
  return pack == "cash6" ? Constants::SALES_Cash6time : 0;
}

bool areGemsOnSale() {
  return GameEnter::self->curdate <=
         std::max({Constants::SALES_Cash4time, Constants::SALES_Cash5time, Constants::SALES_Cash6time});
}

bool isTillOpen() { return IAPManager::instance && IAPManager::instance->store->takesMoney(); }

/// Nobody is called to the shop for what a closed till can't sell.
bool hasShopNews() {
  bool hasOffer = std::ranges::any_of(Saves::curSaves->actions, [](auto& running) {
    auto offer = GameEnter::self->getActionByName(running->name);
    return offer && (!offer->is_action_for_cash() || isTillOpen());
  });
  return hasOffer || (areGemsOnSale() && isTillOpen());
}

void showShopsBestTab(std::string_view event) {
  bool offers = Saves::curSaves->hasActiveActions();
  zn_ScreensControl::self->showMainShop(offers ? zn_ScreensControl::SalesTab : zn_ScreensControl::GemsTab);
  if (offers) reportNowAndThen(event, &AnalyticsControl::ENTER_SHOP_LAST);
}

void reportNowAndThen(std::string_view event, double AnalyticsControl::*stamp) {
  AnalyticsControl* analytics = AnalyticsControl::self;
  double now = GameEnter::self->curdate;
  if (!analytics || now - analytics->*stamp <= Constants::SHOP_EVENTS_DELAY) return;
  reportShopping(event);
  analytics->*stamp = now;
}
