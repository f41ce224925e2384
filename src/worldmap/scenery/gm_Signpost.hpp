#pragma once
// The arrow beside the place on the map to which a task's "Show me" has led.
#include "engine/engine.hpp"

class MouseInteractive;

class gm_Signpost : public Component {
 public:
  CLASS(gm_Signpost, Component)
  /// Until that is tapped or gone, or the map is left.
  void pointAt(const Object& place);
  void hide(MouseInteractive* = nullptr);

  void frame() override;

 private:
  Ref<MouseInteractive> place_;
};
