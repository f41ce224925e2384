#pragma once
// What the shop and the buttons that lead to it have in common.
#include <string_view>

class AnalyticsControl;

/// Until when the gem pack of this name is cheaper; 0 for none.
double saleDeadlineOf(std::string_view pack);
bool areGemsOnSale();
bool hasShopNews();  ///< an offer runs, or gems are on sale

/// The offers while there are any, which is reported under this name; otherwise the gems.
void showShopsBestTab(std::string_view event);
/// Reports the event unless one with the same stamp was reported within Constants::SHOP_EVENTS_DELAY.
void reportNowAndThen(std::string_view event, double AnalyticsControl::*stamp);
