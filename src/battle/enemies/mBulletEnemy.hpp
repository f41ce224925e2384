#pragma once
// The enemies' shells: each flies an arc to the tower's body or to a gun's cell. Nothing can hit them.
#include "battle/enemies/TowerCellPicker.hpp"
#include "battle/weapons/bullets/mBulletBase.hpp"

class mEnemy;
class vBulletEnemy;

class mBulletEnemy : public mBulletBase {
 public:
  CLASS(mBulletEnemy, mBulletBase)
  STATE(Ref<TowerCell>, cell_target);
  STATE(bool, isTargetingCell) = false;
  STATE(vec3, startPosition);
  STATE(vec3, target_position);
  STATE(float, damage) = 0;
  STATE(Ref<vBulletEnemy>, view);
  STATE(Ref<Object>, base_rotator);  ///< the gun that fires it
  STATE(bool, moving) = false;
  STATE(float, counter) = 0;  ///< seconds under way
  STATE(float, time) = 0;     ///< seconds the way takes

  /// Every enemy fires in this way. `gun` lies as the barrel does.
  void initialize(const mEnemy& from, Object& gun, const Object& muzzle, float hitDamage,
                  const TowerCellPicker::Choice& target);
  /// What it does to a gun in the cell it was meant for; the tower calls it on arrival.
  virtual void attackCannon(mCannon&) const {}
  virtual bool isSwarm() const { return false; }

  void update() override;
  void dispose() override;

 protected:
  virtual int viewId() const = 0;  ///< as for BattlePrefabs::createBulletView
  virtual void playShot(const mEnemy& from) const = 0;
  /// Where the arc's tangents meet, seen from its start; `distance` is the way along the ground.
  virtual vec2 arc(float distance) const;
  virtual float pace() const { return 800; }  ///< units a second, straight from start to end
  virtual void attackTower() = 0;             ///< it has arrived
  float elevation() const;                    ///< of the gun that fires it, degrees
  void showExplosion() const;

 private:
  void fly();
  vec2 bend_;  // the arc's middle point
};

/// The shell of the artillery. Its trail outlives it.
class mBulletEnemy_Artillery : public mBulletEnemy {
 public:
  CLASS(mBulletEnemy_Artillery, mBulletEnemy)
  STATE(bool, waiting_for_trail) = false;
  void update() override;

 protected:
  int viewId() const override { return 104; }
  void playShot(const mEnemy& from) const override;
  vec2 arc(float distance) const override;
  float pace() const override { return 1500; }
  void attackTower() override;
};

/// Dark etherium: shocks the gun in its cell.
class mBulletEnemy_SileziaPlasma : public mBulletEnemy {
 public:
  CLASS(mBulletEnemy_SileziaPlasma, mBulletEnemy)
  void attackCannon(mCannon&) const override;

 protected:
  int viewId() const override { return 101; }
  void playShot(const mEnemy& from) const override;
  void attackTower() override;
};

class mBulletEnemy_RoboShokerPlasma : public mBulletEnemy_SileziaPlasma {
 public:
  CLASS(mBulletEnemy_RoboShokerPlasma, mBulletEnemy_SileziaPlasma)
 protected:
  vec2 arc(float distance) const override;
};

class mBulletEnemy_EggShock : public mBulletEnemy_SileziaPlasma {
 public:
  CLASS(mBulletEnemy_EggShock, mBulletEnemy_SileziaPlasma)
 protected:
  vec2 arc(float distance) const override;
};

/// A swarm of bugs: settles on the gun in its cell.
class mBulletEnemy_Roy : public mBulletEnemy {
 public:
  CLASS(mBulletEnemy_Roy, mBulletEnemy)
  void attackCannon(mCannon&) const override;
  bool isSwarm() const override { return true; }

 protected:
  int viewId() const override { return 102; }
  void playShot(const mEnemy& from) const override;
  void attackTower() override;
};
