#pragma once
// What developers see over the game: the display's size and the frame rate. Backspace hides and shows it.
#include "engine/draw/label.hpp"

class DebugOverley : public Component {
 public:
  CLASS(DebugOverley, Component)
  FIELD(Ref<Label>, text);

  void created() override;
  void frame() override;

 private:
  double since_ = 0;  // wall clock
  int frames_ = 0, rate_ = 60;
};
