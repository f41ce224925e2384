#pragma once
// The shotgun's shell: it hurts everybody near the one it strikes. The four pellets beside it are only for
// show.
#include "battle/weapons/bullets/mStraightBullet.hpp"

class mBullet_pc : public mStraightBullet {
 public:
  CLASS(mBullet_pc, mStraightBullet)
  STATE(vec3, noEnemyPos);  ///< where a super shot strikes; set before `initialize`

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void attackEnemy(mEnemy*) override;
  bool checkWeakPointIntersection(mEnemy*) override;
  float vulnerability(const descr_Enemy&) const override;
  bool sparksAtHit() const override { return false; }
  void dispose() override;

 protected:
  bool hasGoal() const override { return true; }
  void arrive() override;
  void fly() override;

 private:
  struct Pellet {
    Ref<vBullet> view;
    vec2 velocity;
    float time;  // in the air
  };
  void addPellet(vec3 target);
  void attackMegaShot();
  void burst(const Ref<vBullet>&) const;

  std::vector<Pellet> pellets;
};
