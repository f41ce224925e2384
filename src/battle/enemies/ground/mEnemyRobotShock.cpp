// The fuse thief: marks a gun on his side and throws dark etherium at it.
#include "battle/enemies/mBulletEnemy.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/views/enemies/ground/vEnemyRobots.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

// The target is picked one shot ahead, so its marker shows on the gun during the pause before the
// throw. The throw uses the target up, and the end of the shot picks the next.
class mEnemyRobotShock : public mEnemy {
 public:
  CLASS(mEnemyRobotShock, mEnemy)
  void die() override {
    mEnemy::die();
    // Otherwise the marker would outlive him.
    forgetTarget();
  }

 protected:
  // The first victim is chosen with the first shot, later ones when the shot before has ended.
  void fireShot() override {
    if (!target_) findTarget();
    thrown_ = false;
  }
  void onShotFinished() override {
    log("Called FindTargets AfterFire");
    findTarget();
  }
  void stopMoving() override {
    mEnemy::stopMoving();
    log("Called FindTargets stopMo");
  }

  void updateEnemyFighting() override {
    // A counter below zero means that the shot is still playing. The throw comes before the base
    // call because that may end the shot, and `onShotFinished` would then swap the target.
    if (attackcounter < 0 && !thrown_ && view->hasReachedTime("Fire", 0.45f)) createPlasmaBullet();
    mEnemy::updateEnemyFighting();
  }

 private:
  void forgetTarget() {
    if (target_ && target_->marker) target_->marker->onDelete = true;
    target_.reset();
  }

  void findTarget() {
    static constexpr TowerCellPicker picker{.first = TowerCellPicker::unshocked,
                                            .otherwise = TowerCellPicker::shocked};
    forgetTarget();
    target_ = picker.pick(side)[0];
  }

  void createPlasmaBullet() {
    thrown_ = true;
    auto& robot = viewAs<vEnemyRobo2Shoker>();
    // `fireShot` has made sure that there is a target. The shell takes over its cell or point, so
    // the choice can be dropped right after.
    level->make<mBulletEnemy_RoboShokerPlasma>()->initialize(
        *this, *robot.bullet_rotator, *robot.bullet_creation_point, description->special_attack, *target_);
    forgetTarget();
  }

  std::optional<TowerCellPicker::Choice> target_;
  bool thrown_ = false;
};

REGISTER(mEnemyRobotShock)
static const bool knownRobotShock = EnemyKinds::add<mEnemyRobotShock>({"Robo2_Shock"});
