/*
 * Slides a shortcut button out and back, and passes its tap on to its building.
 */
#include "windows/interface/topbar/gui_topBottomButton.hpp"

#include "city/buildings/followers.hpp"
#include "windows/interface/gui_MapButton.hpp"

REGISTER(gui_topBottomButton)

void gui_topBottomButton::startTween() {
  tweenPosition->finished.add(this, &gui_topBottomButton::delTween);
  tweenPosition->playForward();
}

void gui_topBottomButton::startReverseTween() {
  tweenPosition->finished.add(this, &gui_topBottomButton::delTween);
  tweenPosition->playReverse();
}

void gui_topBottomButton::delTween() {
  // Unhooked after one run, so each slide changes the delay once.
  tweenPosition->finished.remove(this, &gui_topBottomButton::delTween);
  // A delay of 0.1 becomes 0.3, and 0.1 again after the way back.
  tweenPosition->delay = 0.4f - tweenPosition->delay;  // the first to leave is the last to come back
}

void gui_topBottomButton::onHover(bool over) { swell::hover(tween, over); }
void gui_topBottomButton::onPress(bool down) { swell::press(tween, down); }

void gui_topBottomButton::onTap() {
  if (!building) return;
  auto mansion = building->object->get<zn_Mansion>();
  // Set just for this click and put back to 0, so that later openings don't start there.
  if (mansion) mansion->starttab = 1;  // its storage
  building->onBuildingClick();
  if (mansion) mansion->starttab = 0;
}
