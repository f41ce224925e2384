#pragma once
// A hand, or on the desktop a mouse pointer, that shows again and again how a detail is dragged to the tree.
#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class gui_tutHandCarrArmory : public Component {
 public:
  CLASS(gui_tutHandCarrArmory, Component)
  enum State : int { Idle, Pressing, Dragging, Releasing, FadingIn = 5 };
  FIELD(Ref<Sprite>, carried_pic);  ///< the detail
  FIELD(Ref<Object>, hand_pic);
  FIELD(Ref<Object>, cursor_pic);
  FIELD(Ref<TweenAlpha>, handalpha);   ///< of hand and detail together
  FIELD(Ref<TweenPosition>, handpos);  ///< likewise
  FIELD(Ref<TweenScale>, handscale);   ///< the press
  FIELD(Ref<TweenScale>, iconscale);   ///< the detail melts into the tree
  STATE(int, state) = Idle;
  STATE(Ref<Object>, target);

  void placeToPosition(Object* detail);
  void HideAndClear();
  Rect reach() const;  ///< all that the hand covers on its way

  void frame() override;

 private:
  void beginAgain();
};
