#pragma once
// A wave of Elizabeth's strike: runs out to both sides and shocks whom it reaches.
#include "battle/weapons/bullets/mBullet.hpp"

class mElectroWave : public mBullet {
 public:
  CLASS(mElectroWave, mBullet)
  STATE(std::vector<Ref<mEnemy>>, shockedEnemies);

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void createPrefab() override;
  void update() override;
  void attackEnemy(mEnemy*) override;
  bool isStrike() const override { return true; }

 private:
  std::vector<Ref<vBullet>> segments;  // one runs to the left, one to the right
};
