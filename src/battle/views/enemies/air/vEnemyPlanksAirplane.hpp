#pragma once
// The bomber plane. Its machine runs freely; the model steers by its angles.
#include "battle/views/enemies/vEnemyPlanksBursting.hpp"

class vEnemyPlanksAirplane : public vFlyingEnemyPlanksBalloons {
 public:
  CLASS(vEnemyPlanksAirplane, vFlyingEnemyPlanksBalloons)
  FIELD(Ref<Particles>, ps_smoke);  ///< while it spins down
  FIELD(Ref<Object>, rolling);      ///< the picture that rolls

  void initialize(mEnemy*) override;
  void update() override;
  void flipHorizontal() override;

  void rotateOnAngle(float degrees) { object->setAngle(getCurrentRotation() + degrees); }
  void roll(float degrees) { rolling->setTilt(degrees, 0); }
  /// The heading towards a point, as `getCurrentRotation` gives it: 0 is straight ahead on either side.
  float getTargetAngleForRotation(vec2 target) const;

 protected:
  void burst() override;
};
