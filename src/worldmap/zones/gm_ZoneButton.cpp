/*
 * Ties the things that stand in one zone to their records in the profile, at the start and when
 * the zone is opened later. initialize() comes first, because it fetches the zone's record on
 * which the other steps rely; for a closed zone it stops at showing the lock, and openZone() does
 * the restoring afterwards. Both ways share the restore methods, which make the story and factory
 * records that are not there yet. Once the zone is open, zbUpdate() keeps the story points and the
 * errand current.
 */
#include "worldmap/zones/gm_ZoneButton.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/zones/gm_Factory.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

REGISTER(gm_ZoneButton)

// --- restoring and opening. Records that a profile lacks are made on the way. ---------------------------

void gm_ZoneButton::initialize() {
  if (std::exchange(initialized, true)) return;
  // at() throws if the profile has no record for this zone; unlike those of factories and story
  // points, it is not made here.
  save = Saves::curSaves->global_zones.at(size_t(zoneNumber));
  chosen_for_random = save->ch_rand;
  isOpened = save->state != 0;
  zonelock->initialize();
  // Factories and points are initialized even in a closed zone, so openZone() can go straight to
  // restoring them.
  for (auto& factory : factoryPoints) factory->initialize(zoneNumber);
  for (auto& point : randomMissionPoints) point->initialize(zoneNumber);
  for (auto& point : storyMissionPoints) point->initialize(zoneNumber);
  if (!isOpened) return zonelock->show();

  zonelock->hide();
  restoreFactories();
  for (auto& point : randomMissionPoints)
    point->initializeFromSave(save->getRandomMissionById(point->levelId), zoneNumber);
  restoreStoryPoints();
  restoreErrand();
}

void gm_ZoneButton::openZone() {
  zonelock->hideZoneLock();
  restoreStoryPoints();
  restoreFactories();
  // Asked before the loop below puts raids on this zone's points, which could change the answer.
  if (!gm_Main::self->hasNotAttackedRPointOnMap()) gm_Main::restartRaidClock();
  for (auto& point : randomMissionPoints)
    if (allMissionsCaptured || (allFactoriesCaptured && point->isFactoryMission()))
      captureRandomPointById(point->levelId);
  restoreErrand();
  // `isOpened` can follow the save, because the next start derives it from save->state.
  Saves::save();
  isOpened = true;
}

void gm_ZoneButton::restoreStoryPoints() {
  for (auto& point : storyMissionPoints) {
    auto record = findBy(save->story, &sav_Mission::id, point->levelId);
    if (!record) record = save->story.emplace_back(make<sav_Mission>(point->levelId, 0, false));
    point->initializeFromSave(record, zoneNumber);
  }
}

void gm_ZoneButton::restoreFactories() {
  for (auto& factory : factoryPoints) {
    auto record = Saves::curSaves->getFactoryByParams(zoneNumber, factory->id);
    if (!record) {
      record = make<sav_GMFactory>(factory->id, zoneNumber);
      // Set only when the record is made, so later restores keep the same owner.
      record->own = Utilities::getNameForFactory();
      Saves::curSaves->saveFactory(record);
    }
    factory->initilizeFromSave(record);
  }
}

bool gm_ZoneButton::zbUpdate() {
  if (!isOpened) return false;
  for (auto& point : storyMissionPoints) point->updateStoryMissionStatus();
  // False can also follow a failed try, in which offerErrand() has cleared save->trmission.
  return needsNewErrand() && offerErrand();
}

void gm_ZoneButton::finishStoryMission(int id, int result) {
  auto record = findBy(save->story, &sav_Mission::id, id);
  if (!record) return;
  record->res = result;
  if (auto point = getStoryPointFromId(id)) point->setTowerColor({0.5f, 0.5f, 0.5f, 1}, true);
  if (zoneNumber == theRim) gm_Main::self->liberateAllRandomMissionsLinkedToHardMission(id);
}

// --- what stands in it ----------------------------------------------------------------------------------

template <class T>
static Ref<T> atIndex(const std::vector<Ref<T>>& list, int index) {
  // A negative index turns into a huge size_t and fails the same test as one past the end: with
  // three points, -1 and 3 both give null.
  return size_t(index) < list.size() ? list[size_t(index)] : nullptr;
}

// The id serves as an index, so the points must stand in the order of `levelId`, from 0 and
// without gaps.
Ref<LevelManager> gm_ZoneButton::getStoryPointFromId(int id) const { return atIndex(storyMissionPoints, id); }
Ref<LevelManager> gm_ZoneButton::getRandomPointFromId(int id) const {
  return atIndex(randomMissionPoints, id);
}

void gm_ZoneButton::addFactory(gm_Factory* factory) {
  // A factory whose id is already held is passed over.
  if (!getFactoryById(factory->id)) factoryPoints.push_back(factory);
}

Ref<gm_Factory> gm_ZoneButton::getFactoryById(int id) const {
  auto found = std::ranges::find_if(factoryPoints, [&](auto& factory) { return factory->id == id; });
  return found == factoryPoints.end() ? nullptr : *found;
}
