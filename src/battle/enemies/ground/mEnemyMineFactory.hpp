#pragma once
// A factory on tracks: while it drives across the field it builds flying mines and sends them off.
#include "battle/enemies/mEnemy.hpp"

class mEnemyCamicaze;

class mEnemyMineFactory : public mEnemy {
 public:
  CLASS(mEnemyMineFactory, mEnemy)
  enum MineState : int { Waiting, Opening, Rising };
  static constexpr float mine_first_ylocal = 240;  ///< height over the ground at which a mine is let go
  STATE(Ref<mEnemyCamicaze>, mine);                ///< in the making
  STATE(float, mine_counter) = 0;                  ///< seconds until the hatch opens
  STATE(MineState, mine_state) = Waiting;

  void update() override;
  void die() override;

 protected:
  void stopMoving() override;

 private:
  bool hasMine() const;
  void produce();
  void createMine();
  void launchMine();
  void releaseMine();
};
