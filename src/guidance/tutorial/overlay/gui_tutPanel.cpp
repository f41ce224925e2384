#include "guidance/tutorial/overlay/gui_tutPanel.hpp"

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

void gui_tutPanel::lateFrame() {
  if (!cover->object->active()) return;
  cover->follow();
  arrow->follow();
  chartext->follow(arrow->object->active() ? cover->hole().joined(arrow->reach()) : cover->hole());
}
