// The towns of a zone, and the errand that one of them offers.
#include "worldmap/zones/gm_ZoneButton.hpp"

// PENDING map
void gm_ZoneButton::addTrainMission(gm_TrainMission*) {}
Ref<gm_TrainMission> gm_ZoneButton::getTrMissionCityById(int) const { return nullptr; }
void gm_ZoneButton::restoreErrand() {}
bool gm_ZoneButton::needsNewErrand() const { return false; }
void gm_ZoneButton::offerErrand() {}
void gm_ZoneButton::placeErrand() {}
