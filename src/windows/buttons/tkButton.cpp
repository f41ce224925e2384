/*
 * Turns pointer events into a pressed and a released look, which the derived buttons draw by
 * overriding `press`.
 */
#include "windows/buttons/tkButton.hpp"

REGISTER(tkButton)
REGISTER(tkFontButton)
REGISTER(tkGlowButton)
REGISTER(tkOverButton)

void tkButton::start() {
  MouseInteractiveColls::start();
  onMouseDown.add(this, &tkButton::down);
  // Leaving counts as a release, so that a button doesn't stay lit when the pointer slides off it.
  onMouseOut.add(this, &tkButton::up);
  onMouseUp.add(this, &tkButton::up);
}

void tkFontButton::press(bool down) { text->tint = down ? color{1, 1, 0, 1} : color{}; }

void tkGlowButton::start() {
  tkButton::start();
  glowback->setActive(false);
}

void tkOverButton::start() {
  tkButton::start();
  // A base picture that is already set keeps both names as they are.
  if (!base_sprite.empty()) return;
  base_sprite = object->name;
  over_sprite = object->name + "Over";
}
