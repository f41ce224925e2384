#pragma once
// What the city and its windows tell the analytics, when there are any.
#include "services/reports/AnalyticsService.hpp"

/// A custom event; the player's level goes with it.
void reportEvent(std::string_view name, ReportParameters = {});
/// One of the shop's or of whoever spends prisms: the present quest goes with it, too.
void reportShopping(std::string_view name, ReportParameters = {});
/// Currencies and item types are the GA_ words of AnalyticsControl: "Gold", "Etherium", "Gems"; "Shop" ...
void reportSpent(std::string_view currency, int amount, const std::string& itemtype, const std::string& item);
void reportGained(std::string_view currency, int amount, const std::string& itemtype,
                  const std::string& item);
/// "GEMS_SPENT" and the gems' sink.
void reportGemsSpent(int gems, const std::string& itemtype, const std::string& item);
