#pragma once
// The counters of the top bar.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

class Countdown;

/// A number that pulses when it changes, and can flash as a warning.
class gui_topTextPlank : public Component {
 public:
  CLASS(gui_topTextPlank, Component)
  UP(Ref<Label>, label);
  UP(Ref<TweenScale>, tween);
  UP(Ref<TweenColor>, tweencolor);
  STATE(bool, block) = false;  ///< it keeps showing the old amount

  void updateInfo(double value);
  void startTween();
  void startTweenColor();

 private:
  void delTween();
  void delTweenColor();
  std::optional<double> shown_;
};

/// What a store holds, of how much, with a bar.
class gui_topResurcesPlank : public Component {
 public:
  CLASS(gui_topResurcesPlank, Component)
  FIELD(int, resource) = 0;  ///< 0 to 2 as the player's resources, 3 gold
  FIELD(Ref<Sprite>, bar);
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<gui_topTextPlank>, labelplank);
  FIELD(Ref<Tween>, tweendown);  ///< brings it into view
  STATE(bool, block) = false;    ///< it keeps showing the old amount
  STATE(float, amount) = -1;
  STATE(float, amount_max) = -1;

  void show() { tweendown->playForward(); }
  void hide() { tweendown->playReverse(); }
  void loadInfo(int res);
  void created() override;
  void frame() override;
};

/// Fuel, with the clock of its next drop.
class gui_TopFuelPlank : public Component {
 public:
  CLASS(gui_TopFuelPlank, Component)
  FIELD(Ref<Label>, energytext);
  FIELD(Ref<Sprite>, energyBar);
  FIELD(Ref<Countdown>, clock);
  FIELD(Ref<Tween>, time_tween);  ///< brings the clock into view
  FIELD(Ref<Object>, fuel_add_button);
  STATE(bool, isTimeShown) = false;

  void updateInfo();
  void showTime();
  void hideTime();
  void frame() override;

 private:
  vec2 shown_{-1, -1};  // fuel and capacity
};
