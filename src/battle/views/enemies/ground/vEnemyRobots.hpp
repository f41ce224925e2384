#pragma once
// Robots.
#include "battle/views/enemies/vEnemyPlanksBursting.hpp"

/// May hang on a cable: then its shadow waits on the ground, and it dies in the air.
class vEnemyPlanksRobotBagger : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksRobotBagger, vEnemyPlanks)
  void initialize(mEnemy*) override;
  void update() override;
  void playAnimation(const std::string& state) override;
  bool isAnimInAlpha() const override;

  void setShadowGlobalPositionY(float ground);
  void revertShadow();  ///< back under its feet
  void explodeArmorInAir() { explodeArmor(); }
  void killInAir();

 protected:
  std::vector<std::string> neededStates() const override;

 private:
  vec3 basic_shadow_pos;
  bool killed_in_air_ = false;
};

/// On long legs, with a case of rockets.
class vEnemyPlanksRobotLegger : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksRobotLegger, vEnemyPlanks)
  FIELD(std::vector<Ref<Object>>, rocket_positions);  ///< six, in the order of a barrage

 protected:
  std::vector<std::string> neededStates() const override;
};

/// The sleepwalker: nothing is left of him.
class vEnemyPlanksRobotMortair : public vEnemyPlanksBursting {
 public:
  CLASS(vEnemyPlanksRobotMortair, vEnemyPlanksBursting)
  FIELD(Ref<Object>, rocket_position);  ///< and its direction

  void created() override;

 protected:
  void burst() override { showExplosion("explodeGround", object->pos()); }
};

/// Throws dark etherium.
class vEnemyRobo2Shoker : public vEnemyPlanks {
 public:
  CLASS(vEnemyRobo2Shoker, vEnemyPlanks)
  FIELD(Ref<Object>, bullet_creation_point);
  FIELD(Ref<Object>, bullet_rotator);

  void created() override;
};
