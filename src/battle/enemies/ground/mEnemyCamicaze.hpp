#pragma once
// Bombs that run or fly at the tower and blow up against it.
#include "battle/enemies/mEnemy.hpp"

class mEnemyCamicaze : public mEnemy {
 public:
  CLASS(mEnemyCamicaze, mEnemy)
  STATE(bool, didExplode) = false;
  // Of a mine that a factory hatches: it climbs out before it flies off.
  STATE(bool, createdFromFactory) = false;
  STATE(bool, finished_uplift) = false;
  STATE(float, yTargetForMine) = 0;  ///< height at which its climb ends

  void startMovingFromCarry() override;
  void update() override;
  void updateMineLaunching();  ///< by the factory, while the mine is still inside

 protected:
  void startAttack() override;

 private:
  void explode();
  void updateMineToTop();
};
