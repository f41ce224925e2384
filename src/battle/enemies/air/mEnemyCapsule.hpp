#pragma once
// A drop capsule: falls on a slant towards the tower and lets a soldier out.
#include "battle/enemies/mEnemy.hpp"

class mEnemyCapsule : public mEnemy {
 public:
  CLASS(mEnemyCapsule, mEnemy)
  STATE(float, yTarget) = 0;  ///< where it lands
  STATE(float, xTarget) = 0;
  STATE(Ref<mEnemy>, unit);  ///< its soldier, from the landing on

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  /// Hangs under a dropper until `release`.
  void createFromDescriptionForDropper(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide);
  void release();  ///< by the dropper
  void calculateSpeed() override;
  void update() override;
  void die() override;

 protected:
  void startMoving() override;
  void stopMoving() override;

 private:
  void letOut();
};
