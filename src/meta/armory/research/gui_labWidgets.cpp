/*
 * Tints, places and fills the small parts that a research window is built from. Prices and changed
 * values both go through show, which sets text, tint, outline and ground together, so showGold and
 * showChange only choose a colour. The pulse hangs on the tween's finished event: showTween
 * subscribes tweenBack, and tweenBack unsubscribes itself before it plays the way back.
 */
#include "meta/armory/research/gui_labWidgets.hpp"

#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"
#include "windows/money/Price.hpp"

REGISTER(gui_labStripe)
REGISTER(TreeMark)
REGISTER(gui_labTechSeparator)
REGISTER(gui_techsVerticalLine)
REGISTER(gui_labValueTextPlank)

void gui_labStripe::setColor(color tint, std::string_view caller) {
  sprite->tint = tint;
  if (isDEBUG) log("Coloring Stripe caller " + std::string(caller) + " color " + Utilities::RGBToHex(tint));
}

void colorRopesOf(const Component& owner, const Ropes& ropes, color tint) {
  for (auto& rope : ropes) rope->setColor(tint, owner.object->name);
}

void hideRopes(const Ropes& ropes) {
  for (auto& rope : ropes) rope->object->setActive(false);
}

void TreeMark::setXPosition(float x) {
  vec3 place = object->localPos();
  object->setLocalPos({x, place.y, place.z});
}

// --- numbers ------------------------------------------------------------------------------------------

void gui_labValueTextPlank::show(std::string text, color tint) {
  // The tint doubles as the switch: with exactly COLOR_RED_PRICE the ground comes on and the
  // outline goes off, with another tint the reverse.
  bool red = tint == Constants::COLOR_RED_PRICE;
  label->setText(std::move(text));
  label->tint = tint;
  label->outline = !red;
  lack->setActive(red);
}

void gui_labValueTextPlank::showGold(int price) {
  show(toText(price),
       Price::gold(price).isMet() ? Constants::COLOR_YELLOW_PRICE : Constants::COLOR_RED_PRICE);
}

void gui_labValueTextPlank::showChange(std::string text, float better) {
  show(std::move(text), better > 0   ? Constants::COLOR_GREEN_VALUE
                        : better < 0 ? Constants::COLOR_RED_PRICE
                                     : Constants::COLOR_YELLOW_INFO_VALUE);
}

void gui_labValueTextPlank::showTween() {
  tween->finished.add(this, &gui_labValueTextPlank::tweenBack);
  tween->playForward();
}

void gui_labValueTextPlank::tweenBack() {
  // Taken off before the reverse run, so that the end of that run can't start another one.
  tween->finished.remove(this, &gui_labValueTextPlank::tweenBack);
  tween->playReverse();
}

std::string generalNumber(float number) {
  char text[32];
  // to_chars writes no closing zero, so the string must end at the returned pointer. Seven digits
  // with sign, point and exponent, as in -1.234567e-38, take 13 characters and fit the buffer.
  return {text, std::to_chars(text, text + sizeof(text), number, std::chars_format::general, 7).ptr};
}
