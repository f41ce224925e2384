// The view of the flak guns: a super shot is aimed into the sky.
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/guns/vCannon.hpp"

class vCannonFC : public vCannon {
 public:
  CLASS(vCannonFC, vCannon)

 protected:
  vec2 markPoint(vec2 touch) const override {
    static constexpr float overGround = 73;
    return {touch.x, std::max(touch.y, wPlatoon::borderTop + overGround)};
  }
};
REGISTER(vCannonFC)
