#include "worldmap/missions/LevelManager.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

REGISTER(LevelManager)

static Ptr<LevelDecriptor> newMission(int type, const descr_Zone& zone, int levelId) {
  static constexpr std::array kinds = {"level", "rand", "chl"};
  auto mission = make<LevelDecriptor>();
  mission->initialize(type);
  mission->zoneId = zone.zoneNumber;
  mission->levelId = levelId;
  if (type != LevelDecriptor::Endless)
    mission->ordinal_name =
        "z" + std::to_string(zone.zoneNumber) + kinds.at(size_t(type)) + std::to_string(levelId);
  return mission;
}

static bool isBossMission(int zone, int level) {
  return (zone == 5 && level == 1) || (zone == 9 && level == 3) || (zone == 12 && level == 3) ||
         (zone == 14 && level == 15);
}

static void readChallengeInfo(LevelDecriptor& mission) {
  mission.level_challenge_info = make<LevelChallengeInfo>();
  auto document = XMLParser().Parse(mission.levelXml);
  mission.level_challenge_info->loadFromXml(document.first("level").first("challengeinfo"), false);
}

/// The first three waves are like those of the last three zones, and each is stronger than the last.
static void setEndlessWaves(LevelDecriptor& mission) {
  int lastZone = Saves::curSaves->getLastOpenedZone();
  auto zone = GameEnter::self->zones.begin() + (Utilities::clamp(lastZone, 2, 13) - 2);
  for (size_t i = 0; i < 3; ++i, ++zone) {
    float points = (*zone)->minWavepoints;
    for (size_t grown = 0; grown < i; ++grown) points += points * Constants::INFINITE_LEVEL_DIFFICULTY_GROW;
    mission.inf_ideas[i] = (*zone)->generator_ideas;
    mission.inf_maxpoints[i] = i == 0 ? points : std::floor(points);
  }
  mission.infinite_difficulty = float(std::max(lastZone, 1));  // points are multiplied by it
}

Ptr<LevelDecriptor> LevelManager::getLevelDescriptor(const descr_Zone& zone, const descr_StoryMission& from) {
  auto mission = newMission(from.type, zone, from.levelId);
  mission->isRandomReward = from.hasRandomReward;
  mission->nonRandomChest1 = from.nonRandomChest1;
  mission->nonRandomChest2 = from.nonRandomChest2;
  mission->nonRandomChest3 = from.nonRandomChest3;
  mission->goldReward = from.goldReward;
  mission->coalReward = from.coalReward;
  mission->expReward = from.expReward;
  mission->energyCost = from.energyCost;
  mission->character = from.character;
  mission->guns_requirements = from.guns_requirements;
  mission->mission_target = from.mission_target;
  mission->mission_target_value = from.mission_target_value;
  mission->mission_environment = from.mission_environment;
  if (from.type == LevelDecriptor::Endless)
    setEndlessWaves(*mission);
  else
    mission->levelXml.name = "data/levels/" + from.levelname;
  if (from.type == LevelDecriptor::Challenge) readChallengeInfo(*mission);
  if (from.type == LevelDecriptor::Story) mission->isBossLevel = isBossMission(zone.zoneNumber, from.levelId);
  return mission;
}

Ptr<LevelDecriptor> LevelManager::getRaidDescriptor(const descr_Zone& zone, const Ptr<sav_MisRandom>& raid) {
  auto mission = newMission(LevelDecriptor::Random, zone, raid->id);
  mission->levelRandom = raid;
  mission->recon = raid->recon;
  mission->goldReward = zone.raid_gold;
  mission->coalReward = zone.raid_coal;
  mission->expReward = zone.raid_exp;
  // It comes where the zone's missions are fought.
  auto& places = zone.storymissions;
  mission->mission_environment =
      places.at(size_t(Utilities::randomInt(0, float(places.size()))))->mission_environment;
  return mission;
}
