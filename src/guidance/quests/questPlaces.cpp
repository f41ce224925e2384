/*
 * Finds the object on the global map that belongs to a task, and makes the map's next target out
 * of it. placeOnMap() chooses by the task's type between story point, raided point, town and
 * padlock. An empty result means that there is nothing to lead to at present, so callers have to
 * check for it.
 */
#include "guidance/quests/questPlaces.hpp"

#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/quest_TaskDescription.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

static Ref<gm_ZoneButton> zoneOfTask(const quest_TaskDescription& task) {
  return gm_Main::self ? gm_Main::getZoneFromId(task.zone) : nullptr;
}

Ref<LevelManager> storyPointOf(const quest_TaskDescription& task) {
  auto zone = zoneOfTask(task);
  return zone ? zone->getStoryPointFromId(task.count) : nullptr;
}

/// A raid, else where one is on its way.
static Ref<Object> raidedPointIn(const gm_ZoneButton& zone) {
  // The kind of raid is the outer loop, so a raid that is ready wins over a targeted point that
  // stands earlier in the list.
  for (auto isRaided : {&LevelManager::isReadyForRandomMission, &LevelManager::isTargetedForRandomMission})
    for (auto& point : zone.randomMissionPoints)
      if ((*point.*isRaided)()) return point->object;
  return nullptr;
}

/// Where any zone will do, the one nearest to home; if possible one that nobody has set out for.
static Ref<Object> townWithErrand(const quest_TaskDescription& task) {
  // The first round takes zones without a train mission in work, the second those with one.
  for (bool isTaken : {false, true})
    for (auto& zone : gm_Main::self->zones) {
      int number = zone->zoneNumber;
      // A task zone of -1 accepts any zone.
      if ((task.zone != -1 && task.zone != number) || Saves::curSaves->isTrMissionInWork(number) != isTaken)
        continue;
      for (auto& town : zone->trainMissionPoints)
        if (town->trmission) return town->object;
    }
  return nullptr;
}

Ref<Object> placeOnMap(const quest_TaskDescription& task) {
  // Answered before the zone is looked up, because the zone of such a task may be -1.
  if (task.type == "playTrainMission") return townWithErrand(task);
  auto zone = zoneOfTask(task);
  if (!zone) return nullptr;
  if (task.type == "playRandomMission") return raidedPointIn(*zone);
  if (task.type == "enterZone") return zone->zonelock->object;
  auto point = task.type == "playBattleMission" ? storyPointOf(task) : nullptr;
  return point ? point->object : nullptr;
}

void aimMapAt(const Object& place) {
  Saves::curSaves->gm_smoothmoving = true;
  Saves::curSaves->gm_targetpos = gm_Main::self->mapCoordinates(place);
}
