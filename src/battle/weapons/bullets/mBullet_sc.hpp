#pragma once
// The saw blade. A plain one ends in the first enemy it touches; that of a super shot cuts through all of
// them.
#include "battle/weapons/bullets/mStraightBullet.hpp"

class mBullet_sc : public mStraightBullet {
 public:
  CLASS(mBullet_sc, mStraightBullet)
  STATE(float, damagereduction) = 0;       ///< what each cut costs it
  STATE(float, angle_rotation_speed) = 5;  ///< degrees a frame
  STATE(std::vector<Ref<mEnemy>>, pastenemies);
  STATE(std::vector<Ref<mEnemy>>, killedenemies);  ///< soldiers, for an achievement

  void initialize(mCannon*, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) override;
  void update() override;
  void attackEnemy(mEnemy*) override;
  void attackWeakPoint(vWeakPoint*) override;
  bool checkWeakPointIntersection(mEnemy*) override;
  void addKilledEnemy(mEnemy*) override;
  float vulnerability(const descr_Enemy&) const override;

 protected:
  float weakPointReach() const override { return 2000; }

 private:
  void destroyBullet();
  void logMiss(const mEnemy&) const;
};
