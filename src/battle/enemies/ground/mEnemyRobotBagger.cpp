/*
 * Brings a robot from a boss's cable to the ground and then lets it walk like other enemies.
 * moving_status goes from OnCable to Falling, Landed and Walking; stepWay() moves it towards
 * target_pos and arrive() picks the next stage. On the cable, positions are local to the parent,
 * while after letGo() they are those of the field. An interruption can shorten the landing, which
 * setToIdle() takes care of.
 */
#include "battle/enemies/ground/mEnemyRobotBagger.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/ground/vEnemyRobots.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(mEnemyRobotBagger)
static const bool knownRobotBagger =
    EnemyKinds::add<mEnemyRobotBagger>({"Robot_Bagger", "Robot_Bagger_Armored"});

void mEnemyRobotBagger::startMoving() {
  mEnemy::startMoving();
  moving_status = Walking;
  target_pos = {stopposition, getPosition().y};
}

// --- down the cable ---------------------------------------------------------------------------------

void mEnemyRobotBagger::createFromDescriptionFromBoss(Ptr<descr_Enemy> kind, const std::string& fromSide) {
  static constexpr float behind = 1500, lowest = -647, highest = 1000;
  takeDescription(std::move(kind), fromSide);
  makeView(teleshka_root);
  turnToSide();
  view->object->setScale({1, 1});  // as long as it hangs there, the digger mirrors it
  vec2 start = from_transform->localPos().xy() - vec2{0, hangs};
  view->object->setLocalPos({start, behind});
  headForCablePoint(start);
  joinBattle();
  view->playAnimation("Walk_Cable");
  float below = float(Utilities::randomInt(50, 60)) + hangs;
  // The height at which its fall will end, kept within the limits: with the cable's end at -580,
  // hangs 30 and a random 55, -580 - 85 = -665 becomes -647.
  falling_y = Utilities::clamp(to_transform->pos().y - below, lowest, highest);
  moving = true;
  moving_status = OnCable;
  level->sortZDepthEnemies(true);
}

void mEnemyRobotBagger::headForCablePoint(vec2 from) {
  // With three points between, positions 0 to 2 lead to them and 3 leads to the cable's end.
  bool between = size_t(meds_position) < teleshka_meds.size();
  auto& point = between ? teleshka_meds[size_t(meds_position)] : to_transform;
  target_pos = point->localPos().xy() - vec2{0, hangs};
  vec2 way = target_pos - from;
  float length = way.length();
  // Only a direction: a way of (30, 40) gives (0.6, 0.8). On the point itself there is none, and
  // zero avoids a division by 0.
  speed = length > 0 ? way * (1 / length) : vec2{};
}

// --- the step ---------------------------------------------------------------------------------------

void mEnemyRobotBagger::update() {
  if (!stepView() || stepDeath()) return;
  stepStatus();
  if (!alive() || stepInterruptions()) return;
  updatePerm2Slow();
  if (moving && !idling)
    stepWay();
  else if (!moving && moving_status == Landed) {
    if (view->hasFinished("Landing")) walk();
  } else if (fighting)
    updateEnemyFighting();
  stepPreparation();
  stepIdle();
}

void mEnemyRobotBagger::stepWay() {
  static constexpr float cablePace = 300;
  auto& object = *view->object;
  vec2 at = getPosition();
  if (moving_status == OnCable) {
    at = object.localPos().xy();
    // Aims afresh on each step, so a point that moves is still met.
    headForCablePoint(at);
  }
  // In the air speed is a bare direction and needs the pace; on the ground it already holds the
  // kind's own speed.
  bool arrived = moveTo(at, target_pos, isInAir() ? cablePace : 1);
  if (moving_status == OnCable)
    view->setLocalPosition(at.x, at.y);
  else
    placeEnemy(at.x, at.y);
  // Comes after the placing because a fall begins below the spot just reached.
  if (arrived) arrive();
  if (isInAir()) viewAs<vEnemyPlanksRobotBagger>().setShadowGlobalPositionY(falling_y);
}

void mEnemyRobotBagger::arrive() {
  if (moving_status == Walking) return stopMoving();
  if (moving_status == Falling) {
    moving = false;
    moving_status = Landed;
    view->playAnimation("Landing");
    viewAs<vEnemyPlanksRobotBagger>().revertShadow();
  } else if (size_t(meds_position) < teleshka_meds.size()) {
    // The next stepWay() takes up the new point.
    ++meds_position;
  } else {
    letGo();
    moving_status = Falling;
    // Straight down: x stays the same and only the height is left to cover.
    target_pos = {getPosition().x, falling_y};
    speed = {0, -1};
    view->playAnimation("Fall_Cable");
  }
}

void mEnemyRobotBagger::walk() {
  // The fall left speed at (0, -1), which would be wrong for walking.
  speed = {-description->speed.x, description->speed.y};
  startMoving();
}

// --- what is different in the air -------------------------------------------------------------------

void mEnemyRobotBagger::setToIdle(Idle reason) {
  if (reason == AfterInterruption) {
    attackcounter = 0;  // it strikes back at once
    // The interruption may have replaced the "Landing" animation that update() waits for, so the
    // robot sets off from here.
    if (!moving && moving_status == Landed) walk();
    if (!moving) reason = fighting ? AfterShot : AfterStopping;
  }
  beginIdling(reason);
}

void mEnemyRobotBagger::updatePerm2Slow() {
  // While it hangs or falls, speed is only a direction, so the inherited slowing is left out until
  // it walks.
  if (!moving || moving_status == Walking) mEnemy::updatePerm2Slow();
}

void mEnemyRobotBagger::explodeArmor() {
  if (isInAir())
    viewAs<vEnemyPlanksRobotBagger>().explodeArmorInAir();
  else
    mEnemy::explodeArmor();
}
