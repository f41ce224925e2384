/*
 * Starts a research against gold and, for some big techs, big details, and answers questions about
 * the one that runs. The running research is Saves::curSaves->techwork: beginResearch writes it,
 * isUnderResearch and ResearchBar read it. beginResearch makes its checks before its first change,
 * and it doesn't report; the caller does that with reportResearch once it has returned true.
 */
#include "meta/armory/research/research.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

REGISTER(ResearchBar)

static bool usesBigDetails(const descr_Techs& tech) {
  return tech.is_big_tech() && !tech.detail_name.empty();
}

int bigDetailsHeld(const descr_Techs& tech) {
  auto stack = PlayerInfo::self->getBigDetail(tech.detail_name);
  return stack ? stack->count : 0;
}

bool hasBigDetailsFor(const descr_Techs& tech) {
  return !usesBigDetails(tech) || bigDetailsHeld(tech) >= tech.detail_count;
}

const std::string& titleOf(const descr_Techs& tech) { return tech.is_big_tech() ? tech.gunline : tech.name; }

std::string durationOf(const descr_Techs& tech) {
  // A time of 120 passes true to formatTimestamp, a time of 90 passes false.
  bool wholeMinutes = std::fmod(tech.time, 60) == 0;
  return Utilities::formatTimestamp(tech.time, false, wholeMinutes);
}

bool isUnderResearch(const descr_Techs& tech, int saveId) {
  // techwork may be null, so it is read only after isResearchingTech has said yes. The save id
  // must match too: the same tech may be running for another gun.
  return Saves::curSaves->isResearchingTech(tech.id) && Saves::curSaves->techwork->cid == saveId;
}

bool beginResearch(const descr_Techs& tech, int saveId) {
  Price price = Price::gold(tech.price);
  if (Saves::curSaves->isResearching() || !price.isMet() || !hasBigDetailsFor(tech)) return false;
  // The record comes first: whoever hears of the payment may save.
  Saves::curSaves->techwork = make<sav_TWork>(tech.id, GameEnter::self->curdate, saveId);
  if (usesBigDetails(tech)) PlayerInfo::self->removeBigDetail(tech.detail_name, tech.detail_count);
  SoundManager::playUpgradeTurret();
  price.pay();
  GeneralStatistics::self->goldfortechs += tech.price;
  // When no gun has this id, only the total for techs grows.
  if (auto gun = GameEnter::self->getSaveCannonById(saveId))
    GeneralStatistics::self->addGoldForTechByCannon(gun->cannonline(), float(tech.price));
  // Saved last, so that record, details, gold and statistics are written together.
  Saves::save();
  return true;
}

void reportResearch(std::string_view event, const descr_Techs& tech, ReportParameters details) {
  details["upgrade"] = tech.name;
  reportEvent(event, details);
  reportSpent(AnalyticsControl::GA_GOLD, tech.price, AnalyticsControl::GA_RES_ITEM_LABORATORY, tech.name);
}

void ResearchBar::frame() {
  auto& work = Saves::curSaves->techwork;
  // With no research running, or an id that no tech has, the bar isn't updated in this frame.
  if (auto tech = work ? GameEnter::self->getTechById(work->id) : nullptr) show({work->time, tech->time});
}
