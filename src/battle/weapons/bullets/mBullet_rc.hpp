#pragma once
// Rockets. They leave their rail straight ahead, then pick somebody by themselves and turn towards him.
#include "battle/weapons/bullets/mBullet.hpp"

/// That of a super shot flies to the marked place and throws out smaller ones there.
class mBullet_rc : public mBullet {
 public:
  CLASS(mBullet_rc, mBullet)
  STATE(vec3, noEnemyPos);  ///< a super shot's goal, set before `initialize`; or where a lost rocket strays
  STATE(bool, dont_rotate_as_gun) = false;  ///< thrown out by a super shot
  STATE(bool, start_moving_finished) = false;
  STATE(bool, has_enemy) = false;  ///< it has one, or had until just now
  STATE(float, tcounter) = 0;      ///< seconds in the start phase, then without an enemy
  STATE(float, speed) = 0;

  mBullet_rc() { allow_z_sorting = false; }
  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void createPrefab() override;
  void update() override;
  void setRotation(float degrees);
  void attackWeakPoint(vWeakPoint*) override;
  void getAttacked() override;  ///< shot down
  float vulnerability(const descr_Enemy&) const override;

 protected:
  virtual void attackTarget();  ///< what an ordinary explosion does
  virtual void explodeMegaShot();
  virtual float burstRadius() const;  ///< of the super shot
  /// Breaks a weak point of everybody in the circle, or hurts the body.
  template <class Hurt>
  void strikeAround(vec3 centre, float radius, float weakPointRadius, Hurt&&);

 private:
  void findEnemy();
  void searchOn();
  void rotateToEnemy();
  void explode();
};

/// One of a salvo.
class mBullet_rc2 : public mBullet_rc {
 public:
  CLASS(mBullet_rc2, mBullet_rc)

 protected:
  void explodeMegaShot() override;
};

/// Also hurts those near its target.
class mBullet_rc3 : public mBullet_rc {
 public:
  CLASS(mBullet_rc3, mBullet_rc)

 protected:
  void attackTarget() override;
  float burstRadius() const override;
};
