#pragma once
// A shortcut to a building's window. The buttons of the row slide away one after another.
#include "engine/anim/tween.hpp"

class zn_Building;

class gui_topBottomButton : public Component {
 public:
  CLASS(gui_topBottomButton, Component)
  FIELD(Ref<zn_Building>, building);
  FIELD(Ref<TweenScale>, tween);
  UP(Ref<TweenPosition>, tweenPosition);

  void startTween();
  void startReverseTween();
  void onHover(bool over);
  void onPress(bool down);
  void onTap();
  ACTION(onHover)
  ACTION(onPress)
  ACTION(onTap)

 private:
  void delTween();
};
