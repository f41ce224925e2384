#pragma once
// Two small widgets that a scene may put on the map. None does so today.
#include "engine/anim/tween.hpp"
#include "engine/draw/label.hpp"
#include "shell/input/MouseInteractive.hpp"

/// Takes the pointer and does nothing with it.
class gui_GMbattle : public MouseInteractiveColls {
 public:
  CLASS(gui_GMbattle, MouseInteractiveColls)
};

/// A text that rises, fades and is gone.
class gui_gmapNextMissionTimer : public Component {
 public:
  CLASS(gui_gmapNextMissionTimer, Component)
  FIELD(Ref<Label>, text);
  UP(Ref<TweenAlpha>, tweenalpha);
  UP(Ref<TweenPosition>, tweenposition);

  void initialize();
  void setPosition(float x, float y) { object->setPos({x, y, 0}); }
  void frame() override;
};
