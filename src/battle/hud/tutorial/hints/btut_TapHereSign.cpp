/*
 * Ties a sign to a spot and places it anew each frame, so it can change sides while it is shown.
 */
#include "battle/hud/tutorial/hints/btut_TapHereSign.hpp"

#include "shell/text/loc_Text.hpp"

REGISTER(btut_TapHereSign)

void btut_TapHereSign::startMoving(vec3 point, const std::string& textid, Object* target,
                                   std::function<void()> deed) {
  btut_Spot next(point, target);
  if (!next.hasCamera()) return logError("Btut_TapHereSign: error camera not found");
  spot = next;
  tapped = std::move(deed);
  show();
  board->setEnabled(bool(tapped));
  message->initialize(textid);
  tweenalpha->setProgress(0);
  tweenalpha->playForward();
  frame();
}

void btut_TapHereSign::onClick() {
  if (auto deed = tapped) deed();  // a copy: the deed may set the sign up anew
}

void btut_TapHereSign::frame() {
  vec2 at = spot.seen(), above = at + vec2{0, distance};
  // The board counts as fitting if keeping it in view lowers it by less than 1 unit, which leaves
  // slack for rounding. Otherwise it goes below and the tail is flipped.
  bool fitsAbove = btut_Spot::keptInView(above, extent).y > above.y - 1;
  setPosition(at);
  tail->setScale({1, fitsAbove ? 1.f : -1.f});
  board->object->setPos(btut_Spot::keptInView(fitsAbove ? above : at - vec2{0, distance}, extent));
}
