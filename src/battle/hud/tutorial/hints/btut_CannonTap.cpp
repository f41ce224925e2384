/*
 * Sets the tapping hand on a target; without a camera for it, the previous spot stays.
 */
#include "battle/hud/tutorial/hints/btut_CannonTap.hpp"

REGISTER(btut_CannonTap)

void btut_CannonTap::startMoving(vec3 point, Object* target) {
  btut_Spot next(point, target);
  if (!next.hasCamera()) return logError("Btut_CannonTap: error camera not found");
  spot = next;
  show();
  frame();
}
