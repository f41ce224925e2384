// The views of guns whose shells come down from above: a super shot is aimed at the ground.
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "shell/Utilities.hpp"

class vCannonLob : public vCannon {
 public:
  CLASS(vCannonLob, vCannon)
  /// High above the mark.
  void rotateToMark(vec3 mark) override {
    static constexpr float above = 100, lift = 30;
    vec3 lifted =
        Utilities::RotateAroundPoint({mark.x, mark.y + above}, object->pos(), lift * float(model->side));
    rotateToPoint(lifted.x, lifted.y, atOnce);
  }

 protected:
  vec2 markPoint(vec2 touch) const override {
    return {touch.x, Utilities::clamp(touch.y, wPlatoon::borderBottom, wPlatoon::borderTop)};
  }
};
REGISTER(vCannonLob)

/// The heavy gun shows its shell's way as an arc of dots.
class vCannonHC : public vCannonLob {
 public:
  CLASS(vCannonHC, vCannonLob)
  void updateTargetPosition(vec2 touch) override {
    vCannonLob::updateTargetPosition(touch);
    float turn = std::sin(radians(model->getGunRotation()) / 2);
    GameControl_battle::self->updatePositionOfHcTargetPoints(baseTargetMS->pos().xy(), bulletpos->pos(),
                                                             turn);
  }
};
REGISTER(vCannonHC)

/// The plasma gun's row of bursts stays off the tower; the barrel looks at its near end.
class vCannonLC : public vCannonLob {
 public:
  CLASS(vCannonLC, vCannonLob)
  void updateTargetPosition(vec2 touch) override {
    vCannonLob::updateTargetPosition(touch);
    vec3 mark = baseTargetMS->pos();
    float nearEnd = Constants::LC_SSWIDTH / 2 * float(model->side);
    if (model->blockShootingMS) rotateToMark({mark.x - nearEnd, mark.y});
  }

 protected:
  vec2 markPoint(vec2 touch) const override {
    static constexpr float nearest = 540;
    vec2 mark = vCannonLob::markPoint(touch);
    return {std::max(mark.x * float(model->side), nearest) * float(model->side), mark.y};
  }
};
REGISTER(vCannonLC)
