// From the description of a point to the mission that briefing, battle and result work on.
#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/zones/gm_Factory.hpp"

// --- what a point is ----------------------------------------------------------------------------------

void LevelManager::loadFromDescr(const descr_Zone& zone, const descr_StoryMission& described) {
  // Replaces the description part alone. What the point has of its own, such as its button and
  // ordinal_id, survives.
  descr_StoryMission::operator=(described);
  zoneid = zone.zoneNumber;
  // Reads the fuel that has just been copied, so it must follow the assignment.
  energyCost = fuel;
  autobattle_cost = zone.autobattle_cost;
  // Raids have no level name. Their levelXml stays unnamed, and getLevelDescriptor then reads no
  // document.
  if (!levelname.empty()) levelXml.name = "data/levels/" + levelname;
}

void LevelManager::loadRaidPoint(const descr_Zone& zone, int id) {
  descr_StoryMission raid;
  raid.levelId = id;
  raid.type = LevelDecriptor::Random;
  raid.character = "lord";
  raid.fuel = zone.raid_fuel;
  raid.goldReward = zone.raid_gold;
  raid.coalReward = zone.raid_coal;
  raid.expReward = zone.raid_exp;
  // One raid of the zone has to be held out for a time. The others get target 0, and the time set
  // below goes along unused by that target.
  raid.mission_target = id == zone.raid_clock ? LevelDecriptor::holdOut : 0;
  raid.mission_target_value = zone.raid_clock_time;
  // It comes where the zone's missions are fought.
  for (auto& mission : zone.storymissions) raid.random_environment.push_back(mission->mission_environment);
  loadFromDescr(zone, raid);
  // Only raid 0 can be ended for good by a victory in the Rim.
  if (id == 0) linked_hard_mission = zone.raid_peace;
}

// Weighs the enemies of the level document by power and turns them into shares by kind. For a
// challenge it also reads the extra rules.
void LevelManager::parseReconnaisanseXML() {
  auto document = XMLParser().Parse(levelXml);
  auto& level = document.first("level");
  if (type == LevelDecriptor::Challenge) {
    challenge_info = make<LevelChallengeInfo>();
    challenge_info->loadFromXml(level.first("challengeinfo"), false);
  }
  // Asking for the mission again parses again, so the sums must start from zero.
  reconnaisance = {};
  levelpower = 0;
  for (const XMLNode* wave : level.all("wave"))
    for (const XMLNode* assault : wave->all("assault"))
      for (const XMLNode* platoon : assault->all("platoon")) {
        std::string name = platoon->text("name");
        auto enemy = GameEnter::self->getEnemyFromName(name);
        // An enemy that the game doesn't know counts with power 1, and a missing count means one.
        // Four enemies of power 5 add 20.
        float power = (enemy ? enemy->power : 1) * platoon->number("count", 1.f);
        levelpower += power;
        // Enemies without a kind still add to the total. With 20 points of one kind and 5 of none,
        // that kind's share is 0.8 and the shares don't add up to 1.
        if (int kind = Utilities::getUnitTypeFromName(name); kind >= 0) reconnaisance[size_t(kind)] += power;
      }
  // A level without enemies would divide by zero, so its shares stay 0.
  if (levelpower > 0)
    for (float& share : reconnaisance) share /= levelpower;
}

// --- its mission --------------------------------------------------------------------------------------

/// By rule, not by their enemies: a boss that comes elsewhere leaves the speeds and the music as they are.
static bool isBossMission(int zone, int level) {
  return (zone == 5 && level == 1) || (zone == 9 && level == 3) || (zone == 12 && level == 3) ||
         (zone == 14 && level == 15);
}

/// The first three waves are like those of the last three zones, and each is stronger than the last.
static void setEndlessWaves(LevelDecriptor& mission) {
  int lastZone = Saves::curSaves->getLastOpenedZone();
  // Picks the first of three neighbouring zones. With 7 as the last zone opened, the waves are
  // like those of 5, 6 and 7. The clamp keeps the window between zones 0 to 2 and 11 to 13, so the
  // game needs at least 14 zones.
  auto zone = GameEnter::self->zones.begin() + (Utilities::clamp(lastZone, 2, 13) - 2);
  for (size_t i = 0; i < 3; ++i, ++zone) {
    float points = (*zone)->minWavepoints;
    // Growth is compound: the second wave grows once and the third twice. At a growth of 0.1, 100
    // points would become 110 and 121, each wave starting from its own zone's points.
    for (size_t grown = 0; grown < i; ++grown) points += points * Constants::INFINITE_LEVEL_DIFFICULTY_GROW;
    mission.inf_ideas[i] = (*zone)->generator_ideas;
    mission.inf_maxpoints[i] = i == 0 ? points : std::floor(points);
  }
  // Takes the zone as it is, without the clamp above.
  mission.infinite_difficulty = float(lastZone);
}

static void copyTerms(const descr_StoryMission& from, LevelDecriptor& mission) {
  mission.levelId = from.levelId;
  mission.levelXml = from.levelXml;
  mission.character = from.character;
  mission.guns_requirements = from.guns_requirements;
  mission.energyCost = from.energyCost;
  mission.mission_target = from.mission_target;
  mission.mission_target_value = from.mission_target_value;
  auto& fields = from.random_environment;
  // The field is drawn at each call, so two missions made from one raid point may be fought in
  // different places. An empty list means the fixed field.
  mission.mission_environment = fields.empty() ? from.mission_environment : Utilities::anyOf(fields);
}

static void copyRewards(const descr_StoryMission& from, LevelDecriptor& mission) {
  mission.isRandomReward = from.hasRandomReward;
  mission.nonRandomChest1 = from.nonRandomChest1;
  mission.nonRandomChest2 = from.nonRandomChest2;
  mission.nonRandomChest3 = from.nonRandomChest3;
  mission.gift = from.gift;
  mission.goldReward = from.goldReward;
  mission.coalReward = from.coalReward;
  mission.expReward = from.expReward;
}

Ptr<LevelDecriptor> LevelManager::getLevelDescriptor() {
  // Indexed by the mission's type, so the order must follow LevelDecriptor::Type. A type beyond
  // the third makes at() throw.
  static constexpr std::array kinds = {"level", "rand", "chl"};
  // Must run before the copying below, which takes challenge_info and the shares from it.
  if (!levelXml.name.empty()) parseReconnaisanseXML();  // only now: the map has sixty of these documents
  auto mission = make<LevelDecriptor>();
  mission->initialize(type);
  copyTerms(*this, *mission);
  copyRewards(*this, *mission);
  mission->zoneId = zoneid;
  mission->ordinal_id = ordinal_id;
  mission->autobattle_cost = autobattle_cost;
  mission->isTestLevel = isTestLevel;
  mission->isBossLevel = type == LevelDecriptor::Story && isBossMission(zoneid, levelId);
  mission->level_challenge_info = challenge_info;
  mission->levelRandom = randomMission;
  // A raid brings its own shares, since no level document was read for it.
  mission->recon = randomMission ? randomMission->recon : reconnaisance;
  mission->isFactoryLevel = isFactoryMission();
  if (factory) mission->factory_item = factory->item;
  // Endless missions get waves here instead of an ordinal_name; the others get one such as
  // "z3level2".
  if (type == LevelDecriptor::Endless)
    setEndlessWaves(*mission);
  else
    mission->ordinal_name = "z" + toText(zoneid) + kinds.at(size_t(type)) + toText(levelId);
  return mission;
}

Ptr<LevelDecriptor> LevelManager::getLevelDescriptor(const descr_Zone& zone, const descr_StoryMission& from) {
  // A passing point without button, record or factory. Its ordinal_id stays 0, and the mission
  // doesn't depend on the point once it is returned.
  LevelManager point;
  point.loadFromDescr(zone, from);
  return point.getLevelDescriptor();
}

Ptr<LevelDecriptor> LevelManager::getRaidDescriptor(const descr_Zone& zone, const Ptr<sav_MisRandom>& raid) {
  LevelManager point;
  // The raid is read at once, so it must not be null. No factory is linked here, so even a guard's
  // mission isn't marked as a factory level.
  point.loadRaidPoint(zone, raid->id);
  point.randomMission = raid;
  return point.getLevelDescriptor();
}
