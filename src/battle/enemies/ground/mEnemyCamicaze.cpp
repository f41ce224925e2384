/*
 * Turns an enemy's attack into its own end: startAttack() only raises fighting, and the next
 * update() blows it up against the tower. A factory's mine goes through two stages before that,
 * first moved inside its factory by updateMineLaunching(), then climbing by itself until
 * updateMineToTop() sends it off sideways.
 */
#include "battle/enemies/ground/mEnemyCamicaze.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/SpriteToAlpha.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyCamicaze)
static const bool knownCamicaze = EnemyKinds::add<mEnemyCamicaze>({"Wheel", "Mina"});

void mEnemyCamicaze::update() {
  if (prepared && health > 0) {
    if (createdFromFactory && !finished_uplift) return updateMineToTop();
    // explode() sets health to 0, so the check above lets this happen once and leaves later frames
    // to the base class.
    if (fighting) return explode();
  }
  mEnemy::update();
}

void mEnemyCamicaze::startAttack() { fighting = true; }

// Not a kill: it counts for nothing.
void mEnemyCamicaze::explode() {
  view->deactivateCollider();
  view->playAnimation("Death");
  SoundManager::playEnemyDie(*this);
  health = 0;
  level->tower->getAttacked(*this, 0);
  didExplode = true;
}

// --- out of a factory -------------------------------------------------------------------------------

void mEnemyCamicaze::startMovingFromCarry() {
  joinBattle();
  if (view->shadow_alpha) view->shadow_alpha->object->setActive(true);
  view->activateCollider();
}

void mEnemyCamicaze::updateMineLaunching() {
  view->update();
  // The mine still hangs under the factory, so it moves in the factory's local space and is
  // carried along.
  vec2 next = view->object->localPos().xy() + speed * (speed_multiplier * world().dt);
  view->setLocalPosition(next.x, next.y);
}

void mEnemyCamicaze::updateMineToTop() {
  view->update();
  vec2 next = nextPosition();
  // The last step is cut to the target: from 535 to 545 with a target of 540, it lands on 540.
  placeEnemy(next.x, std::min(next.y, yTargetForMine));
  if (next.y < yTargetForMine) return;
  log("Current pos finished " + toText(next.y));
  finished_uplift = true;
  speed = {side == "right" ? -description->speed.x : description->speed.x, 0};
  startMoving();
}
