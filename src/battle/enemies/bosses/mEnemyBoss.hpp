#pragma once
// What the four bosses have in common: no shock stops them, and when one dies, everybody dies with it.
#include "battle/enemies/mEnemy.hpp"

class mEnemyBoss : public mEnemy {
 public:
  CLASS(mEnemyBoss, mEnemy)
  STATE(bool, killed_everybody) = false;

  bool isDead() const override;  ///< its end has played
  void startShock() override {}

 protected:
  /// Seconds. Frame times sum up to a little less than an interval of so many frames.
  static constexpr float slack = 0.002f;

  void explodeArmor() override;  ///< its plates fall, it doesn't stop for them
  virtual void killEverybody();
  void explodeSomewhere();  ///< one blast at one of its target points
  void leaveAssault();      ///< its power no longer counts
};
