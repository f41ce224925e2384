#pragma once
// A guided rocket of the enemies. Guns may shoot it down.
#include "battle/enemies/mEnemy.hpp"

class vEnemyRocket;

/// Flies on as it was launched, turns towards the tower, weaves, and at last flies straight at its aim.
class mEnemyRocket : public mEnemy {
 public:
  CLASS(mEnemyRocket, mEnemy)
  static constexpr float max_ang = 30, min_ang = -30;              ///< of its weaving, degrees
  static constexpr float max_ang_start = 80, min_ang_start = -80;  ///< of a random launch
  static constexpr float max_ang_verificated = 3;                  ///< this close counts as aimed
  enum Status : int { Launched = 1, Turning, Weaving, Homing };

  STATE(Status, rocket_status) = Launched;
  STATE(int, intside) = 1;  ///< 1 flies right, -1 left
  STATE(vec3, target_position);
  STATE(float, speed_scalar) = 0;
  STATE(float, total_path_length) = 0;  ///< along the ground, as are the next three
  STATE(float, first_part_distance) = 0;
  STATE(float, second_part_distance) = 0;
  STATE(float, total_distance) = 0;
  STATE(float, angular_velocity) = 0.3f;  ///< degrees a 60th of a second
  STATE(float, cur_max_ang) = 0;
  STATE(float, cur_min_ang) = 0;
  STATE(float, death_counter) = 2;  ///< seconds it stays after its explosion

  /// Everybody launches rockets in this way. `startAngle` counts from level flight, upwards for a positive
  /// one on the left side and for a negative one on the right.
  static Ref<mEnemyRocket> launch(const mEnemy& from, vec3 place, float startAngle);
  static Ref<mEnemyRocket> launch(const mEnemy& from, const Object& tube);  ///< along the tube's own x axis

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  void setStartRotation(float degrees);
  void update() override;
  void startBurning() override {}
  void startShock() override {}

 protected:
  void stopMoving() override;

 private:
  void fly();
  void updateRotations();
  void head();  ///< where its nose points
};
