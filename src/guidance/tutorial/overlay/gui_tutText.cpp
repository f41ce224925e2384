/*
 * Shows a speaker's portrait and line, in two ways. gui_tutText stores its target and shift, and
 * follow looks for a free place again at every call. gui_tutPopUp is placed once, in the view of
 * the target's own camera, and turns a pointer towards the target. Both open through say, which
 * sets portrait and text and plays the growing tween from its start.
 */
#include "guidance/tutorial/overlay/gui_tutText.hpp"

#include "guidance/tutorial/overlay/gui_tutBlackCover.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_tutText)
REGISTER(gui_tutPopUp)

/// The nearest middle at which a box of this size lies wholly inside.
static vec2 keptInside(const Rect& room, vec2 middle, vec2 size) {
  auto along = [](float at, float from, float length, float half) {
    // In a room from 0 to 100 a box 40 long wished at 95 ends up at 80. If the box is longer than
    // the room, the outer max wins and the box starts at the room's lower end.
    return std::max(from + half, std::min(at, from + length - half));
  };
  return {along(middle.x, room.x, room.w, size.x / 2), along(middle.y, room.y, room.h, size.y / 2)};
}

template <class V>
static std::string printed(const V& at) {
  return kindOf<V>().print(&at);
}

static void logPlace(const Object& target, vec2 shift) {
  log("Original position of sprite " + printed(target.pos()) + " (" + target.name + ") + shift " +
      printed(target.pos() + vec3{shift.x, shift.y}));
}

void gui_tutText::setCharacterImage(const std::string& character) {
  portrait->object->setActive(!character.empty());
  if (!character.empty()) portrait->set(character + "_large");
}

void gui_tutText::say(const std::string& character, const std::string& textid) {
  object->setActive(true);
  setCharacterImage(character);
  text->initialize(textid);
  scaletween->setProgress(0);
  scaletween->playForward();
}

void gui_tutText::placeToPosition(Object* target, const std::string& character, const std::string& textid,
                                  vec3 shift) {
  auto camera = gui_tutBlackCover::getCameraByLayer(target->layer);
  if (!camera) return logError("error camera not found");
  logPlace(*target, shift.xy());
  log("Position in screen coords " + printed(camera->toScreen(target->pos())));
  target_ = target;
  shift_ = shift.xy();
  say(character, textid);
}

void gui_tutText::hide() {
  target_ = nullptr;
  object->setActive(false);
}

void gui_tutText::follow(const Rect& keepFree) {
  if (!target_) return hide();
  vec2 wished = gui_tutBlackCover::placeOf(*target_).middle() + shift_;
  auto covered = [&](vec2 at) {
    // The measure is the area that the text would share with keepFree when it stands at this
    // place.
    Rect shared = keepFree.within({at.x - extent.x / 2, at.y - extent.y / 2, extent.x, extent.y});
    return shared.w * shared.h;
  };
  vec2 away = extent * 0.5f + vec2{10, 10};
  // In order of preference: the wished place, then above, below, left and right of keepFree, with
  // a gap of 10.
  std::array places = {wished, vec2{wished.x, keepFree.y + keepFree.h + away.y},
                       vec2{wished.x, keepFree.y - away.y}, vec2{keepFree.x - away.x, wished.y},
                       vec2{keepFree.x + keepFree.w + away.x, wished.y}};
  // This has to come before the comparison, since a place pushed back onto the screen may cover
  // keepFree again.
  for (vec2& place : places) place = keptInside(gui_tutBlackCover::screen(), place, extent);
  // Among equals the first one wins, so the wished place is kept whenever nothing covers less.
  vec2 best = std::ranges::min(places, {}, covered);
  object->setPos({best.x, best.y, 0});
}

void gui_tutPopUp::placeToPosition(Object* target, const std::string& character, const std::string& textid,
                                   vec2 shift) {
  logPlace(*target, shift);
  auto camera = gui_tutBlackCover::getCameraByLayer(target->layer);
  if (!camera) return logError("error camera not found");
  // The tween's final scale is used, because the popup is still growing when it is placed.
  float scale = scaletween->to.x;
  vec2 at = keptInside(camera->view(), target->pos().xy() + shift, extent * scale);
  object->setPos({at.x, at.y, -1});

  // From here on in the popup's own units: at scale 0.5 a distance of 100 becomes 200.
  vec2 toTarget = (target->pos().xy() - at) * (1 / scale);
  // The pointer's middle stays 20 and 35 inside the border: with an extent of 400 by 200 it is
  // held within ±180 and ±65.
  vec2 edge = keptInside({-extent.x / 2, -extent.y / 2, extent.x, extent.y}, toTarget, {40, 70});
  pointer->setLocalPos({edge.x, edge.y, 0});
  pointer->setAngle(std::atan2(toTarget.y - edge.y, toTarget.x - edge.x) / radians(1));
  say(character, textid);
}

void gui_tutPopUp::hide() {
  // Added only now, because the same tween also finishes after opening, and that must not destroy
  // the popup.
  scaletween->finished.add(this, &gui_tutPopUp::onScaleTweenHide);
  scaletween->playReverse();
}
