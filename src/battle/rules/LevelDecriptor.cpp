/*
 * Holds what a mission is and books how it ended. A win goes through finishMission, a loss through
 * defeatMission and an endless run through finishInfinite; these update the statistics, the
 * player's profile and the analytics, then save. Several steps depend on order, because they read
 * old values (an earlier win, the experience, the best score) that later steps overwrite.
 * keepOutcome and recallOutcome carry a battle's figures through the save, so that a win can be
 * booked later.
 */
#include "battle/rules/LevelDecriptor.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "services/games/SocialAPI.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(LevelDecriptor)

void LevelDecriptor::initialize(int kind) {
  // Only the first call counts; a later one leaves both type and result as they are, even with
  // another kind.
  if (std::exchange(initialized, true)) return;
  type = Type(kind);
  result = NotFinished;
}

std::string LevelDecriptor::getFactoryItemForAnalytics() const {
  // Both the flag and the item are needed; otherwise the reports get the word null as plain text.
  return isFactoryLevel && factory_item ? factory_item->name : "null";
}

/// Each of the three bonuses is taught in a mission that can't be played with it.
bool LevelDecriptor::isLevelLockedForBonus(int bonuscode) const {
  // In mission 2 of the story, bonus 0 is locked in zone 2, bonus 1 in zone 3 and bonus 2 in zone
  // 4.
  return type == Story && levelId == 2 && bonuscode >= 0 && bonuscode <= 2 && zoneId == bonuscode + 2;
}

float LevelDecriptor::getLifeOfRandomLevelTypeByIndex(int unittype) const {
  // Without random data the factor is a neutral 1. With it, an index outside the table throws.
  return levelRandom ? levelRandom->life.at(size_t(unittype)) : 1;
}

bool LevelDecriptor::wasWonBefore() const {
  // Random missions are not looked up in the story records, so they count as not won before.
  if (type == Random) return false;
  auto record = findBy(gm_Main::self->getZoneFromId(zoneId)->save->story, &sav_Mission::id, levelId);
  return record && record->res != 0;
}

// --- between the battle and the city ------------------------------------------------------------------

void LevelDecriptor::keepOutcome() const {
  if (isTestLevel || !Saves::curSaves) return;
  auto kept = make<sav_Outcome>();
  // recallOutcome does not restore zone, point or raid: they only say which mission the figures
  // belong to.
  kept->zone = zoneId;
  kept->point = levelId;
  kept->raid = type == Random;
  kept->time = mission_time;
  kept->health = towerHealth;
  kept->healthFromMax = towerHealthFromMax;
  // The order matters: recallOutcome reads these back by index 0, 1 and 2.
  kept->bonuses = {perm1active, perm2active, perm3active};
  kept->points = infinite_points;
  kept->waves = infinite_waves;
  Saves::curSaves->outcome = kept;
  Saves::save();
}

void LevelDecriptor::recallOutcome(const sav_Outcome& kept) {
  // The kept record has no field for the result, so every recalled outcome becomes a win. Only a
  // won battle may therefore be kept.
  result = Won;
  mission_time = kept.time;
  towerHealth = kept.health;
  towerHealthFromMax = kept.healthFromMax;
  perm1active = kept.bonuses[0];
  perm2active = kept.bonuses[1];
  perm3active = kept.bonuses[2];
  infinite_points = kept.points;
  infinite_waves = kept.waves;
}

// --- a won mission ----------------------------------------------------------------------------------

void LevelDecriptor::finishMission() {
  // Endless runs are booked by finishInfinite instead.
  if (type == Endless) return;
  auto zone = gm_Main::self->getZoneFromId(zoneId);
  std::string where = std::to_string(zoneId);
  log("Finishing mission officially " + where + " gmmain " + gm_Main::self->object->name);
  log("GetZone " + where + " type: " + std::to_string(type));
  countAchievements();

  auto& statistics = *GeneralStatistics::self;
  // Must be asked before the zone receives the new result below, or this very win could pass for
  // an earlier one.
  bool isFirst = !wasWonBefore();
  std::vector<quest_Event> events;
  if (type == Random) {
    zone->finishRandomMission(levelId);
    statistics.expFromRMzones.at(size_t(zoneId)) += expReward;
    ++statistics.zonesRMFinished.at(size_t(zoneId));
    events.emplace_back("playRandomMission");
    // A won factory raid sends two quest events, the general one and this one.
    if (isFactoryLevel) events.emplace_back("liberateRandomPoint");
  } else {
    // Replays do not raise these counters, though the experience sum below grows with every win.
    if (isFirst) ++(type == Story ? statistics.storyMissionsFinished : statistics.challengeMissionsFinished);
    zone->finishStoryMission(levelId, result);
    statistics.expFromSMzones.at(size_t(zoneId)) += expReward;
    events.emplace_back("playBattleMission");
  }
  log("Set statistics and qe");
  for (auto& event : events) event.setMissionFinishedparams(levelId, result, zoneId);
  log("Set qe params");

  useUpBonuses();
  if (type == Challenge) log("Finished challenge on PC");

  int gold = 0, coal = 0;
  // Every chest is opened, but only gold and coal are summed, and only for the report.
  for (auto& chest : chests) {
    chest->openChest(false);
    if (chest->type == rewardChestDescriptor::Gold) gold += chest->amount;
    if (chest->type == rewardChestDescriptor::Coal) coal += chest->amount;
  }
  // Has to precede addExp, because reportWin adds expReward to the present experience itself. With
  // 100 points and a reward of 20 it sends 120; after addExp it would send 140.
  if (AnalyticsControl::self) reportWin(isFirst, gold, coal);

  ++statistics.victories_all;
  PlayerInfo::self->addExp(expReward);
  for (auto& event : events) tellQuests(event);
  // Saving last puts the statistics, rewards and quest progress into one save.
  Saves::save();
}

void LevelDecriptor::countAchievements() const {
  auto earn = [](int id) { Saves::curSaves->updateAchievement(id, 0); };
  if (perm1active && perm2active && perm3active) earn(Medal::AllBonuses);
  // Only a tower at exactly full health qualifies.
  if (towerHealthFromMax == 1) {
    earn(Medal::Unscratched);
    if (mission_target == holdOut) earn(Medal::UnscratchedByTheClock);
  }
  // Zero is excluded and 0.05 included: 0.04 earns the medal, 0.06 does not.
  if (towerHealthFromMax > 0 && towerHealthFromMax <= 0.05f) earn(Medal::WonByAHair);
}

/// Drills have bonuses of their own.
void LevelDecriptor::useUpBonuses() const {
  if (type == Challenge) return;
  // The index advances for unused bonuses too, so with only perm3active set it is bonus 2 that is
  // removed.
  int bonus = 0;
  for (bool wasOn : {perm1active, perm2active, perm3active}) {
    if (wasOn) PlayerInfo::self->removeBonus(bonus, 1);
    ++bonus;
  }
}

void LevelDecriptor::reportWin(bool isFirst, int gold, int coal) const {
  auto& analytics = *AnalyticsControl::self;
  std::string number = std::to_string(ordinal_id), source;
  if (type == Challenge) {
    source = "challenge_" + number;
    analytics.ReportCustomEvent("level_challenge_complete", {{"id", ordinal_id}, {"name", ordinal_name}});
  } else if (type == Random) {
    source = "rnd_" + ordinal_name;
    analytics.ReportCustomEvent("level_random_complete", {{"name", ordinal_name},
                                                          {"isFactory", getFactoryItemForAnalytics()},
                                                          {"time", mission_time},
                                                          {"boxes", int(chests.size())}});
  } else {
    // Repeated wins get a prefix of their own, which keeps their rewards apart from those of first
    // wins.
    source = (isFirst ? "level_" : "levelAG_") + number;
    analytics.ReportLevelComplete(ordinal_id, ordinal_name, mission_time);
    analytics.ReportCensusProgressionEvent("Complete", "RedLevels", "Level" + number, "",
                                           int(PlayerInfo::self->exp + expReward));
  }
  if (coal > 0)
    analytics.ReportCensusResourceSource(analytics.GA_ETHERIUM, float(coal), analytics.GA_RES_ITEM_REWARD,
                                         source);
  if (gold > 0)
    analytics.ReportCensusResourceSource(analytics.GA_GOLD, float(gold), analytics.GA_RES_ITEM_REWARD,
                                         source);
}

// --- other ends -------------------------------------------------------------------------------------

void LevelDecriptor::defeatMission() {
  ++GeneralStatistics::self->defeats_all;
  if (type == Challenge) log("Lost challenge on PC");
  if (AnalyticsControl::self) reportDefeat();
  // Bonuses are spent on a defeat just as on a win.
  useUpBonuses();
  Saves::save();
}

void LevelDecriptor::reportDefeat() const {
  auto& analytics = *AnalyticsControl::self;
  if (type == Challenge) {
    analytics.ReportCustomEvent("level_challenge_fail", {{"id", ordinal_id}, {"name", ordinal_name}});
  } else if (type == Random) {
    analytics.ReportCustomEvent(
        "level_random_fail",
        {{"name", ordinal_name}, {"isFactory", getFactoryItemForAnalytics()}, {"time", mission_time}});
  } else if (type == Story) {
    analytics.ReportLevelFail(ordinal_id, ordinal_name, mission_time);
    analytics.ReportCensusProgressionEvent("Fail", "RedLevels", "Level" + std::to_string(ordinal_id), "", 0);
  }
}

/// For a run of that many points after the best one so far.
static int goldForRecord(float best, float points) {
  // Equalling the best score pays nothing.
  if (points <= best) return 0;
  // With no earlier score there is nothing to compare with, so a fixed sum is paid.
  if (best <= 0) return Constants::INFINITE_LEVEL_FIRST_GOLD;
  // Pays by the share of the new score that lies above the old best. From 80 to 100 points that is
  // 20 percent, so 20 times the multiplier; from 1000 to 1001 it rounds to 0, and the record earns
  // no gold.
  return int(std::nearbyint((1 - best / points) * 100)) * Constants::INFINITE_LEVEL_GOLD_MULTIPLIER;
}

int LevelDecriptor::finishInfinite() {
  auto& profile = *Saves::curSaves;
  profile.lastinfinitepoints = infinite_points;
  // Worked out before maxinfinitepoints is overwritten; afterwards the run would be compared with
  // itself and earn 0.
  int gold = goldForRecord(profile.maxinfinitepoints, infinite_points);
  if (infinite_points > profile.maxinfinitepoints) {
    PlayerInfo::self->addMoney(gold, false);
    profile.maxinfinitepoints = infinite_points;
  }
  if (auto analytics = AnalyticsControl::self) {
    analytics->ReportCustomEvent("level_endless_complete",
                                 {{"rank", infinite_difficulty}, {"score", infinite_points}});
    analytics->ReportCensusResourceSource(analytics->GA_GOLD, float(gold), analytics->GA_RES_ITEM_REWARD,
                                          "Infinite");
  }
  // The conversion drops any fraction, so 1234.9 points are stored as 1234.
  if (SocialAPI::self) SocialAPI::self->storeLeaderboardScore(int(infinite_points));
  profile.updateAchievement(Medal::LongWatch, 0);
  Saves::save();
  return gold;
}
