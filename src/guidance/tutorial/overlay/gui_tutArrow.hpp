#pragma once
// Points at a step's target from outside it.
#include "engine/engine.hpp"

class gui_tutArrow : public Component {
 public:
  CLASS(gui_tutArrow, Component)
  STATE(Ref<Object>, target_transform);

  /// At 0 degrees it points to the right, at 90 up. Where it would leave the screen it comes from the other
  /// side.
  void placeToPosition(Object* target, float angle);
  void hide();
  void follow();
  const Rect& reach() const { return reach_; }  ///< all that it covers as it bobs

 private:
  float angle_ = 0;
  Rect reach_;
};
