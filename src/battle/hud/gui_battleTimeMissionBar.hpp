#pragma once
// How long the tower still has to hold out.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"

class gui_battleTimeMissionBar : public Component {
 public:
  CLASS(gui_battleTimeMissionBar, Component)
  FIELD(Ref<Label>, time_bar);
  FIELD(Ref<TweenPosition>, tweenposition);
  FIELD(Ref<Object>, notification_sprite);  ///< the frame that pulses around it
  STATE(float, notification_counter) = 0;   ///< seconds

  void show();
  void hide() { tweenposition->playReverse(); }
  void updateTimeParameter(double secondsLeft);

  void created() override { notification_sprite->setActive(false); }
  void frame() override;

 private:
  void pulse(float seconds);
};
