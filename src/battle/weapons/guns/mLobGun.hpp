#pragma once
// Guns that lob their shells at what stands on the ground: the barrel points above the target.
#include "battle/weapons/guns/mCannon.hpp"

class mLobGun : public mCannon {
 public:
  CLASS(mLobGun, mCannon)
  /// Degrees by which the barrel is lifted over a target that lies so many degrees above straight ahead.
  static float lift(float angle);

 protected:
  bool isGameFor(const mEnemy&) const override;
  void rotateToEnemy() override;
};
