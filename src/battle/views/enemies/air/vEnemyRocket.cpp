/*
 * Steers the rocket's nose towards a point and, on "Death", the one state it acts on, puts an
 * explosion in place of body, flame and smoke.
 */
#include "battle/views/enemies/air/vEnemyRocket.hpp"

#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"

REGISTER(vEnemyRocket)

void vEnemyRocket::created() {
  vEnemySpriteAnim::created();
  need(ps_smoke, "'ps_smoke'");
}

void vEnemyRocket::playAnimation(const std::string& state) {
  if (state != "Death") return;
  onDeath();
  model->level->prefabs->showExplosion("explodeAir", object->pos() - vec3{0, 0, 1});
  anim_sprite->tint.a = 0;
  ps_smoke->stop();
  for (auto& glow : glows) glow->setActive(false);
}

// Angles count from level flight, as the picture is mirrored for the right side.
float vEnemyRocket::getAngToPoint(float toX, float toY) const {
  float side = model->side == "left" ? 1.f : -1.f;
  vec3 here = object->pos();
  // A point 100 ahead and 100 up gives 45 on the left side and -45 on the right, where the picture
  // is mirrored.
  return degrees(std::atan2(toY - here.y, (toX - here.x) * side)) * side;
}

void vEnemyRocket::rotateToPoint(float toX, float toY, float maxRotationSpeed) {
  targetAngle = getAngToPoint(toX, toY);
  float missing = targetAngle - getCurrentRotation();
  // Judged before this frame's turn, so the flag can lag one call behind.
  fire_angle_verification = std::abs(missing) <= mEnemyRocket::max_ang_verificated;
  float most = maxRotationSpeed * world().dt * 60;
  rotateOnAngle(std::clamp(missing, -most, most));
}
