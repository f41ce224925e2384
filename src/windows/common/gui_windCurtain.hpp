#pragma once
// Covers the city for a moment, so that it can be changed unseen.
#include "engine/anim/tween.hpp"

class gui_windCurtain : public Component {
 public:
  CLASS(gui_windCurtain, Component)
  enum State : int { Idle, Covering, Covered, Uncovering };
  FIELD(Ref<TweenAlpha>, tween);
  STATE(int, state) = Idle;
  STATE(bool, industrialUpdate) = false;  ///< the old decor goes while the city is covered
  STATE(bool, firstUpdate) = false;       ///< the city driver hears when it is uncovered
  STATE(float, waiting_time) = 0;         ///< seconds that it stays

  void show();
  void showNow();
  void hide() { tween->playReverse(); }
  void onEndTween();
  ACTION(onEndTween)

  void frame() override;
};
