#pragma once
// A robot that walks in, is carried in, or comes down a cable from the great digger.
#include "battle/enemies/mEnemy.hpp"

class mEnemyRobotBagger : public mEnemy {
 public:
  CLASS(mEnemyRobotBagger, mEnemy)
  enum Way : int { None, OnCable, Falling, Landed, Walking };
  static constexpr float hangs = 321;  ///< below the cable

  STATE(Way, moving_status) = None;
  STATE(vec2, target_pos);      ///< in the digger's coordinates while on the cable
  STATE(float, falling_y) = 0;  ///< where its fall ends

  // The cable: parts of the digger's object. Set before `createFromDescriptionFromBoss`.
  STATE(Ref<Object>, teleshka_root);  ///< the digger
  STATE(Ref<Object>, from_transform);
  STATE(Ref<Object>, to_transform);
  STATE(std::vector<Ref<Object>>, teleshka_meds);  ///< points between the two
  STATE(int, meds_position) = 0;

  void createFromDescriptionFromBoss(Ptr<descr_Enemy>, const std::string& fromSide);
  void update() override;
  bool stopsForWeakPoint() const override { return !isInAir(); }
  bool isInAir() const { return moving_status == OnCable || moving_status == Falling; }

 protected:
  void startMoving() override;
  void setToIdle(Idle) override;
  void updatePerm2Slow() override;
  void explodeArmor() override;
  float shockTime() const override { return 3; }

 private:
  void stepWay();
  void headForCablePoint(vec2 from);
  void arrive();
  void walk();
};
