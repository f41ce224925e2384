// The bug tank: sends swarms to the guns on its side, and marks the next one beforehand.
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/ground/vEnemyPlanksTankBugs.hpp"
#include "battle/views/stage/gameEffect.hpp"

// A target is chosen before the first shot and again after each one, so `fireShot` finds one ready
// and the mark shows where the next swarm will go.
class mEnemyTankBugs : public mEnemy {
 public:
  CLASS(mEnemyTankBugs, mEnemy)

 protected:
  void prepareAttack() override {
    // Must come before the base call: an enemy without a preparation animation fires from within
    // it.
    findCellTargets();
    mEnemy::prepareAttack();
  }
  void onShotFinished() override { findCellTargets(); }

  void fireShot() override {
    auto& hive = viewAs<vEnemyPlanksTankBugs>();
    hive.swarm_gun_shoteffect->play();
    level->make<mBulletEnemy_Roy>()->initialize(*this, *hive.object, *hive.gunpoint, attack, target_);
  }

 private:
  void findCellTargets() {
    static constexpr TowerCellPicker picker{.prefersLines = false,
                                            .otherwise = TowerCellPicker::shockedOnly,
                                            .skipsSwarmTargets = true,
                                            .topfloor = 2,
                                            .mark = "bugs"};
    // The old mark goes before the choice is overwritten, as nothing else here would remove it. At
    // the first call there is none yet.
    if (target_.marker) target_.marker->onDelete = true;
    target_ = picker.pick(side)[0];
  }

  TowerCellPicker::Choice target_;
};

REGISTER(mEnemyTankBugs)
static const bool knownTankBugs = EnemyKinds::add<mEnemyTankBugs>({"TankBugs"});
