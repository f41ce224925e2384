#pragma once
// A generated random mission.
#include "gamedata/sav_records.hpp"

class GeneratorMission {
 public:
  std::vector<Ptr<sav_GW>> waves;
  // By enemy kind.
  Floats<7> reconnaisance = {}, lifeamounts = {};
  float totalunits = 0;

  Ptr<sav_GW> getWave(int index) const { return make<sav_GW>(*waves[size_t(index)]); }
};
