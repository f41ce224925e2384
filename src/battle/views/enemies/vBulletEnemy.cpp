/*
 * Turns a bullet as the gun stands and clears its trails.
 */
#include "battle/views/enemies/vBulletEnemy.hpp"

#include "battle/enemies/mBulletEnemy.hpp"

REGISTER(vBulletEnemy)

void vBulletEnemy::rotateAsGun() {
  if (!model->base_rotator) return;
  // The world direction of the rotator's own x axis, so its parents' turns count too.
  vec2 ahead = model->base_rotator->toWorld({1, 0}).xy() - model->base_rotator->pos().xy();
  object->setAngle(degrees(std::atan2(ahead.y, ahead.x)));
}

void vBulletEnemy::clearTrails() {
  if (trail_renderer) trail_renderer->clear();
  for (auto& trail : roy_trails) trail->clear();
}
