#pragma once
// The flak robot: a gun that follows shells, and the circle that it guards.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vMinorPlank;

/// The circle, pulsing as long as the robot lives.
class vZenitkaRadius : public Component {
 public:
  CLASS(vZenitkaRadius, Component)
  FIELD(Ref<Sprite>, left_radius);
  FIELD(Ref<Sprite>, right_radius);
  STATE(bool, isStarted) = false;
  STATE(bool, isHidden) = false;

  void created() override;
  void startFadingAnimation() { isStarted = true; }
  void hide();
  void update();  ///< by the robot's view

 private:
  void show(float alpha);
  float direction_ = 1;
};

class vEnemyRoboZenitka : public vEnemyPlanks {
 public:
  CLASS(vEnemyRoboZenitka, vEnemyPlanks)
  FIELD(Ref<vMinorPlank>, zenitka);  ///< the gun: "Idle", "Fire"
  FIELD(Ref<Object>, rotator);       ///< its pivot; 0 is up
  FIELD(float, minimum_angle) = -15;
  FIELD(float, maximum_angle) = 50;
  FIELD(Ref<vZenitkaRadius>, zenitka_radius);
  STATE(float, targetAngle) = 0;
  STATE(bool, fire_angle_verification) = false;  ///< it points at its aim

  void initialize(mEnemy*) override;
  void update() override;
  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string& state) const override;
  bool hasReachedTime(const std::string& state, float seconds) const override;

  float getAngToPoint(vec2 point) const;  ///< as the robot sees it
  void rotateToPoint(vec2 point, float maxRotationSpeed);
  void rotateToZero();
  bool isTargetInAngleReach(float angle) const { return minimum_angle <= angle && angle <= maximum_angle; }

 protected:
  std::vector<std::string> neededStates() const override { return {"Idle", "Walk", "PreDeath", "Destroy"}; }
  void onState(const std::string& state) override;
};
