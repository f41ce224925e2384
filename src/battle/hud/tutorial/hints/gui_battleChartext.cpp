/*
 * Shows a speaker and a text beside an element, and follows that element each frame. Hiding plays
 * the opening tween backwards and switches the object off only when that has finished.
 */
#include "battle/hud/tutorial/hints/gui_battleChartext.hpp"

#include "gamedata/GameEnter.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleChartext)

void gui_battleChartext::placeToPosition(Object* element, std::string_view speaker, const std::string& textid,
                                         vec3 shift, std::vector<std::string> values) {
  btut_Spot next(element->pos() + shift, element);
  if (!next.hasCamera()) return logError("error camera not found");
  spot = next;
  show();
  frame();
  char_picture->set(speaker == "nataly" ? "natali" : speaker == "victor" ? "victor" : "abigal");
  if (GameEnter::self) chartext->say(textid, std::move(values));
}

void gui_battleChartext::show() {
  object->setActive(true);
  // Without this, a bubble shown again while it was closing would be switched off at the end of
  // its opening tween.
  showtween->finished.remove(this, &gui_battleChartext::onTweenHide);
  showtween->playForward();
}

void gui_battleChartext::hide() {
  if (!object->active()) return;
  showtween->finished.add(this, &gui_battleChartext::onTweenHide);
  showtween->playReverse();
}

void gui_battleChartext::onTweenHide() {
  showtween->finished.remove(this, &gui_battleChartext::onTweenHide);
  object->setActive(false);
  object->setPos({0, -4000, object->pos().z});
}

void gui_battleChartext::frame() {
  // The extent lies around the tween's object, not around this one, so that offset is added before
  // the clamping and taken off again afterwards.
  vec2 middle = showtween->object->localPos().xy();
  object->setPos(btut_Spot::keptInView(spot.seen() + middle, extent) - middle);
}
