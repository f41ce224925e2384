#pragma once
// Electricity that jumps from enemy to enemy. Each jump halves the damage; nobody is struck twice.
#include "battle/weapons/bullets/mBullet.hpp"

class mElectroShot : public mBullet {
 public:
  CLASS(mElectroShot, mBullet)
  STATE(int, chainid) = 1;  ///< 1 comes from the gun
  STATE(int, counter) = 0;  ///< jumps left, the present one included; set before `initialize`
  STATE(vec3, noEnemyPos);  ///< where it strikes; set beforehand for a super shot
  STATE(std::vector<Ref<mEnemy>>, shockedEnemies);

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void attackWeakPoint(vWeakPoint*) override;
  float vulnerability(const descr_Enemy&) const override;

 protected:
  /// The next victim, near the last one and of its kind: air units or others.
  Ref<mEnemy> nextVictim(bool air, const std::vector<std::string>& but = {});
  float nextDamage() const;  ///< half, a half going to the even number
  void releaseGun() const;   ///< it may fire again, or reloads
  /// A super shot: everybody around the marked place.
  void explodeMegaShot(const std::string& effect);
};

/// A bolt, stretched from the gun or the last victim to the next.
class mBullet_ec : public mElectroShot {
 public:
  CLASS(mBullet_ec, mElectroShot)
  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void update() override;
  bool sparksAtHit() const override { return false; }  // it shows the spark itself, a moment later

 private:
  void stretch(vec3 to);
  void strike();
  void nextChain();
  bool attack_event = false, chain_event = false;
  bool isEnemyAir = false;
};

/// A ball that grows at the muzzle, flies, and flies on from victim to victim.
class mBullet_ec3 : public mElectroShot {
 public:
  CLASS(mBullet_ec3, mElectroShot)
  STATE(bool, moving) = false;                 ///< grown, and on its way
  STATE(bool, waiting_for_targetpos) = false;  ///< it has touched its enemy and flies on to the aim point
  STATE(float, tcounter) = 0;                  ///< seconds until it is there

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void update() override;
  void attackEnemy(mEnemy*) override;

 private:
  void grow();
  void fly();
  void proceedAttack();
  bool nextChain();
};
