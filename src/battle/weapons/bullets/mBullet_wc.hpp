#pragma once
// The strike of a meteo gun. It doesn't fly: it appears over its target and hits at its moment.
#include "battle/weapons/bullets/mBullet.hpp"

class mBullet_wc : public mBullet {
 public:
  CLASS(mBullet_wc, mBullet)
  STATE(bool, isAirTarget) = false;  ///< also of bosses: it strikes in the air
  STATE(vec3, noEnemyPos);           ///< where it strikes
  STATE(bool, attack_event) = false;
  STATE(float, counter) = 0;  ///< seconds since it appeared

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void createPrefab() override;
  void update() override;
  void attackEnemy(mEnemy*) override;
  float vulnerability(const descr_Enemy&) const override;
};
