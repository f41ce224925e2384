/*
 * Decides whether a quest's task is done, and takes the gold or etherium that some tasks ask for.
 * The task's type selects a check from one table. Some checks read the profile afresh, while
 * others count events in a record that outlasts the session. updateState() handles an event, and
 * initializingCheck() asks without one, for instance when a window opens. Tasks that collect can
 * also be settled early by reserve(), which takes the amount at once.
 */
#include "guidance/quests/quest_TaskDescription.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/questPlaces.hpp"
#include "guidance/quests/quest_Description.hpp"
#include "guidance/quests/quest_Event.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "windows/money/reports.hpp"
#include "worldmap/missions/LevelManager.hpp"

// --- the kinds ----------------------------------------------------------------------------------------

struct quest_TaskDescription::Kind {
  std::string_view name;
  // Copied to doesNeedSave on loading. Kinds without a record are answered from the profile each
  // time.
  bool keepsRecord;
  bool (quest_TaskDescription::*check)(const quest_Event&);
};

const quest_TaskDescription::Kind* quest_TaskDescription::kindNamed(std::string_view type) {
  using Task = quest_TaskDescription;
  // A new kind needs a row here. A type that is not listed leaves its task open in updateState(),
  // whatever happens.
  static constexpr Kind kinds[] = {{"gatherGold", true, &Task::checkGatherGold},
                                   {"gatherEtherium", true, &Task::checkGatherEtherium},
                                   {"upgradeBuilding", false, &Task::checkUpgradeBuilding},
                                   {"finishTechExp", true, &Task::checkFinishTechExp},
                                   {"finishTech", false, &Task::checkFinishTech},
                                   {"playBattleMission", false, &Task::checkBattleMission},
                                   {"playRandomMission", true, &Task::checkRandomMission},
                                   {"liberateRandomPoint", false, &Task::checkLiberateRandomPoint},
                                   {"playTrainMission", true, &Task::checkTrainMission},
                                   {"addCannon", true, &Task::checkAddCannon},
                                   {"getUniqueDetail", true, &Task::checkGetUniqueDetail},
                                   {"enterZone", false, &Task::checkEnterZone}};
  for (auto& kind : kinds)
    if (kind.name == type) return &kind;
  return nullptr;
}

bool quest_TaskDescription::isKnownKind(std::string_view type) { return kindNamed(type); }

void quest_TaskDescription::loadFromXML(const XMLNode& xml) {
  type = xml.text("type");
  id = xml.number<int>("id");
  name = xml.text("name");
  value = xml.text("value");
  // -1 stands for a missing number. For train missions it means any zone, and as a count it means
  // that a single fitting mission is enough.
  zone = xml.number("zone", -1);
  count = xml.number("count", -1);
  text = *xml.GetValue("_text");
  doesNeedSave = isKnownKind(type) && kindNamed(type)->keepsRecord;
}

// Task 1 of quest z1q2 gives "z1q2_t1".
std::string quest_TaskDescription::textId() const { return quest->name + "_t" + std::to_string(id); }

// --- examining ----------------------------------------------------------------------------------------

bool quest_TaskDescription::updateState(const quest_Event& event) {
  auto* kind = kindNamed(type);
  // The settled mark is asked first. Without it a later event that does not fit would open a
  // finished counting task again, and one that fits would be counted beyond the goal.
  state = kind && (isSettled() || (this->*kind->check)(event));
  return state;
}

bool quest_TaskDescription::initializingCheck() {
  // This one task is judged by the guns the player has and not by its record.
  if (quest->name == "z2q2" && id == 1 && type == "finishTechExp")
    state = checkFirstRebuiltGun();
  else if (save)
    state = gathers() ? isGathered() : isSettled();
  else
    updateState(quest_Event(type));
  return state;
}

/// The tutorial may have led to this research before its quest began.
bool quest_TaskDescription::checkFirstRebuiltGun() {
  static constexpr int secondMachineGun = 3;
  bool rebuilt = std::ranges::any_of(GameEnter::self->cannons, [](auto& cannon) {
    return std::ranges::count(cannon->getTechs(), secondMachineGun) > 0;
  });
  // Settles the record too, so that updateState() agrees from now on.
  if (rebuilt && save) save->s = true;
  return rebuilt;
}

// --- tasks that the profile answers -------------------------------------------------------------------

static Ptr<sav_GlZone> enteredZone(int id) {
  auto& zones = Saves::curSaves->global_zones;
  // A zone of -1 becomes a huge index when cast to size_t and so falls out of range, which gives
  // no zone.
  auto zone = size_t(id) < zones.size() ? zones[size_t(id)] : nullptr;
  return zone && zone->state != 0 ? zone : nullptr;
}

bool quest_TaskDescription::checkGatherGold(const quest_Event&) { return isGathered(); }
bool quest_TaskDescription::checkGatherEtherium(const quest_Event&) { return isGathered(); }

bool quest_TaskDescription::checkUpgradeBuilding(const quest_Event&) {
  // count is a minimum here, so a building that has gone past it still fulfils the task.
  return Saves::curSaves->getBuildingSaveByName(name)->l >= count;
}

bool quest_TaskDescription::checkFinishTech(const quest_Event&) {
  // Here count names the tech itself and is not a goal to be reached.
  return std::ranges::count(PlayerInfo::self->towerTechs, count) > 0;
}

bool quest_TaskDescription::checkEnterZone(const quest_Event&) {
  auto saved = enteredZone(zone);
  // More is asked than in enteredZone(), which accepts any state but 0.
  return saved && saved->state == 1;
}

bool quest_TaskDescription::checkBattleMission(const quest_Event&) {
  auto saved = enteredZone(zone);
  auto mission = saved ? findBy(saved->story, &sav_Mission::id, count) : nullptr;
  if (!mission) return false;
  // Besides answering, this check can start the animation of the story point. Without a map there
  // is no point, and only the answer remains.
  if (auto point = mission->sh ? nullptr : storyPointOf(*this)) point->startStoryMissionAnimation();
  return mission->res == 1;
}

/// A zone that is still closed holds no raids, and yet nothing in it has been freed.
bool quest_TaskDescription::checkLiberateRandomPoint(const quest_Event&) {
  auto saved = enteredZone(zone);
  if (!saved) return false;
  auto raid = saved->getRandomMissionById(count);
  // Once the zone is open, a raid that cannot be found counts as freed.
  return !raid || raid->w.empty();
}

// --- tasks that count events --------------------------------------------------------------------------

bool quest_TaskDescription::isSettled() const { return save && save->s; }

bool quest_TaskDescription::advance(int by) {
  // Without a record nothing can be counted, and the task stays open.
  if (!save) return false;
  save->c += by;
  // With a goal of 3 and 2 counted so far, one more settles the task. A goal of -1 is met already
  // by a total of 0.
  save->s = save->c >= count;
  return save->s;
}

bool quest_TaskDescription::advanceAndSave(int by) {
  bool done = advance(by);
  // A call that adds nothing and settles nothing does not write the save.
  if (done || by > 0) Saves::save();
  return done;
}

bool quest_TaskDescription::checkFinishTechExp(const quest_Event& event) {
  // The tech must match by name and count exactly; count is compared here and not added up.
  if (event.name != name || event.result != count) return false;
  if (save) {
    save->s = true;
    Saves::save();
  }
  return true;
}

bool quest_TaskDescription::checkRandomMission(const quest_Event& event) {
  // advance() stands last because it changes the record: missions that were lost or fought in
  // another zone must not reach it. A zone of -1 is no wildcard here.
  if (event.result != 1 || event.zone != zone || !advance(1)) return false;
  Saves::save();
  return true;
}

bool quest_TaskDescription::checkTrainMission(const quest_Event& event) {
  bool where = zone == -1 || zone == event.zone, who = name.empty() || name == "all" || name == event.name;
  // The place and the name are tested before anything is counted. With a count of -1 the mission
  // adds 0, and a total of 0 is already enough.
  return where && who && advanceAndSave(count == -1 ? 0 : event.result);
}

bool quest_TaskDescription::checkAddCannon(const quest_Event& event) {
  // Compares with value, whereas the check for unique details compares with name.
  return event.name == value && advanceAndSave(event.result);
}

bool quest_TaskDescription::checkGetUniqueDetail(const quest_Event& event) {
  return event.name == name && advanceAndSave(event.result);
}

// --- gold and etherium --------------------------------------------------------------------------------

float quest_TaskDescription::held() const {
  return gathersGold() ? float(PlayerInfo::self->money) : PlayerInfo::self->resources[0];
}

bool quest_TaskDescription::takeAmount() const {
  auto& player = *PlayerInfo::self;
  return gathersGold() ? player.removeGold(count, false) : player.removeResource(float(count), 0, false);
}

void quest_TaskDescription::reportSpending() const {
  reportSpent(gathersGold() ? AnalyticsControl::GA_GOLD : AnalyticsControl::GA_ETHERIUM, count,
              AnalyticsControl::GA_RES_ITEM_QUEST, quest->name);
}

bool quest_TaskDescription::reserve() {
  // takeAmount() is last because it changes the profile, so it runs only when all else allows it.
  // The settled mark prevents a second payment for the same task.
  if (isSettled() || quest->isPaid() || held() < float(count) || !takeAmount()) return false;
  // The new entry is shared between this task and the quest's record, so the mark set below is
  // stored with the quest. The quest must have its record by now.
  if (!save) save = quest->saveInfo->task.emplace_back(make<sav_QT>(id, 1, uint8_t(0)));
  save->s = true;
  return true;
}

bool quest_TaskDescription::reserveGold() { return reserve(); }

bool quest_TaskDescription::reserveCoal() {
  if (!reserve()) return false;
  // Marked at once, without waiting for the next initializingCheck().
  state = Done;
  return true;
}

// --- the map ------------------------------------------------------------------------------------------

void quest_TaskDescription::openTaskDependants() const {
  auto point = storyPointOf(*this);
  // No map or no such story point: there is nothing to open or to aim at.
  if (!point) return;
  point->state = 1;
  // There is a single target, so the last call decides where the map glides.
  aimMapAt(*point->object);
  log("Quest " + quest->name + " opens point " + toText(count) + " of zone " + toText(zone));
}
