/*
 * Runs the pieces of the tutorial's overlay as one. begin switches the cover on, clear empties all
 * pieces, and end also switches the cover off, which stops the work in lateFrame.
 */
#include "guidance/tutorial/overlay/gui_tutPanel.hpp"

#include "engine/platform/input.hpp"
#include "engine/ui/widgets.hpp"

REGISTER(gui_tutPanel)

void gui_tutPanel::begin() {
  clear();
  cover->object->setActive(true);
}

void gui_tutPanel::clear() {
  cover->hide();
  arrow->hide();
  chartext->hide();
  hand_details->HideAndClear();
}

void gui_tutPanel::end() {
  clear();
  cover->object->setActive(false);
}

bool gui_tutPanel::invitesATap() const {
  auto button = arrow->target_transform ? arrow->target_transform->get<Button>() : nullptr;
  return isPointing() && (!button || button->enabled());
}

bool gui_tutPanel::isTargetTapped() const {
  if (!Input::up() || Widgets::swiping() || !arrow->target_transform) return false;
  // The pointer goes through the panel's own camera, so that it is in the same units as placeOf's
  // box.
  vec2 at = gui_tutBlackCover::getCameraByLayer(object->layer)->toWorld(Input::pointer()).xy();
  return gui_tutBlackCover::placeOf(*arrow->target_transform).contains(at);
}

void gui_tutPanel::lateFrame() {
  if (!cover->object->active()) return;
  // The order matters: the cover may scroll the target's list, the arrow then takes its place and
  // its reach, and the text comes last because it has to keep clear of both.
  cover->follow();
  arrow->follow();
  Rect shown = hand_details->target ? hand_details->reach() : cover->hole();
  if (auto& target = arrow->target_transform)
    shown = gui_tutBlackCover::placeOf(*target).joined(arrow->reach());
  chartext->follow(shown);
}
