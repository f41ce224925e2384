/*
 * Fades a curtain over the city, holds it for `waiting_time` seconds and fades it away again.
 * `onEndTween` serves both ends of the fade and tells them apart by the curtain's alpha, while
 * `frame` counts down the wait and starts the uncovering.
 */
#include "windows/common/gui_windCurtain.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"

REGISTER(gui_windCurtain)

void gui_windCurtain::show() {
  tween->playForward();
  state = Covering;
}

void gui_windCurtain::showNow() {
  tween->setProgress(1);
  onEndTween();
}

void gui_windCurtain::onEndTween() {
  if (tween->object->alpha() >= 1) {
    state = Covered;
    if (industrialUpdate) zn_GameControl::self->industrial_plant->destroyDecor();
  } else {
    object->setPos({0, 16000, 0});
    if (firstUpdate) zn_Level::self->onLevelStartingCurtainDown();
  }
}

void gui_windCurtain::frame() {
  if (state != Covered) return;
  if (waiting_time > 0) {
    waiting_time -= world().dt;
  } else {
    state = Uncovering;
    hide();
  }
}
