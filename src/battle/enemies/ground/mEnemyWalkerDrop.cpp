/*
 * Drops a walker from above and keeps it out of the common enemy step until it can walk. Creation
 * only chooses the landing height; `calculateSpeed` fixes the column and starts the fall. `update`
 * then goes from falling to landing to growing, first by position and then by finished animations.
 * `startWalkerSmall` clears `inDropState`, and from there `mEnemy::update` takes over.
 */
#include "battle/enemies/ground/mEnemyWalkerDrop.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/ground/vEnemyPlanksWalkerDrop.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyWalkerDrop)
static const bool knownWalkerDrop = EnemyKinds::add<mEnemyWalkerDrop>({"Walker_Drop"});

void mEnemyWalkerDrop::createFromDescription(Ptr<descr_Enemy> kind, float, float,
                                             const std::string& fromSide) {
  takeDescription(std::move(kind), fromSide);
  makeView();
  turnToSide();
  joinBattle();
  yTarget = Utilities::randomNumber(wPlatoon::borderBottom + 31, wPlatoon::borderTop - 50);
}

// --- the way down -----------------------------------------------------------------------------------

void mEnemyWalkerDrop::calculateSpeed() {
  static constexpr float pace = 2500;
  // The walker must already stand in its place here, since its own x becomes the target. With no
  // sideways speed `moveTo` counts that axis as arrived, so the height alone decides.
  xTarget = getPosition().x;
  speed = {0, -pace};
  startFalling();
}

void mEnemyWalkerDrop::startFalling() {
  moving = inDropState = true;
  walker_state = Falling;
  SoundManager::playWalkerDropFalling();
}

void mEnemyWalkerDrop::update() {
  if (!inDropState) return mEnemy::update();
  if (!stepView()) return;
  updatePerm2Slow();
  if (moving) {
    vec2 at = getPosition();
    // On arrival `moveTo` sets the position exactly to the target and the speed to zero.
    bool arrived = moveTo(at, {xTarget, yTarget});
    placeEnemy(at.x, at.y);
    if (arrived) startLanding();
  } else if (walker_state == Landing && view->hasFinished("Land")) {
    walker_state = Growing;
    view->playAnimation("Grow");
  } else if (walker_state == Growing && view->hasFinished("Grow")) {
    startWalkerSmall();
  }
}

void mEnemyWalkerDrop::startLanding() {
  moving = false;
  walker_state = Landing;
  view->playAnimation("Land");
  level->shake(10, 0.5f);
}

void mEnemyWalkerDrop::startWalkerSmall() {
  walker_state = Walking;
  inDropState = false;
  viewAs<vEnemyPlanksWalkerDrop>().switchWalkers();
  xTarget = stopposition;
  // The fall has used up the speed, so it is taken from the description again: positive from the
  // left, negative from the right.
  speed = {side == "left" ? description->speed.x : -description->speed.x, 0};
  startMoving();
}

// --- what is different until it walks ---------------------------------------------------------------

void mEnemyWalkerDrop::startBurning() {
  if (!inDropState) mEnemy::startBurning();
}
void mEnemyWalkerDrop::startShock() {
  if (!inDropState) mEnemy::startShock();
}

void mEnemyWalkerDrop::die() {
  // In the shell the base death is passed over: there is no death animation to wait for, so it is
  // hidden at once and marked for removal.
  if (!inDropState) return mEnemy::die();
  auto burst = level->prefabs->showEffect("explodeWP", getPositionV3() - vec3{0, 0, 1});
  if (Utilities::randomNumber(0, 100) < 50) burst->flip();
  onDelete = true;
  view->object->setActive(false);
  count(Medal::HundredsSentHome);
  count(Medal::ThousandsSentHome);
}
