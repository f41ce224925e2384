// The towns of a zone, and the errand that one of them offers.
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/Tutorial.hpp"
#include "worldmap/roads/gm_roadNode.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/select/gui_windCharacterSelect.hpp"
#include "worldmap/zones/gm_ZoneButton.hpp"

void gm_ZoneButton::addTrainMission(gm_TrainMission* town) {
  // A town whose id is already held is passed over, and its title stays as it is.
  if (getTrMissionCityById(town->id)) return;
  trainMissionPoints.push_back(town);
  town->title_back->setActive(false);
}

Ref<gm_TrainMission> gm_ZoneButton::getTrMissionCityById(int id) const {
  auto found = std::ranges::find_if(trainMissionPoints, [&](auto& town) { return town->id == id; });
  return found == trainMissionPoints.end() ? nullptr : *found;
}

void gm_ZoneButton::restoreErrand() {
  constexpr int beyondAllRails = 8;
  train_mission_pointer->zone = this;
  train_mission_pointer->initialize();
  // The loop lowers this to the smallest distance_index: towns at 4 and 2 leave 2. Without towns
  // it stays at 8.
  min_train_station_level = beyondAllRails;
  for (auto& town : trainMissionPoints) {
    auto record = save->getTrainMissionById(town->id);
    town->initilizeFromSave(record ? record : save->train.emplace_back(make<sav_GTRM>(town->id, false)));
    min_train_station_level = std::min(min_train_station_level, town->curnode->distance_index);
  }
  if (!save->trmission) return;
  trmission = make<TrainMission>(save->trmission);
  placeErrand();
}

/// What somebody has set out for stays on offer until it is paid, and what is being settled at its window as
/// long as that is open.
bool gm_ZoneButton::needsNewErrand() const {
  const SavesProfile& profile = *Saves::curSaves;
  // With a minimum of 2, `l` must be at least 3: 2 - 1 is below 2, 3 - 1 is not.
  if (profile.train_station->l - 1 < min_train_station_level || trainMissionPoints.empty()) return false;
  if (!trmission) return true;
  auto window = gui_windCharacterSelect::self;
  bool isTaken = profile.isTrMissionInWork(zoneNumber) || (window && window->mission == trmission);
  // A difference of exactly trexpiring_time is already enough.
  return !isTaken && GameEnter::self->curdate - trmission->save->gt >= trexpiring_time;
}

bool gm_ZoneButton::offerErrand() {
  // Must come before the assignment below, which drops this zone's hold on the old errand.
  if (trmission) trmission->clearInfo();
  int town = runningTutorial() == Tutorial::FirstErrand ? 1 : -1;
  trmission = TrainCharacterControl::generateMission(zoneNumber, this, town);
  // If no errand could be made, the record is cleared too, so a restart does not bring the old one
  // back. needsNewErrand() then asks again at the next update.
  save->trmission = trmission ? trmission->save : nullptr;
  trmission ? placeErrand() : train_mission_pointer->hide();
  return bool(trmission);
}

void gm_ZoneButton::placeErrand() {
  // Serves restored and new errands alike, since the record names its town only by id. If no town
  // has that id, the errand stays in `trmission`, but neither a town nor the pointer gets it.
  trmission->spot = getTrMissionCityById(trmission->save->pid);
  if (!trmission->spot) return;
  trmission->spot->trmission = trmission;
  train_mission_pointer->setToMission();
}
