// The goalkeeper: never hurts the tower, but shoots down shells and rockets around it.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/ground/vEnemyRoboZenitka.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

// Follows one shell at a time: stepGun() finds it, turns the gun after it and shoots once the
// angle fits. Here fighting means only that the "Fire" animation is playing.
class mEnemyRoboZenitka : public mEnemy {
 public:
  CLASS(mEnemyRoboZenitka, mEnemy)
  STATE(Ref<mBullet>, targeted_bullet);
  // Measured from the gun's rotator, not from the robot's position.
  STATE(float, locator_radius) = 375;

  void update() override {
    if (!stepView() || stepDeath()) return;
    stepStatus();
    if (!alive() || stepInterruptions()) return;
    updatePerm2Slow();
    if (moving) stepWalk();
    stepGun();
    if (!idling || !view->hasFinished("Idle")) return;
    idling = false;
    // The idle took the place of the walking animation, which has to be started again.
    if (idle_status == AfterInterruption) view->playAnimation("Walk");
  }

 private:
  static bool isFlying(const mBullet* shell) {
    return shell && !shell->waiting_trail && !shell->onDelete && shell->view;
  }

  void stepGun() {
    auto& gun = viewAs<vEnemyRoboZenitka>();
    // The shell may have struck or been marked for deletion since the last frame, so this check
    // comes before any use of it.
    if (!isFlying(targeted_bullet)) targeted_bullet = nullptr;
    if (fighting) {
      // No new target is sought until the shot has played out.
      if (!gun.hasFinished("Fire")) return;
      fighting = false;
      return gun.playAnimation("IdleZenitka");
    }
    if (!targeted_bullet) {
      gun.rotateToZero();
      findBullet();
    }
    if (!targeted_bullet) return;
    gun.rotateToPoint(targeted_bullet->getPosition().xy(), 10);
    if (gun.fire_angle_verification)
      attackBullet();
    else if (!gun.isTargetInAngleReach(gun.targetAngle))
      targeted_bullet = nullptr;
  }

  void attackBullet() {
    view->playAnimation("Fire");
    fighting = true;
    // The hit lands at once, with no projectile in between, and the target is dropped in the same
    // step so that it isn't shot twice.
    targeted_bullet->getAttacked();
    targeted_bullet = nullptr;
    SoundManager::playEnemyShoot(*this);
  }

  bool canReach(const mBullet& shell) const {
    if (!isFlying(&shell) || !shell.cannon || !shell.cannon->cannon_global_descriptor) return false;
    auto& owner = *shell.cannon->cannon_global_descriptor;
    // Bullets from other kinds of guns are ignored.
    if (!owner.isHeavygun() && !owner.isRocketGun()) return false;
    auto& gun = viewAs<vEnemyRoboZenitka>();
    vec2 at = shell.getPosition().xy();
    // The edge counts as in reach: an offset of 225 by 300 has a length of exactly 375.
    return (at - gun.rotator->pos().xy()).length() <= locator_radius &&
           gun.isTargetInAngleReach(gun.getAngToPoint(at));
  }

  /// Any shell in reach, but rather one that no other robot follows.
  void findBullet() {
    std::vector<mBullet*> fresh, all;
    for (auto& any : level->bullets) {
      auto* shell = dynamic_cast<mBullet*>(any.get());
      if (!shell || !canReach(*shell)) continue;
      all.push_back(shell);
      // Collects the unclaimed shells apart, so that robots spread over several targets; if all
      // are claimed, two may follow the same one.
      if (!shell->targeter) fresh.push_back(shell);
    }
    auto& pool = fresh.empty() ? all : fresh;
    if (pool.empty()) return;
    targeted_bullet = Utilities::anyOf(pool);
    targeted_bullet->targeter = this;
  }
};

REGISTER(mEnemyRoboZenitka)
static const bool knownRoboZenitka = EnemyKinds::add<mEnemyRoboZenitka>({"Robo_Zenitka"});
