/*
 * Passes a button's pointer events to two jobs: growing it through `swell`, and raising flags on
 * `zn_GameControl` that mark the press and the click as the interface's. `created` connects the
 * handlers; hiding and showing either run one tween forward and back or switch the object.
 */
#include "windows/interface/gui_MapButton.hpp"

#include "city/zn_GameControl.hpp"
#include "shell/Utilities.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_MapButton)

void swell::hover(Tween* scale, bool over) {
  if (scale && Utilities::isPC()) over ? scale->playForward() : scale->playReverse();
}

// With a mouse the press shrinks the button, and the release grows it again only if the pointer is
// still over it.
void swell::press(Tween* scale, bool down) {
  if (!scale) return;
  // A mouse that lets go beside the button has left it already.
  bool grows = Utilities::isMobile() ? down : !down && Widgets::under() == scale->object;
  grows ? scale->playForward() : scale->playReverse();
}

void gui_MapButton::created() {
  if (!uibutton) return;
  uibutton->over.add(this, &gui_MapButton::onHover);
  uibutton->out.add(this, &gui_MapButton::onHoverOut);
  uibutton->press.add(this, &gui_MapButton::onPress);
  uibutton->release.add(this, &gui_MapButton::onRelease);
  uibutton->click.add(this, &gui_MapButton::Click);
}

void gui_MapButton::initialize(zn_Level*) {
  if (std::exchange(initialized, true) || !uibutton) return;
  // The copies keep both names intact while `setButtonLook` works on the button that holds them.
  setButtonLook(*uibutton, std::string(uibutton->normal), std::string(uibutton->pressed));
}

void gui_MapButton::hide() { tweenerHiding ? hidingTween->playForward() : hideImmediately(); }
void gui_MapButton::show() { tweenerHiding ? hidingTween->playReverse() : showImmediately(); }

void gui_MapButton::hideImmediately() {
  onHoverOut();  // a hidden button doesn't hear that the mouse has left
  object->setActive(false);
}

void gui_MapButton::onHover() {
  if (tap_scaling) swell::hover(scale_tween, true);
}

void gui_MapButton::onHoverOut() {
  if (tap_scaling) swell::hover(scale_tween, false);
}

void gui_MapButton::onPress() {
  if (TUTORIAL_BLOCKED || zn_GameControl::self->TUTORIAL_CLICKED) return;
  zn_GameControl::self->GUIDown = true;
  if (tap_scaling) swell::press(scale_tween, true);
}

// No tutorial check here, so a button that grew before it was blocked still shrinks back.
void gui_MapButton::onRelease() {
  if (tap_scaling) swell::press(scale_tween, false);
}

void gui_MapButton::Click() {
  if (!TUTORIAL_BLOCKED && !zn_GameControl::self->TUTORIAL_CLICKED) zn_GameControl::self->GUIClicked = true;
}
