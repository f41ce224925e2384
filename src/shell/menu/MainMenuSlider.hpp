#pragma once
// A volume slider.
#include "engine/draw/camera.hpp"
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

class MainMenuSlider : public Component {
 public:
  CLASS(MainMenuSlider, Component)
  UP(Ref<Sprite>, sprite);    ///< the knob
  FIELD(float, x_start) = 0;  ///< the knob's x at 0
  FIELD(float, x_end) = 100;  ///< and at 1
  FIELD(bool, isMusicSlider) = false;
  FIELD(Ref<Label>, value_text);
  FIELD(color, color_activated);
  FIELD(color, color_usual);
  FIELD(Ref<Camera>, cam);           ///< the one that shows the knob, unless set
  STATE(bool, isActivated) = false;  ///< the knob is being dragged
  STATE(float, current_value) = 0;

  void setPositionBySound(float val);
  /// A press on the bar, in its coordinates: the knob jumps there and the volume is stored.
  void setFromLocalCoordinates(vec3 pos);
  void jumpToPointer();  ///< such a press, at the pointer's place
  void onMouseDown();
  void onMouseOut();
  ACTION(onMouseDown)
  ACTION(onMouseOut)

  void frame() override;

 private:
  vec3 pointer() const;
  void follow(float x);
  void store();
};
