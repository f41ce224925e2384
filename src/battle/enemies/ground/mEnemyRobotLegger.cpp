// The robot on stilts: every hundred steps it stops for a barrage of six rockets.
#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/ground/vEnemyRobots.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

// The barrage goes before walking and walking before fighting. `moving` stays true through a
// barrage, so the robot stands still only because `inRocketAction` is tested first, and it walks
// on as soon as that flag falls.
class mEnemyRobotLegger : public mEnemy {
 public:
  CLASS(mEnemyRobotLegger, mEnemy)
  enum RocketAction : int { None, Preparing, Firing, Recovering };
  STATE(bool, inRocketAction) = false;
  STATE(RocketAction, rocket_action_state) = None;
  STATE(int, rocket_action_number) = 1;  ///< of the next barrage
  STATE(float, start_x) = 0;             ///< the way to it counts from here
  STATE(int, rockets_launched) = 0;
  STATE(int, rocket_x_step) = 100;

  void update() override {
    if (!stepView() || stepDeath()) return;
    // Zero means not set yet; the way is measured from where it stands in its first living step.
    if (start_x == 0) start_x = getPosition().x;
    stepStatus();
    if (!alive() || stepInterruptions()) return;
    updatePerm2Slow();
    if (inRocketAction) {
      stepBarrage();
    } else if (moving) {
      float before = getPosition().x;
      stepWalk();
      // `stepWalk` may have reached the stop position and cleared `moving`; then no barrage may
      // start.
      if (moving && isTimeForBarrage(before)) startBarrage();
    } else if (fighting) {
      updateEnemyFighting();
    }
    stepPreparation();
    stepIdle();
  }

  void setWeakPointAnimationStatus(bool playing) override {
    mEnemy::setWeakPointAnimationStatus(playing);
    // A barrage cut off here is not made up for, since `startBarrage` has already raised the
    // number.
    inRocketAction = false;
  }

 protected:
  void explodeArmor() override {
    mEnemy::explodeArmor();
    inRocketAction = false;
    rocket_action_state = None;
  }

 private:
  bool isTimeForBarrage(float before) {
    static constexpr float fromTower = 200, fromEdge = 110;
    float now = getPosition().x, ahead = speed.x < 0 ? -1.f : 1.f;
    if (!view->weakpoints.at(0)->isNotHit() || std::abs(now) <= description->stopPosition + fromTower)
      return false;
    if (before <= level->leftBound.x + fromEdge || before >= level->rightBound.x - fromEdge) return false;
    // Multiplying by `ahead` makes the way positive from both sides. Walking right from -1000, the
    // first barrage is due at -900. If the checks above hold it back until -700, `start_x` becomes
    // -800 and the second is due at -600.
    return (now - start_x) * ahead >= float(rocket_x_step * rocket_action_number);
  }

  void startBarrage() {
    float ahead = speed.x < 0 ? -1.f : 1.f;
    // Further barrages come at even distances after the first one, wherever that was.
    if (rocket_action_number == 1) start_x = getPosition().x - float(rocket_x_step) * ahead;
    ++rocket_action_number;
    rockets_launched = 0;
    inRocketAction = true;
    enter(Preparing, "PrepareRocket");
  }

  void enter(RocketAction action, const std::string& state) {
    rocket_action_state = action;
    view->playAnimation(state);
  }

  void stepBarrage() {
    static constexpr float interval = 0.0945f;
    auto& robot = viewAs<vEnemyPlanksRobotLegger>();
    switch (rocket_action_state) {
      case None: break;
      case Preparing:
        if (robot.hasFinished("PrepareRocket")) enter(Firing, "RocketFire");
        break;
      case Firing:
        // At most one rocket leaves in a step, at 0, 0.0945 and so on up to 0.4725, from positions
        // 0 to 5 in turn.
        if (rockets_launched < 6 && robot.hasReachedTime("RocketFire", float(rockets_launched) * interval))
          mEnemyRocket::launch(*this, *robot.rocket_positions[size_t(rockets_launched++)]);
        if (robot.hasFinished("RocketFire")) enter(Recovering, "PrepareWalk");
        break;
      case Recovering:
        if (!robot.hasFinished("PrepareWalk")) break;
        inRocketAction = false;
        // `startMoving` is not called after a barrage, so the walking picture has to be put back
        // here.
        enter(None, "Walk");
    }
  }
};

REGISTER(mEnemyRobotLegger)
static const bool knownRobotLegger = EnemyKinds::add<mEnemyRobotLegger>({"Robot_Legger"});
