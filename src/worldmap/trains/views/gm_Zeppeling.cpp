/*
 * Grows, flies and shrinks in turn: startMovingGlobal sets the course, and vUpdate then picks
 * changeSize or fly by `moving` until `onDelete` ends it.
 */
#include "worldmap/trains/views/gm_Zeppeling.hpp"

#include "worldmap/roads/gm_roadPart.hpp"

REGISTER(gm_Zeppeling)

void gm_Zeppeling::jumpToPositionGlobal(vec3 place) {
  object->setLocalPos({object->parent()->toLocal(place).xy(), object->localPos().z});
}

void gm_Zeppeling::startMovingGlobal(vec3 start, vec3 end) {
  jumpToPositionGlobal(start);
  // Read back after the jump, so that both ends are in the parent's coordinates.
  from = object->localPos().xy();
  to = object->parent()->toLocal(end).xy();
  velocity = directionBetween(from, to);
  object->setScale({0, 0});
  scale_direction = 1;
  moving = onDelete = false;
  setDirections();
}

void gm_Zeppeling::setDirections() {
  bool up = velocity.y > 0;
  top_go->setActive(up);
  bottom_go->setActive(!up);
  (up ? top_go : bottom_go)->setScale({velocity.x >= 0 ? -1.f : 1.f, 1});
}

void gm_Zeppeling::vUpdate() {
  if (!onDelete) moving ? fly() : changeSize();
}

void gm_Zeppeling::changeSize() {
  float size = std::clamp(object->scale().x + float(scale_direction) * 2 * world().dt, 0.f, 1.f);
  object->setScale({size, size});
  // The clamp yields exactly 1 or 0, so comparing for equality works. At 2 a second, growing takes
  // half a second.
  moving = scale_direction > 0 && size == 1;
  onDelete = scale_direction < 0 && size == 0;
}

void gm_Zeppeling::fly() {
  vec3 at = object->localPos();
  float step = speedMult * world().dt;
  // With 3 units left and a step of 5 it lands on `to` instead of overshooting.
  moving = (to - at.xy()).length() > step;
  object->setLocalPos({moving ? at.xy() + velocity * step : to, at.z});
  if (!moving) scale_direction = -1;
}
