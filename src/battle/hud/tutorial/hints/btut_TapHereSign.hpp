#pragma once
// A sign that asks for a tap on a spot. It stands above the spot, or below where the picture ends.
#include <functional>

#include "battle/hud/tutorial/hints/btut_Hint.hpp"
#include "engine/anim/tween.hpp"

class loc_DynamicText;

class btut_TapHereSign : public btut_Hint {
 public:
  CLASS(btut_TapHereSign, btut_Hint)
  FIELD(Ref<BoxCollider>, board);
  FIELD(Ref<Object>, tail);  ///< from the board to the spot
  FIELD(Ref<loc_DynamicText>, message);
  UP(Ref<TweenAlpha>, tweenalpha);
  FIELD(float, distance) = 0;  ///< of the board's middle from the spot
  FIELD(vec2, extent);         ///< of the board

  /// `deed` is what a tap on the spot does; a tap on the sign does it too. Without one, taps go through.
  void startMoving(vec3 point, const std::string& textid, Object* target, std::function<void()> deed = {});
  void onClick();
  ACTION(onClick)

  void frame() override;

 private:
  btut_Spot spot;
  std::function<void()> tapped;
};
