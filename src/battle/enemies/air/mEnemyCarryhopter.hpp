#pragma once
// The transport helicopter: lands one machine after the other, now on this side of the tower, now on that.
#include "battle/enemies/mEnemy.hpp"

class mEnemyCarryhopter : public mEnemy {
 public:
  CLASS(mEnemyCarryhopter, mEnemy)
  enum Way : int { FlyingIn, Landing, Unloading, TakingOff, FlyingOut };
  STATE(Way, moving_state) = FlyingIn;
  STATE(vec2, targetPos);
  STATE(float, originalY) = -10000;
  STATE(int, current_side) = 1;       ///< 1 on the right side, -1 on the left
  STATE(float, ground_y) = 0;         ///< its height when the load touches the ground
  STATE(float, base_ground) = 0;      ///< the line on which it sets its load down
  STATE(float, waiting_counter) = 0;  ///< seconds before it flies in again
  STATE(Ref<mEnemy>, unit);           ///< its load

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  void calculateSpeed() override;
  void update() override;
  void die() override;

 private:
  void headFor(vec2 target);
  void prepareUnit();
  void calculateGround();
  void fly();
  void arrive();
};
