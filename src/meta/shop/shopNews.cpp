/*
 * Decides whether the shop has something to advertise and which tab to open for it. Both answers
 * rest on the current profile's offers and on the gem deadlines in Constants, compared with the
 * game's date. Reports pass through a time filter whose stamps live in AnalyticsControl.
 */
#include "meta/shop/shopNews.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/reports.hpp"

double saleDeadlineOf(std::string_view pack) {
  if (pack == "cash4") return Constants::SALES_Cash4time;
  if (pack == "cash5") return Constants::SALES_Cash5time;
  return pack == "cash6" ? Constants::SALES_Cash6time : 0;
}

bool areGemsOnSale() {
  // The latest deadline decides, and its own moment still counts: with 100, 0 and 250, gems are on
  // sale at 250 but not at 251.
  return GameEnter::self->curdate <=
         std::max({Constants::SALES_Cash4time, Constants::SALES_Cash5time, Constants::SALES_Cash6time});
}

bool hasShopNews() { return Saves::curSaves->hasActiveActions() || areGemsOnSale(); }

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
  // The stamp moves only after a report, so calls that were held back don't prolong the silence.
  analytics->*stamp = now;
}
