/*
 * Brings in one machine after another by air. Each round starts in `calculateSpeed`, which hangs
 * up a new load and heads for the stopping point. `fly` and `arrive` then lead through landing and
 * unloading, `update` sets the load down and sends the helicopter out over the opposite edge, and
 * there `arrive` swaps sides and starts the next round. `moving_state` tells them which part of
 * the round they are in.
 */
#include "battle/enemies/air/mEnemyCarryhopter.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/air/vFlyingCarriers.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(mEnemyCarryhopter)
static const bool knownCarryhopter = EnemyKinds::add<mEnemyCarryhopter>({"Carryhopter"});

void mEnemyCarryhopter::createFromDescription(Ptr<descr_Enemy> kind, float posX, float posY,
                                              const std::string& fromSide) {
  current_side = fromSide == "right" ? 1 : -1;
  // Chosen once and not for each round, so later loads are set down on the same line.
  base_ground = Utilities::randomNumber(wPlatoon::borderBottom + 50, wPlatoon::borderTop - 20);
  mEnemy::createFromDescription(std::move(kind), posX, posY, fromSide);
  z = 1;
}

// Does more than its name says: it begins a whole round. The load must come before
// `calculateGround`, which measures it, and that before `headFor`, which needs the height.
// `arrive` calls it again at the end of each round.
void mEnemyCarryhopter::calculateSpeed() {
  originalY = getPosition().y;
  prepareUnit();
  calculateGround();
  headFor({description->stopPosition * float(current_side), ground_y});
  moving_state = FlyingIn;
}

void mEnemyCarryhopter::headFor(vec2 target) {
  targetPos = target;
  vec2 way = target - getPosition();
  // The lower limit of 1 avoids a division by zero when it is already at the target.
  speed = way * (description->speed.x / std::max(way.length(), 1.f));
}

// --- its load ---------------------------------------------------------------------------------------

void mEnemyCarryhopter::prepareUnit() {
  static constexpr const char* loads[] = {"Tank1", "Tank2", "Car", "Robot_Bagger"};
  std::string name = loads[Utilities::randomInt(0, 4)];
  auto& helicopter = viewAs<vFlyingEnemyPlanksCarryhopter>();
  unit = carry(name, helicopter.anchor, helicopter.getCurrentDesantPosition(name));
}

void mEnemyCarryhopter::calculateGround() {
  auto& helicopter = viewAs<vFlyingEnemyPlanksCarryhopter>();
  std::string load = unit ? unit->description->name : "";
  float feet = helicopter.anchor->localPos().y + helicopter.getCurrentDesantPosition(load).y;
  // With the line at -600, feet at -70 and a load whose ybot is -50, the helicopter stops at -600
  // + 70 + 50 = -480. Without a load the last term is 0.
  ground_y = base_ground - feet - (unit ? unit->view->ybot : 0);
}

void mEnemyCarryhopter::die() {
  mEnemy::die();
  if (unit && unit->view) level->destroyObject(unit->view->object);
  unit = nullptr;
}

// --- the step ---------------------------------------------------------------------------------------

void mEnemyCarryhopter::update() {
  if (!stepView() || stepDeath()) return;
  stepStatus();
  if (!alive()) return;
  // Has to be tested before `moving`, which `arrive` leaves set during the wait.
  if (waiting_counter > 0) {
    waiting_counter -= world().dt;
    if (waiting_counter <= 0) startMoving();
  } else if (moving) {
    fly();
  } else if (moving_state == Unloading && view->hasFinished("Launch")) {
    static constexpr float beyond = 220;
    setDown(unit);
    moving_state = TakingOff;
    moving = true;
    view->playAnimation("Depart");
    headFor({side == "right" ? level->leftBound.x - beyond : level->rightBound.x + beyond, originalY});
  }
}

void mEnemyCarryhopter::fly() {
  static constexpr float landingTime = 1.3f;
  // It leaves at twice the speed, but only once "Depart" has finished.
  vec2 now = getPosition(), next = nextPosition(moving_state == FlyingOut ? 2 : 1);
  if (moving_state == FlyingIn) {
    // Measured along the faster axis, as the other part of the speed may be close to zero. At 200
    // a second "Landing" starts 260 before the target.
    bool alongX = std::abs(speed.x) > std::abs(speed.y);
    float left = alongX ? targetPos.x - now.x : targetPos.y - now.y;
    if (std::abs(left) <= std::abs(alongX ? speed.x : speed.y) * landingTime) {
      moving_state = Landing;
      view->playAnimation("Landing");
    }
  }
  if (moving_state == TakingOff && view->hasFinished("Depart")) {
    view->playAnimation("Walk");
    moving_state = FlyingOut;
  }
  // The sign makes one test do for both sides. With a target of -300 on the left, -290 gives 10 *
  // -1 = -10: it has arrived.
  if ((next.x - targetPos.x) * float(current_side) <= 0)
    arrive();
  else
    placeEnemy(next.x, next.y);
}

void mEnemyCarryhopter::arrive() {
  placeEnemy(targetPos.x, targetPos.y);
  // Until "Landing" has finished nothing changes here, so `fly` comes back each step and the
  // helicopter hovers on the spot.
  if (moving_state == Landing && view->hasFinished("Landing")) {
    moving_state = Unloading;
    moving = false;
    view->playAnimation("Launch");
  } else if (moving_state == FlyingOut) {
    static constexpr float wait = 2;
    // Both sides must be swapped before `calculateSpeed`, which takes the new stopping point from
    // `current_side`.
    current_side = -current_side;
    side = side == "left" ? "right" : "left";
    view->flipHorizontal();
    calculateSpeed();
    waiting_counter = wait;
  }
}
