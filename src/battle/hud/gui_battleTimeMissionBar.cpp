/*
 * Shows the time left in a mission and lights a notification sprite for a number of seconds,
 * counted down in frame.
 */
#include "battle/hud/gui_battleTimeMissionBar.hpp"

#include "shell/Utilities.hpp"

REGISTER(gui_battleTimeMissionBar)

void gui_battleTimeMissionBar::show() {
  tweenposition->playForward();
  pulse(5);
}

void gui_battleTimeMissionBar::pulse(float seconds) {
  notification_counter = seconds;
  notification_sprite->setActive(true);
}

void gui_battleTimeMissionBar::updateTimeParameter(double secondsLeft) {
  time_bar->setText(secondsLeft <= 0 ? "0:00" : Utilities::formatTimestamp(secondsLeft, true, false));
  // Each update in the last ten seconds starts the ten seconds of light afresh.
  if (secondsLeft <= 10) pulse(10);
}

void gui_battleTimeMissionBar::frame() {
  if (notification_counter > 0 && (notification_counter -= world().dt) <= 0)
    notification_sprite->setActive(false);
}
