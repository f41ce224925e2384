// The raids of one zone. A point is free, then targeted (a record without waves), then attacked until it is
// won.
#include "battle/rules/generators/GeneratorMain.hpp"
#include "gamedata/saves/Saves.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

// Being free is not enough: a point that is not available for raids is neither listed nor counted
// as free.
static bool awaitsRaid(const Ref<LevelManager>& point) {
  return point->isFree() && point->checkAvailablityForRandomMission();
}

Ptr<sav_MisRandom> gm_ZoneButton::getAttackedRMPoint() const {
  // Takes the first record without waves; later ones would go unnoticed, so at most one raid
  // should be announced in a zone.
  auto found = std::ranges::find_if(save->rmissions, [](auto& raid) { return raid->w.empty(); });
  return found == save->rmissions.end() ? nullptr : *found;
}

std::vector<int> gm_ZoneButton::getListOfFreeRandomPoints() const {
  std::vector<int> free;
  for (auto& point : randomMissionPoints)
    if (awaitsRaid(point)) free.push_back(point->levelId);
  return free;
}

bool gm_ZoneButton::hasFreeRandomPoints() const {
  return std::ranges::any_of(randomMissionPoints, awaitsRaid);
}

bool gm_ZoneButton::isAllRMPointsAttacked() const {
  // Points that are not available count as attacked. In a zone without raid points this is true,
  // while hasFreeRandomPoints() is false.
  return std::ranges::all_of(randomMissionPoints, [](auto& point) {
    return point->isReadyForRandomMission() || !point->checkAvailablityForRandomMission();
  });
}

bool gm_ZoneButton::hasTargetedPoint() const {
  return std::ranges::any_of(randomMissionPoints,
                             [](auto& point) { return point->isTargetedForRandomMission(); });
}

// `rm_fin` keeps the win after withdrawRaid() has removed the raid's own record.
bool gm_ZoneButton::hasWonRaidAt(int point) const { return std::ranges::count(save->rm_fin, point) > 0; }

void gm_ZoneButton::setChosenForRandom(bool chosen) { chosen_for_random = save->ch_rand = chosen; }

void gm_ZoneButton::generateWaves(sav_MisRandom& raid) const {
  raid.saveMission(GeneratorMain::self->generateMission(*this));
}

Ptr<sav_MisRandom> gm_ZoneButton::generateAndLoadRandomMissionToPoint(int point) {
  auto raid = make<sav_MisRandom>(point);
  // The waves come before the record goes to the save, where a record without waves would read as
  // an announced raid.
  generateWaves(*raid);
  return save->addNewRandomMission(raid);
}

void gm_ZoneButton::captureRandomPointById(int id) {
  // Does nothing for an unknown id, a point that has a raid or one that is not available, so
  // callers may try it on any point.
  auto point = getRandomPointFromId(id);
  if (point && !point->randomMission && point->checkAvailablityForRandomMission())
    point->loadRandomMission(generateAndLoadRandomMissionToPoint(id));
}

void gm_ZoneButton::captureAllRMPoints() {
  for (auto& point : randomMissionPoints) {
    // Checked before the withdrawal, so a point that is not available keeps what it has.
    if (!point->checkAvailablityForRandomMission()) continue;
    withdrawRaid(point->levelId);  // a point holds one record
    captureRandomPointById(point->levelId);
  }
}

void gm_ZoneButton::withdrawRaid(int id) {
  if (auto point = getRandomPointFromId(id)) point->freeFromMission();
  // The record goes even if no point has this id.
  save->removeRandomMission(id);
}

void gm_ZoneButton::finishRandomMission(int point) {
  auto& map = *gm_Main::self;
  // Asked before withdrawRaid() frees this point, which could change the answer and leave the
  // clock standing.
  if (!map.hasNotAttackedRPointOnMap()) {
    gm_Main::restartRaidClock();  // it stood still while there was nothing left to raid
    log("lrg in saves updated");
  }
  if (!hasWonRaidAt(point)) save->rm_fin.push_back(point);
  withdrawRaid(point);
  // Comes after the withdrawal, so that a factory held by this raid can count as free.
  if (map.isAllFactoriesLiberated()) Saves::curSaves->updateAchievement(Medal::FactoriesFreed, 0);
  Saves::save();
}
