/*
 * Adds up what the player earns, spends and finishes, in counters split by zone, character,
 * quarter or cannon line. A newly built object makes itself the current record, which a reset has
 * to allow for. The add methods take in events, and the checks on recent quests read back what was
 * noted at each quest. Of the methods here, only the one for session lengths saves the statistics
 * itself.
 */
#include "gamedata/saves/GeneralStatistics.hpp"

#include <numeric>

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/saves/Saves.hpp"

REGISTER(stat_Tech)
REGISTER(stat_Build)
REGISTER(GeneralStatistics)

GeneralStatistics::GeneralStatistics() {
  self = this;
  log("Statistics Loaded");
}

void GeneralStatistics::clear() {
  *this = GeneralStatistics();
  self = this;  // the fresh one took its place for a moment
  timeStartedGame = GameEnter::self->curdate;
  // The new game's player must be the current one by now, since the starting gold is read from it.
  currentGold = initialGold = PlayerInfo::self->money;
  // A fresh record holds no arrays here, and the checks answer false to that; a new game starts
  // with zeros instead.
  had_gold_on_level = had_coal_on_level = had_details_on_level = Ints<quests>{};
  level = 1;
}

template <class List>
static int sum(const List& list) {
  return std::accumulate(list.begin(), list.end(), 0);
}
int GeneralStatistics::totalGold() const {
  return sum(goldFromQuartals) + goldFromQuests + sum(goldFromRMzones) + sum(goldFromSMzones);
}
int GeneralStatistics::totalCoal() const { return sum(coal_by_zonetrmissions); }
int GeneralStatistics::randomMissionsFinished() const { return sum(zonesRMFinished); }

void GeneralStatistics::addGoldFromQuartal(const descr_Building& building, int gold) {
  goldFromQuartals[building.name == "TrainQuartal" ? 0 : building.name == "MiddleQuartal" ? 1 : 2] += gold;
}

void GeneralStatistics::addTrainMissionToStats(const sav_TRWork& save) {
  // A zone out of range throws here, before the character's counter has moved.
  ++trainmissions_by_zone.at(size_t(save.id));
  ++(save.ch == 0 ? victor_missions : save.ch == 1 ? elizabeth_missions : vor_missions);
}

void GeneralStatistics::addTrainMissionRewardToStats(std::string_view charname, int reward, int zoneid,
                                                     int rewardtype) {
  auto& ofCharacter = charname == "victor"      ? victor_reward
                      : charname == "elizabeth" ? elizabeth_reward
                                                : vor_reward;
  auto& ofZones = rewardtype == 0   ? coal_by_zonetrmissions
                  : rewardtype == 1 ? eth_by_zonetrmissions
                                    : beth_by_zonetrmissions;
  // The character's array has three places, so a type above 2 throws before a zone is changed.
  ofCharacter.at(size_t(rewardtype)) += reward;
  ofZones.at(size_t(zoneid)) += reward;
}

void GeneralStatistics::buyCannonToStats(const descr_Cannon& can) {
  coalforguns += can.price;
  ethforguns += can.priceEth;
  bethforguns += can.priceBEth;
  ++cannons_bought[can.isEC() ? 2 : can.isHC() ? 1 : can.isSC() ? 3 : can.isRC() ? 4 : 0];
}

void GeneralStatistics::addGoldForTechByCannon(std::string_view cannonline, float gold) {
  constexpr std::string_view lines[] = {"mc", "hc", "ec", "sc", "rc"};
  // A line outside these five, such as the plasma guns' "lc", is not counted.
  for (size_t i = 0; i < 5; ++i)
    if (lines[i] == cannonline) gold_for_techs_by_cannon[i] += gold;
}

void GeneralStatistics::record(AtQuests& wealth, int quest, int value) {
  if (quest < 1 || quest > quests) return;
  // The first note creates all 72 places with 0. Quest 1 then belongs to index 0 and quest 72 to
  // index 71.
  if (!wealth) wealth.emplace();
  (*wealth)[size_t(quest - 1)] = value;
}

bool GeneralStatistics::wasShort(const AtQuests& wealth, int lastquest, int threshold) {
  if (!wealth || lastquest < 3 || lastquest > quests) return false;
  // For a last quest of 5 the range covers the indexes 2 to 4, which are the quests 3, 4 and 5.
  // Holding exactly the threshold is not short.
  auto last = wealth->begin() + lastquest;
  return std::all_of(last - 3, last, [=](int held) { return held < threshold; });
}
bool GeneralStatistics::checkGoldForLastThreeQuests(int lastquest) const {
  return wasShort(had_gold_on_level, lastquest, Constants::ACTION_THRESHOLD_GOLD);
}
bool GeneralStatistics::checkCoalForLastThreeQuests(int lastquest) const {
  return wasShort(had_coal_on_level, lastquest, Constants::ACTION_THRESHOLD_ETHERIUM);
}
bool GeneralStatistics::checkDetailsForLastThreeQuests(int lastquest) const {
  return wasShort(had_details_on_level, lastquest, Constants::ACTION_THRESHOLD_DETAILS);
}

void GeneralStatistics::shiftLasSessionTime() {
  auto& times = lastSessionTimes;
  auto place = std::find(times.begin(), times.end(), -1);
  if (place == times.end()) {
    // With all five places taken, the oldest length moves to the end and is overwritten: 10, 20,
    // 30, 40, 50 become 20, 30, 40, 50 and the new one. The search stopped past the end, so one
    // step back reaches that last place.
    std::rotate(times.begin(), times.begin() + 1, times.end());
    --place;
  }
  *place = int(GameEnter::self->curdate - GameEnter::self->startcurrentsession);
  Saves::saveStatistics();
}
