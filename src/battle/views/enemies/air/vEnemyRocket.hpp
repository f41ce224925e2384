#pragma once
// A rocket that the enemies fire: body, flame and smoke.
#include "battle/views/enemies/vEnemySpriteAnim.hpp"

class vEnemyRocket : public vEnemySpriteAnim {
 public:
  CLASS(vEnemyRocket, vEnemySpriteAnim)
  FIELD(Ref<Particles>, ps_smoke);
  FIELD(std::vector<Ref<Object>>, glows);
  STATE(float, targetAngle) = 0;
  STATE(bool, fire_angle_verification) = false;  ///< its nose points at the aim

  void created() override;
  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string&) const override { return EnemyClip::Finished; }
  float getYForSorting() const override { return -1536000; }  // nearest of all

  /// By at most so many degrees a 60th of a second.
  void rotateToPoint(float toX, float toY, float maxRotationSpeed);
  void rotateOnAngle(float degrees) { object->setAngle(getCurrentRotation() + degrees); }

 protected:
  std::vector<std::string> neededStates() const override { return {}; }

 private:
  float getAngToPoint(float toX, float toY) const;
};
