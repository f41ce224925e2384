#pragma once
// A walker that falls from the sky, folded in a shell, unfolds where it lands and walks on.
#include "battle/enemies/mEnemy.hpp"

class mEnemyWalkerDrop : public mEnemy {
 public:
  CLASS(mEnemyWalkerDrop, mEnemy)
  enum Stage : int { Falling = 0, Landing = 1, Growing = 2, Walking = 4 };
  STATE(float, yTarget) = 0;  ///< where it lands
  STATE(float, xTarget) = 0;
  STATE(bool, inDropState) = true;  ///< until it walks
  STATE(Stage, walker_state) = Falling;

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  void calculateSpeed() override;
  void update() override;
  void die() override;
  void startBurning() override;
  void startShock() override;
  bool invulnerable() const override { return walker_state < Growing; }
  bool weakPointAdditionalCheck(const vWeakPoint&) const override { return !inDropState; }

 private:
  void startFalling();
  void startLanding();
  void startWalkerSmall();
};
