/*
 * Events are built in layers: `reportShopping` adds the quest and hands on to `reportEvent`, which
 * adds the level and sends. Spending and gaining go out separately, as a sink or a source of a
 * currency. Without `AnalyticsControl::self` nothing is sent, so callers needn't ask first.
 */
#include "windows/money/reports.hpp"

#include "gamedata/player/PlayerInfo.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "services/reports/AnalyticsControl.hpp"

void reportEvent(std::string_view name, ReportParameters parameters) {
  if (!AnalyticsControl::self) return;
  parameters["pl_level"] = PlayerInfo::self->level;
  AnalyticsControl::self->ReportCustomEvent(name, parameters);
}

void reportShopping(std::string_view name, ReportParameters parameters) {
  // Without a quest control the event still goes out, just with no quest added here.
  if (QuestControl::self) parameters["quest"] = QuestControl::self->getCurrentActiveQuestId();
  reportEvent(name, parameters);
}

void reportSpent(std::string_view currency, int amount, const std::string& itemtype,
                 const std::string& item) {
  if (AnalyticsControl::self)
    AnalyticsControl::self->ReportCensusResourceSink(currency, float(amount), itemtype, item);
}

void reportGained(std::string_view currency, int amount, const std::string& itemtype,
                  const std::string& item) {
  if (AnalyticsControl::self)
    AnalyticsControl::self->ReportCensusResourceSource(currency, float(amount), itemtype, item);
}

void reportGemsSpent(int gems, const std::string& itemtype, const std::string& item) {
  reportShopping("GEMS_SPENT", {{"item_id", item}, {"gems", gems}});
  // The same purchase is told twice, once as an event and once as a sink.
  reportSpent(AnalyticsControl::GA_GEMS, gems, itemtype, item);
}
