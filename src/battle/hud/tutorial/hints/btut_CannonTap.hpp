#pragma once
// A hand that taps one spot again and again.
#include "battle/hud/tutorial/hints/btut_Hint.hpp"

class btut_CannonTap : public btut_Hint {
 public:
  CLASS(btut_CannonTap, btut_Hint)
  void startMoving(vec3 point, Object* target);  ///< the point is in the target's world

  void frame() override { setPosition(spot.seen()); }

 private:
  btut_Spot spot;
};
