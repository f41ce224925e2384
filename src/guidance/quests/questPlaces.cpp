#include "guidance/quests/questPlaces.hpp"

#include <ranges>

#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/quest_TaskDescription.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"
#include "worldmap/zones/gm_Factory.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

static Ref<gm_ZoneButton> zoneOfTask(const quest_TaskDescription& task) {
  return gm_Main::self ? gm_Main::getZoneFromId(task.zone) : nullptr;
}

Ref<LevelManager> storyPointOf(const quest_TaskDescription& task) {
  auto zone = zoneOfTask(task);
  return zone ? zone->getStoryPointFromId(task.count) : nullptr;
}

/// A raid, else where one is on its way, else where the next may strike. Where any zone will do, the
/// newest comes first: it pays most.
static PlaceOnMap raidedPoint(const quest_TaskDescription& task) {
  for (auto isRaided : {&LevelManager::isReadyForRandomMission, &LevelManager::isTargetedForRandomMission,
                        &LevelManager::checkAvailablityForRandomMission})
    for (auto& zone : gm_Main::self->zones | std::views::reverse)
      for (auto& point : zone->randomMissionPoints)
        if ((task.zone == -1 || task.zone == zone->zoneNumber) && (*point.*isRaided)())
          return {point->factory ? point->factory->object : point->object, point->isReadyForRandomMission()};
  return {};
}

Ref<gm_Train> trainOfFriend(const quest_TaskDescription& task) {
  auto friendAsked =
      task.type == "playTrainMission" ? TrainCharacterControl::getCharByName(task.name) : nullptr;
  return friendAsked ? gm_Main::self->trainpool->getActiveTrainForCharacter(friendAsked->id) : nullptr;
}

/// The friend asked for, if they are away; else an errand, else one for which somebody has set out already.
static PlaceOnMap townWithErrand(const quest_TaskDescription& task) {
  if (auto train = trainOfFriend(task)) return {train->character->object, false};
  for (bool isTaken : {false, true})
    for (auto& zone : gm_Main::self->zones)
      for (auto& town : zone->trainMissionPoints)
        if (town->trmission && (task.zone == -1 || task.zone == zone->zoneNumber) &&
            Saves::curSaves->isTrMissionInWork(zone->zoneNumber) == isTaken)
          return {zone->train_mission_pointer->object, !isTaken};
  return {};
}

PlaceOnMap placeOnMap(const quest_TaskDescription& task) {
  auto zone = zoneOfTask(task);
  if (zone && (!zone->isOpened || task.type == "enterZone")) return {zone->zonelock->object, true};
  if (task.type == "playTrainMission") return townWithErrand(task);
  if (task.type == "playRandomMission") return raidedPoint(task);
  auto point = task.type == "playBattleMission" ? storyPointOf(task) : nullptr;
  return {point ? point->object : nullptr, true};
}

void aimMapAt(const Object& place) {
  Saves::curSaves->gm_smoothmoving = true;
  Saves::curSaves->gm_targetpos = gm_Main::self->mapCoordinates(place);
}
