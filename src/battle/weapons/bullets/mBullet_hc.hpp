#pragma once
// Shells on an arc. They hurt nobody on their way; where they come down they burst.
#include "battle/weapons/bullets/ShellArc.hpp"
#include "battle/weapons/bullets/mBullet.hpp"

class mArcShell : public mBullet {
 public:
  CLASS(mArcShell, mBullet)
  STATE(vec3, explosingPoint);  ///< where one without an enemy comes down; set before `initialize`
  STATE(bool, moving) = false;
  STATE(float, counter) = 0;  ///< seconds in the air
  STATE(float, radius) = 90;
  STATE(float, damage_dispersion) = 0.4f;

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void update() override;

 protected:
  virtual float barrelTurn() const;  ///< as a quaternion's z
  virtual void arrive() = 0;
  virtual std::string groundExplosion() const { return "hitHG2"; }
  void calculateExplosion();
  void fly();
  ShellArc arc;
  /// It is close to the point, or has flown for longer than that share of the way takes.
  bool hasReached(vec2 point, float share) const;
  /// Full damage to its own enemy, less and less to others around.
  void explosionAttack();
  virtual void afterHit(mEnemy&, bool /*itsOwnEnemy*/) {}

 private:
  vec3 landingPoint() const;
  bool isAirTarget = false;
};

/// The heavy gun's. That of a super shot splits into three.
class mBullet_hc : public mArcShell {
 public:
  CLASS(mBullet_hc, mArcShell)
  STATE(bool, chainpos) = false;  ///< one of the three

  mBullet_hc() { armor_damage_bonus = 0.1f; }
  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void update() override;
  void getAttacked() override;
  float vulnerability(const descr_Enemy&) const override;

 protected:
  float barrelTurn() const override { return chainpos ? 0 : mArcShell::barrelTurn(); }
  void arrive() override;
  std::string groundExplosion() const override;

 private:
  bool splits() const { return isMegaShot && !chainpos; }
  void explosionDividing();
};

/// The plasma gun's: what it hits burns.
class mBullet_lc : public mArcShell {
 public:
  CLASS(mBullet_lc, mArcShell)
  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void update() override;

 protected:
  void arrive() override;
  void afterHit(mEnemy&, bool itsOwnEnemy) override;
};
