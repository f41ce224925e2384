#pragma once
// Makes the waves of the endless mode, each stronger than the last.
#include <array>

#include "battle/rules/generators/GeneratorIdea.hpp"

class wWave;

class InfiniteGenerator {
 public:
  std::array<Ptr<GeneratorIdea>, 3> ideas;    ///< of waves 1, 2, and 3 and on
  std::array<float, 3> level_maxpoints = {};  ///< of waves 1, 2 and 3
  float extrapoints = 0;                      ///< left over by the last wave
  float last_wave_points = 0;                 ///< of the last wave from the third on

  /// Reads the battle's mission.
  InfiniteGenerator();
  // In this order.
  Ptr<wWave> generateFirstWave();
  Ptr<wWave> generateSecondWave();
  Ptr<wWave> generateThirdWave();
  Ptr<wWave> generateAdditionalWave();  ///< the fourth and all others

 private:
  Ptr<wWave> generate(const Ptr<GeneratorIdea>& curidea, float points, float extra);
};
