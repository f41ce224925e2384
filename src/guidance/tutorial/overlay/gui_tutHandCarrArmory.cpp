/*
 * Plays a looping demonstration of a drag, starting at the middle of a target. placeToPosition
 * sets the pictures and starts the loop, and frame keeps the object on the target and steps
 * through fading in, pressing, dragging and releasing. When the target is gone, frame hides
 * everything and returns to Idle.
 */
#include "guidance/tutorial/overlay/gui_tutHandCarrArmory.hpp"

#include "guidance/tutorial/overlay/gui_tutBlackCover.hpp"
#include "meta/briefing/rewards/gui_VictoryWindowItemBack.hpp"
#include "shell/Utilities.hpp"

REGISTER(gui_tutHandCarrArmory)

void gui_tutHandCarrArmory::placeToPosition(Object* detail) {
  if (!gui_tutBlackCover::getCameraByLayer(detail->layer)) return logError("error camera not found");
  target = detail;
  if (auto item = detail->get<gui_ItemBack>()) carried_pic->set(item->itemIcon->sprite);
  cursor_pic->setActive(Utilities::isPC());
  hand_pic->setActive(!Utilities::isPC());
  object->setActive(true);
  beginAgain();
}

void gui_tutHandCarrArmory::HideAndClear() {
  log("HIDING HAND");
  state = Idle;
  target = nullptr;
  object->setActive(false);
}

Rect gui_tutHandCarrArmory::reach() const {
  constexpr float width = 110;
  auto around = [](vec2 at) { return Rect{at.x - width / 2, at.y - width / 2, width, width}; };
  vec2 start = object->pos().xy();
  // The move's end counts from the object's own place: a move of 300 to the right gives a box of
  // 410 by 110.
  return around(start).joined(around(start + handpos->to.xy()));
}

void gui_tutHandCarrArmory::beginAgain() {
  // All four are stopped and rewound first, because the last round leaves them at their ends or
  // still running.
  for (Tween* tween : std::initializer_list<Tween*>{handalpha, handpos, handscale, iconscale}) {
    tween->setEnabled(false);
    tween->setProgress(0);
  }
  state = FadingIn;
  handalpha->playForward();
}

/// Each phase ends with its tween.
void gui_tutHandCarrArmory::frame() {
  if (!target) return HideAndClear();
  vec2 at = gui_tutBlackCover::placeOf(*target).middle();
  object->setPos({at.x, at.y, 0});
  // A tween that is no longer enabled has finished, so each step must start the tween that the
  // next one waits for.
  if (state == FadingIn && !handalpha->enabled()) {
    state = Pressing;
    handscale->playForward();
  } else if (state == Pressing && !handscale->enabled()) {
    state = Dragging;
    handpos->playForward();
  } else if (state == Dragging && !handpos->enabled()) {
    // Three tweens start together, but only handscale is waited for; beginAgain cuts the other two
    // short if they are longer.
    state = Releasing;
    handscale->playReverse();
    iconscale->playForward();
    handalpha->playReverse();
  } else if (state == Releasing && !handscale->enabled()) {
    beginAgain();
  }
}
