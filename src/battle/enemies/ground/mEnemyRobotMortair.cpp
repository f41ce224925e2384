// The sleepwalker: walks, fires a rocket, walks on. At its stop position it runs, and blows up against the
// tower.
#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/ground/vEnemyRobots.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/sound/SoundManager.hpp"

// Walking and shooting alternate through the idle pauses: `stopMoving` leads to `prepareAttack`,
// and the pause after a shot leads back to `startMoving`, where the base class would go on firing.
class mEnemyRobotMortair : public mEnemy {
 public:
  CLASS(mEnemyRobotMortair, mEnemy)
  STATE(float, walk_counter) = 0;  ///< seconds it has walked on screen since the last rocket
  STATE(bool, rocket_was_launched) = false;
  STATE(bool, running) = false;

  void update() override {
    if (!stepView()) return;
    // There is no fading body: the first step that finds it without health removes it.
    if (health <= 0) {
      onDelete = true;
      return;
    }
    stepStatus();
    if (!alive()) return;
    updatePerm2Slow();
    if (moving)
      walk();
    else if (fighting)
      updateEnemyFighting();
    if (idling && view->hasFinished("Idle")) {
      idling = false;
      if (idle_status == AfterShot) startMoving();
      if (idle_status == AfterStopping) prepareAttack();
    }
  }

 protected:
  float shockTime() const override { return 3; }

  void startMoving() override {
    mEnemy::startMoving();
    walk_counter = 0;
  }
  void fireShot() override {
    SoundManager::playEnemyShoot(*this);
    // Only readies the rocket; it leaves in `updateEnemyFighting` once the animation has come far
    // enough.
    rocket_was_launched = false;
  }
  void updateEnemyFighting() override {
    auto& robot = viewAs<vEnemyPlanksRobotMortair>();
    if (!rocket_was_launched && robot.hasReachedTime("Fire", 0.8f)) {
      rocket_was_launched = true;
      mEnemyRocket::launch(*this, *robot.rocket_position);
    }
    if (!robot.hasFinished("Fire")) return;
    fighting = false;
    setToIdle(AfterShot);
  }

 private:
  void walk() {
    static constexpr float blast = 200, noStop = 100;
    if (isOnScreen()) walk_counter += world().dt;
    vec2 next = nextPosition();
    float away = std::abs(next.x);
    // Tested before the stop position, so that a long step past both still ends in the explosion.
    if (away <= blast) return blowUp();
    // Without `running` each further step would put it back at the stop position and quadruple its
    // speed again.
    if (away <= description->stopPosition && !running) {
      placeEnemy(stopposition, next.y);
      return startRunning();
    }
    placeEnemy(next.x, next.y);
    // With a stop position of 400 it halts for a shot only while more than 500 away, and after
    // `attack_speed` seconds of walking on screen.
    if (away > description->stopPosition + noStop && walk_counter >= attack_speed) stopMoving();
  }

  void startRunning() {
    static constexpr float faster = 4;
    running = true;
    speed.x *= faster;
    viewAs<vEnemyPlanks>().animator_timing *= faster;
  }

  void blowUp() {
    health = 0;
    SoundManager::playEnemyDie(*this);
    die();
    level->tower->getAttacked(*this, 0);
  }
};

REGISTER(mEnemyRobotMortair)
static const bool knownRobotMortair = EnemyKinds::add<mEnemyRobotMortair>({"Robot_Mortair"});
