#pragma once
// A rocket of Vor's strike.
#include "battle/weapons/bullets/mBullet.hpp"

class VorTarget;

class mVorRocket : public mBullet {
 public:
  CLASS(mVorRocket, mBullet)
  STATE(Ref<VorTarget>, vor_target);  ///< its mark; set before `initialize`
  STATE(float, delay) = 0;            ///< seconds before it flies

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void createPrefab() override;
  void update() override;
  void dispose() override;
  void pauseEffects() override;  ///< also silences its engine
  void resumeEffects() override;
  bool isStrike() const override { return true; }

 private:
  void explode();
  vec3 goal;            // the mark's place, which outlives it
  float ownVolume = 1;  // of its sound
  Ref<AudioSource> sound;
};
