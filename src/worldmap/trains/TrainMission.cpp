/*
 * Wraps a saved errand record as an offer, looking up its text and the pictures for its kind and
 * reward, and lets the town drop it again.
 */
#include "worldmap/trains/TrainMission.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_MissionText.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"

TrainMission::TrainMission(Ptr<sav_TRM> record)
    : description(GameEnter::self->getMissionTextById(record->idd)), save(record),
      mainRewardSpriteName(Constants::RESOURCES_SPRITENAMES[std::min(size_t(record->tr), size_t(2))]) {}

TrainMission::Kind TrainMission::kind() const {
  // Without a text the kind is Battle, and a type beyond the first two counts as Stealth, so
  // kindSpriteName() always has an index from 0 to 2.
  int type = description ? description->type : Battle;
  return type == Battle || type == Diplomacy ? Kind(type) : Stealth;
}

std::string TrainMission::kindSpriteName() const {
  return std::array{"Battle_quest", "Diplomacy_quest", "Spy_quest"}[kind()];
}

void TrainMission::clearInfo() {
  if (spot) spot->trmission = nullptr;
}
