#pragma once
// A paratrooper: sinks to the ground, where he goes on as a soldier on foot.
#include "battle/enemies/mEnemy.hpp"

class mEnemyParashutist : public mEnemy {
 public:
  CLASS(mEnemyParashutist, mEnemy)
  STATE(float, yTarget) = 0;  ///< where he lands
  STATE(bool, islanding) = false;
  STATE(bool, block_vulnerability) = false;  ///< landed: only his canopy is left

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  void update() override;
  void startBurning() override {}
  void startShock() override {}
  bool invulnerable() const override { return block_vulnerability || mEnemy::invulnerable(); }
  bool isAboveView() const override;
  // Shots that were already on their way, and strikes, leave an empty canopy alone.
  using mEnemy::getAttacked;
  void getAttacked(mBullet& bullet, vec3 hitpos, vec3 dnpos) override {
    if (!block_vulnerability) mEnemy::getAttacked(bullet, hitpos, dnpos);
  }
  void getAttackedByVictor() override {
    if (!block_vulnerability) mEnemy::getAttackedByVictor();
  }

 protected:
  void startMoving() override { moving = true; }

 private:
  void startLanding();
};
