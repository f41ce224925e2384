/*
 * Holds an arrow against the edge of its target's box, in the overlay's units. placeToPosition
 * stores the target and the angle, and follow turns them into position, angle and reach_ anew at
 * each call. An empty target switches the object off and leaves reach_ as it was.
 */
#include "guidance/tutorial/overlay/gui_tutArrow.hpp"

#include "guidance/tutorial/overlay/gui_tutBlackCover.hpp"

REGISTER(gui_tutArrow)

void gui_tutArrow::placeToPosition(Object* target, float angle) {
  if (!gui_tutBlackCover::getCameraByLayer(target->layer)) return logError("error camera not found");
  target_transform = target;
  angle_ = angle;
  follow();
}

void gui_tutArrow::hide() {
  target_transform = nullptr;
  object->setActive(false);
}

void gui_tutArrow::follow() {
  constexpr float length = 230, width = 130;
  object->setActive(target_transform);
  if (!target_transform) return;
  Rect box = gui_tutBlackCover::placeOf(*target_transform);
  vec2 way = {std::cos(radians(angle_)), std::sin(radians(angle_))};
  // Distance from the middle to the side that the ray meets first: at angle 0 a box of 100 by 60
  // gives min(100 / 1, 60 / 0.01) / 2 = 50.
  float toEdge =
      std::min(box.w / std::max(std::abs(way.x), 0.01f), box.h / std::max(std::abs(way.y), 0.01f)) / 2;
  bool fits = gui_tutBlackCover::screen().contains(box.middle() - way * (toEdge + length));
  vec2 tip = box.middle() + way * (fits ? -toEdge : toEdge);
  vec2 tail = tip + way * (fits ? -length : length);
  auto around = [](vec2 at) { return Rect{at.x - width / 2, at.y - width / 2, width, width}; };
  reach_ = around(tip).joined(around(tip + (tail - tip) * 0.6f));
  object->setPos({tip.x, tip.y, 0});
  object->setAngle(fits ? angle_ : angle_ + 180);
}
