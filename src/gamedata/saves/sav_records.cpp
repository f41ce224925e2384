/*
 * Registers the saved record classes and defines the few record methods kept out of the header.
 * The zone's methods look up or remove missions by id through findBy and removeBy, while the
 * settings methods read the window's size and mode from the stored preferences.
 */
#include "gamedata/saves/sav_records.hpp"

REGISTER(sav_Building)
REGISTER(sav_BuildWork)
REGISTER(sav_TWork)
REGISTER(sav_FuelWork)
REGISTER(sav_Chr)
REGISTER(sav_TRWork)
REGISTER(sav_TRPlant)
REGISTER(sav_GMFactory)
REGISTER(sav_GW)
REGISTER(sav_MisRandom)
REGISTER(sav_Mission)
REGISTER(sav_Outcome)
REGISTER(sav_GTRM)
REGISTER(sav_TRM)
REGISTER(sav_GlZone)
REGISTER(sav_QT)
REGISTER(sav_Quest)
REGISTER(sav_Ach)
REGISTER(sav_Action)
REGISTER(sav_ShopBox)
REGISTER(sav_Gift)
REGISTER(sav_Item)
REGISTER(sav_Bonus)
REGISTER(sav_Zone)
REGISTER(sav_Settings)

Ptr<sav_MisRandom> sav_GlZone::addNewRandomMission(Ptr<sav_MisRandom> mission) {
  // Adds without looking for the same id; lookup and removal then act on the first match only.
  return rmissions.emplace_back(std::move(mission));
}
bool sav_GlZone::removeRandomMission(int point) { return removeBy(rmissions, &sav_MisRandom::id, point); }
Ptr<sav_GTRM> sav_GlZone::getTrainMissionById(int city) const { return findBy(train, &sav_GTRM::id, city); }
Ptr<sav_MisRandom> sav_GlZone::getRandomMissionById(int point) const {
  return findBy(rmissions, &sav_MisRandom::id, point);
}

void sav_Settings::loadDefault() {
  // Has to run first, since the two lines below copy the sizes it reads.
  iniDefaultResolution();
  resolution_width = default_width;
  resolution_height = default_height;
  fullscreen = Prefs::getInt("Screenmanager Is Fullscreen mode", 1);
  fpslock = 1;
}

void sav_Settings::iniDefaultResolution() {
  default_width = Prefs::getInt("Screenmanager Resolution Width");
  default_height = Prefs::getInt("Screenmanager Resolution Height");
}
