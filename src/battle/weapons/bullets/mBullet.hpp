#pragma once
// A bullet of the player.
#include "battle/weapons/bullets/mBulletBase.hpp"

class descr_Enemy;
class mCannon;
class mEnemy;
class vBullet;
class vTarget;
class vWeakPoint;

/// A gun makes a bullet of its kind, sets what the kind needs (`isMegaShot`, its aim) and calls `initialize`.
/// Kinds call this `initialize`, then do their own set-up. A bare mBullet, never initialised, carries the
/// damage of guns whose shots don't fly.
class mBullet : public mBulletBase {
 public:
  CLASS(mBullet, mBulletBase)
  STATE(Ref<mEnemy>, enemy);         ///< whom the shot was fired at; may be none
  STATE(float, ongoing_damage) = 0;  ///< taken off its expected health, given back on a miss
  STATE(Ref<mCannon>, cannon);       ///< none for the characters' strikes
  STATE(vec3, startPosition);
  STATE(float, damage) = 0;             ///< read by the enemy at the moment of the hit
  STATE(bool, allow_z_sorting) = true;  ///< the view follows its target's depth
  STATE(Ref<vBullet>, view);
  STATE(bool, waitingForWeakPoint) = false;  ///< locked onto one: further contacts don't count
  STATE(bool, isMegaShot) = false;
  STATE(vec2, velocity);        ///< units a second
  STATE(vec3, enemytargetpos);  ///< the aim point at launch; zero when there was none
  STATE(Ref<vTarget>, enemytarget_link);
  STATE(bool, waiting_trail) = false;  ///< over; only its trail still fades
  STATE(Ref<mEnemy>, targeter);        ///< the flak robot that has picked it

  /// Base: makes the view, places it and joins the battle's bullets.
  virtual void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim);
  /// Makes the view by the gun's model; kinds with a shell of their own ask for another id.
  virtual void createPrefab();

  // --- told by the view when its box touches an enemy's
  /// Of a super shot, at an enemy with weak points for this gun: true when the bullet has locked onto one.
  virtual bool checkWeakPointIntersection(mEnemy*) { return false; }
  virtual void attackEnemy(mEnemy*) {}
  virtual void attackWeakPoint(vWeakPoint*) {}

  // --- what an enemy asks of the bullet that hits it. For more it looks at the line of the gun.
  STATE(float, firechance) = 0;          ///< to set it on fire
  STATE(float, shock_chance) = 0;        ///< to shock it
  STATE(float, armor_damage_bonus) = 0;  ///< armour stripped beforehand, as a share of the damage
  STATE(bool, hasCrit) = false;          ///< a lucky throw of a saw
  /// By how much more the enemy suffers from this kind of shot, as a fraction of the damage.
  virtual float vulnerability(const descr_Enemy&) const;
  virtual bool canRicochet() const { return false; }
  virtual void ricoshet(vec3 /*from*/) {}            ///< bounces off and flies on, harmless
  virtual bool sparksAtHit() const { return true; }  ///< the enemy shows `addHitEffect` when it is hit
  virtual bool isStrike() const { return false; }    ///< of a character: bosses take less of it
  virtual void spend() {}                            ///< it has hurt somebody: a machine gun's bullet ends
  virtual void addKilledEnemy(mEnemy*) {}            ///< a soldier has died of it

  virtual vec3 getPosition() const;
  virtual void getAttacked() {}  ///< shot down by a flak robot

  void dispose() override;
  void pauseEffects() override;
  void resumeEffects() override;

 protected:
  void createView(int id);

  // --- expected damage: guns leave out enemies that shots on their way will kill
  void reserveDamage();   ///< at launch
  void giveDamageBack();  ///< the shot has missed its enemy

  // --- the end of a shell that leaves a trail
  void setToWaitingTrail();
  void stepTrail(float seconds = 0.7f);  ///< ends the bullet after so many

  /// Where the enemy is to be hit: its chosen point, or its middle when that is gone.
  vec3 aimPoint() const;
  /// Beyond the visible field: gives the damage back and ends the bullet.
  bool leaveField();
  /// Seconds until a point is reached, by the axis on which it is farther; 0 when standing still.
  static float arrivalTime(vec3 from, vec3 to, vec2 velocity);
  /// Breaks the enemy's first open weak point for this gun within the radius; such a hit spares the body.
  bool breakWeakPoint(mEnemy&, vec3 centre, float radius);

  /// A blast: full damage in its middle, the share `dispersion` of it at its edge.
  struct Blast {
    vec3 centre;
    float radius, dispersion, damage;
  };
  /// Hurts the enemy by its distance, if at least 1 is left; with `showAtHit` the number stands where the
  /// blast reached it.
  bool hurt(mEnemy&, const Blast&, bool showAtHit);
  void showExplosion(const std::string& effect) const;  ///< where the bullet is
  static std::string airExplosion();                    ///< the name of one of the three

 private:
  float trailcounter = 0;
};
