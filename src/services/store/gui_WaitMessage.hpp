#pragma once
// Stands over everything while the store is at work.
#include "engine/anim/tween.hpp"

class gui_WaitMessage : public Component {
 public:
  CLASS(gui_WaitMessage, Component)
  FIELD(Ref<TweenAlpha>, tweenalpha);

  void show();
  void hide();

 private:
  void onHidden();
};
