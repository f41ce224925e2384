#pragma once
// Somebody in a battle lesson who does what the hint on the screen shows, and knows nothing of the steps.
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/hud/tutorial/hints/btut_CannonMover.hpp"
#include "battle/hud/tutorial/hints/btut_CannonTap.hpp"
#include "battle/hud/tutorial/hints/btut_TapHereSign.hpp"
#include "battle/hud/tutorial/hints/gui_battleChartext.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "game.hpp"

class Pupil {
 public:
  enum Habit { TapsTheSpot, TapsTheSign };
  explicit Pupil(Game& game, Habit habit = TapsTheSpot) : game_(game), habit_(habit) {}

  static bool isInLesson() { return Main_Battle::self && Main_Battle::self->TUTORIAL_ACTIVE; }
  static btut_Control& hints() { return *Main_Battle::self->tutorial_control; }
  static std::string pixelsOf(const Object& hint) {
    vec2 at = Camera::of(15)->toScreen(hint.pos());
    return toText(std::round(at.x)) + "," + toText(std::round(at.y));
  }

  /// For a battle without the shell, whose loading panel brings that camera along.
  static void addCameraForHints() {
    if (Camera::of(15)) return;
    auto holder = world().make("hintcamera", nullptr);
    holder->setActive(false);
    auto camera = holder->add<Camera>();
    camera->order = 100;
    camera->layers = {15};
    camera->presets = {"main fit"};
    holder->setActive(true);
    world().keep(holder);
  }

  /// One deed and a look at what comes of it; false outside a lesson.
  bool act() {
    if (!isInLesson()) return false;
    game_.play(deed());
    for (int frames = 0; frames < 60 && isInLesson(); ++frames) game_.step();
    return true;
  }

  /// False when the lesson goes on and on.
  bool finish() {
    for (int patience = 30; patience > 0 && isInLesson(); --patience) act();
    return !isInLesson();
  }

 private:
  std::string deed() const {
    auto shown = [](auto& hint) { return hint->object->active(); };
    auto drag = [](auto& hint) {
      return "drag " + pixelsOf(*hint->at_start) + " " + pixelsOf(*hint->at_finish);
    };
    auto tap = [](const Object* place) { return "tap " + pixelsOf(*place) + "\n"; };
    if (auto& hint = hints().hand_cannon_move; shown(hint)) return drag(hint);
    if (auto& hint = hints().hand_cannon_moveSS; shown(hint)) return drag(hint);
    if (auto& hint = hints().hand_cannon_move_tap; shown(hint))
      return tap(hint->at_start) + tap(hint->at_finish);
    if (auto& sign = hints().tap_here_sign; shown(sign))
      return tap(habit_ == TapsTheSign ? sign->board->object : sign->object);
    if (auto& hint = hints().hand_cannon_tap; shown(hint)) return tap(hint->object);
    // Words alone leave the place to the pupil.
    if (shown(hints().chartext)) return "tap " + toText(int(Camera::pixels.x * 0.8f)) + ",120";
    return "wait 1";
  }

  Game& game_;
  Habit habit_;
};
