/*
 * Walks its object straight to a point: goTo() fixes target, direction and step, and frame() moves
 * it on while the direction isn't zero.
 */
#include "worldmap/scenery/gm_Carrier.hpp"

#include "worldmap/approach.hpp"

REGISTER(gm_Carrier)

void gm_Carrier::initialize() {
  speed = {};
  speed_mult = 0;
  object->setPos({0, 100000, 0});
}

void gm_Carrier::setInGlobalCoordinates(vec3 place) {
  speed = {};  // a walk that was under way would go on from here in its old direction
  object->setLocalPos({object->parent()->toLocal(place).xy(), object->localPos().z});
  object->setScale({1, 1});
}

void gm_Carrier::goTo(vec3 place, bool slow) {
  finishpos = object->parent()->toLocal(place).xy();
  vec2 way = finishpos - object->localPos().xy();
  // A way of (30, 40) becomes (0.6, 0.8). A target at the present place gives zero, which avoids
  // dividing by a zero length and leaves frame() idle.
  speed = way == vec2{} ? way : way * (1 / way.length());
  object->setScale({speed.x < 0 ? -1.f : 1.f, 1});
  speed_mult = slow ? speed_mult_slow : speed_mult_fast;
}

void gm_Carrier::frame() {
  if (speed == vec2{}) return;
  vec3 at = object->localPos();
  object->setLocalPos({stopAt(finishpos, at.xy() + speed * speed_mult, speed), at.z});
}
