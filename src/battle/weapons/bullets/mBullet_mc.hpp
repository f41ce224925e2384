#pragma once
// The machine gun's bullet. Armour may send it away.
#include "battle/weapons/bullets/mStraightBullet.hpp"

class mBullet_mc : public mStraightBullet {
 public:
  CLASS(mBullet_mc, mStraightBullet)
  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void attackEnemy(mEnemy*) override;
  bool canRicochet() const override { return true; }
  void ricoshet(vec3 from) override;
  void spend() override { onDelete = true; }
};
