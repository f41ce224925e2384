/*
 * Aims by turning the target point around the gun by the lift and then tracking that raised point.
 */
#include "battle/weapons/guns/mLobGun.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(mLobGun)

static constexpr float fullLift = 30;

float mLobGun::lift(float angle) {
  if (angle <= 20) return fullLift;
  // At 25 degrees this gives 30 - 15 * 1.5 = 7.5, and at 30 it reaches 0, where the last branch
  // takes over; 40 degrees then yield -2.
  if (angle <= 30) return fullLift - std::trunc(angle - 10) * 1.5f;
  return (angle - 30) * -0.2f;
}

bool mLobGun::isGameFor(const mEnemy& enemy) const {
  return !enemy.description->isAir && enemy.description->name != "Capsule";
}

void mLobGun::rotateToEnemy() {
  vec3 target = aimPoint();
  float up = lift(view->getAngToPoint(target.x, target.y));
  vec3 lifted = Utilities::RotateAroundPoint(target, view->object->pos(), up * float(side));
  view->rotateToPoint(lifted.x, lifted.y, vCannon::trackingSpeed);
  // A target out of reach is given up.
  if (!view->isInReach(view->targetAngle, fullLift)) setLockedEnemyToNull();
}
