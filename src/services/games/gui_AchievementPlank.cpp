/*
 * Runs one showing of the plank as a small cycle driven by a tween. loadAchievementAndShow fills
 * in the texts and icon, marks the plank busy and plays the tween forward; its end starts a
 * countdown in frame. At zero, hide plays the tween in reverse, and that end marks the plank free
 * again.
 */
#include "services/games/gui_AchievementPlank.hpp"

#include "shell/text/loc_Text.hpp"

REGISTER(gui_AchievementPlank)

static constexpr float secondsShown = 2;

void gui_AchievementPlank::initialize() {
  counter = 0;
  free = true;
}

void gui_AchievementPlank::loadAchievementAndShow(int id) {
  std::string number = std::to_string(id);
  achievement_title->initialize("ach_Name" + number);
  achievement_description->initialize("ach_Descr" + number);
  icon->set(number);
  free = false;
  tween_position->finished.add(this, &gui_AchievementPlank::onTweenPosition);
  tween_position->playForward();
}

void gui_AchievementPlank::hide() {
  tween_position->finished.add(this, &gui_AchievementPlank::onTweenPosition);
  tween_position->playReverse();
}

void gui_AchievementPlank::onTweenPosition() {
  // Both directions end here, so the listener goes first and the next play adds it afresh. Forward
  // ends at progress 1: free stays false and counter becomes 2. Reverse ends elsewhere: free
  // becomes true and counter 0.
  tween_position->finished.remove(this, &gui_AchievementPlank::onTweenPosition);
  bool arrived = tween_position->progress() == 1;
  free = !arrived;
  counter = arrived ? secondsShown : 0;
}

void gui_AchievementPlank::frame() {
  if (counter <= 0) return;
  // Clamping to exactly 0 makes the comparison below hold once; after that the check above returns
  // early.
  counter = std::max(0.f, counter - world().dt);
  if (counter == 0) hide();
}
