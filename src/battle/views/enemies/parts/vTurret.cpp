/*
 * Times the light of a shot, picks a flash picture at random, and lets a knocked-off bug fall
 * until its parts have faded.
 */
#include "battle/views/enemies/parts/vTurret.hpp"

#include "battle/views/enemies/parts/vDeathParts.hpp"
#include "shell/Utilities.hpp"

REGISTER(vTurretReflection)
REGISTER(vTurretSpark)
REGISTER(vTurretSwarmBug)

void vTurretReflection::show() {
  counter = 0;
  object->setActive(true);
}

bool vTurretReflection::updateReflection() {
  static constexpr float shownFor = 0.05f;
  counter += world().dt;
  return counter >= shownFor;
}

void vTurretSpark::show() {
  sprite->set("f" + std::to_string(Utilities::randomInt(1, 3)));
  object->setActive(true);
}

void vTurretSwarmBug::Demolish() {
  // Detached from the gun, so it no longer moves with it while falling.
  object->setParent(nullptr, true);
  alpha_parts->setToAlpha(0.3f);
  if (explode) explode->setActive(true);
  destroying = true;
}

void vTurretSwarmBug::frame() {
  if (!destroying) return;
  object->setPos(object->pos() - vec3{0, speed * world().dt});
  // faded is set by vDeathParts at the end of the 0.3 second fade.
  if (alpha_parts->faded) world().destroy(object);
}
