#pragma once
// The mission that is being played, and how what the map offers becomes one.
#include "engine/engine.hpp"

class LevelDecriptor;
class descr_StoryMission;
class descr_Zone;
class sav_MisRandom;

class LevelManager {
 public:
  CLASS(LevelManager)
  /// Set when the player goes to battle; the city settles and clears it.
  STATIC(Ptr<LevelDecriptor>, activeLevel);

  /// A story mission, a drill or the endless mode.
  static Ptr<LevelDecriptor> getLevelDescriptor(const descr_Zone&, const descr_StoryMission&);
  static Ptr<LevelDecriptor> getRaidDescriptor(const descr_Zone&, const Ptr<sav_MisRandom>&);
};
