#pragma once
// Bullets that fly straight on. They hit whom they touch, and in any case their target once they must have
// reached it. Those of super shots have no target; they lock onto weak points on their way.
#include "battle/weapons/bullets/mBullet.hpp"

class mStraightBullet : public mBullet {
 public:
  CLASS(mStraightBullet, mBullet)
  STATE(bool, moving) = false;
  STATE(bool, deactivated) = false;  ///< it has struck or bounced off: no timed hit follows
  STATE(float, time) = 0;            ///< seconds from launch or lock to the hit
  STATE(float, tcounter) = 0;        ///< of these, passed
  STATE(Ref<vWeakPoint>, weak_point_to_attack);

  void update() override;
  bool checkWeakPointIntersection(mEnemy*) override;
  void attackWeakPoint(vWeakPoint*) override;

 protected:
  void launch(float speed);  ///< as the gun's barrel stands
  void expectHitAt(vec3 point);
  virtual bool hasGoal() const { return !isMegaShot || waitingForWeakPoint; }
  virtual void arrive();  ///< the expected moment has come
  virtual void fly();     ///< one frame
  /// What a look ahead meets on this enemy, nearest first.
  std::vector<Ref<vWeakPoint>> weakPointsAhead(const mEnemy&, float reach) const;
  virtual float weakPointReach() const { return 1000; }
};
