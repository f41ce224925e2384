#pragma once
// A generated random mission.
#include "battle/rules/generators/GeneratorWave.hpp"
#include "gamedata/saves/sav_records.hpp"

class GeneratorMission {
 public:
  float points = 0;  ///< of all its waves
  Ptr<GeneratorIdea> mainIdea;
  std::vector<Ptr<GeneratorIdea>> secondaryIdeas;
  std::vector<GeneratorWave> waves;

  // By enemy kind.
  Floats<7> reconnaisance = {};  ///< shares of the whole power
  Floats<7> unittypes = {};      ///< power
  Floats<7> lifeamounts = {};    ///< health and armour
  float totalunits = 0;          ///< power of all

  /// Spends the points on waves of which each is stronger than the last. The last takes the rest.
  void planWaves(float first);
  void startGeneration();
  Ptr<sav_GW> getWave(int index) const { return waves[size_t(index)].write(); }

 private:
  void calculateDescrUnits(const GeneratorTemplateDescr&);
};
