#pragma once
// Root of everything that flies, the player's and the enemies'.
#include "battle/rules/Model.hpp"

/// Made by `Main_Battle::make`, then joins the battle's `bullets` in its `initialize`. Stepped while the
/// battle runs.
class mBulletBase : public Model {
 public:
  CLASS(mBulletBase, Model)
  // When the battle pauses and goes on.
  virtual void pauseEffects() {}
  virtual void resumeEffects() {}
};
