#pragma once
// The mirror of the game's achievements in the games service.
#include "engine/engine.hpp"

class AchievementsControl : public Component {
 public:
  CLASS(AchievementsControl, Component)
  STATIC(Ref<AchievementsControl>, self);

  void UnlockAchievement(int, int, bool) {}
  int isAchievementFinished(int) const { return -1; }  ///< 2 finished, 1 not yet, -1 unknown
  void LocateAchievementPanel() {}
};
