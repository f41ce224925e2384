/*
 * Takes soldiers through a fall from the digger, the common enemy step and an end that depends on
 * what hit them. A soldier made for the carriage has a view but joins the battle only in
 * `startFalling`; `stepFall` then replaces the common step until he has landed and walks. The hits
 * handled here set `deathanim` before `die()` can run, because `deathState()` passes it on to the
 * base class. The rocket soldier shares all this, but fires once and is then replaced by a new
 * enemy.
 */
#include "battle/enemies/ground/mEnemyUnit1.hpp"

#include "battle/enemies/air/mEnemyRocket.hpp"
#include "battle/hud/gui_battleDamageNumber.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/ground/vUnit1.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/bullets/mElectroWave.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyUnit1)
REGISTER(mEnemyUnit3)
static const bool knownUnit1 =
    EnemyKinds::add<mEnemyUnit1>({"Unit1", "Unit2"}) && EnemyKinds::add<mEnemyUnit3>({"Unit3"});

/// One of two ways to fall.
static std::string either(const std::string& death) {
  return death + std::to_string(Utilities::randomInt(1, 3));
}

// --- the step ---------------------------------------------------------------------------------------

void mEnemyUnit1::update() {
  // Waiting in the carriage he has not joined the battle, so `prepared` is false and nothing moves
  // him.
  if (!prepared) return;
  if (health > 0 && falling_state != OnFoot) return stepFall();
  // Once `toAlpha` is set, the base step starts the time limit after which the body is removed.
  if (health <= 0 && view->hasFinished(deathanim)) view->toAlpha = true;
  mEnemy::update();
}

// --- out of the digger ------------------------------------------------------------------------------

void mEnemyUnit1::createFromDescriptionBagger(Ptr<descr_Enemy> kind, float, float,
                                              const std::string& fromSide) {
  // Same order as in the base class, but without `joinBattle` and `startMoving`; `startFalling`
  // makes up for the first and the landing for the second.
  takeDescription(std::move(kind), fromSide);
  makeView();
  turnToSide();
  view->deactivateCollider();  // shots at the carriage leave him out
}

void mEnemyUnit1::startFalling(float y) {
  joinBattle();
  view->activateCollider();
  falling_y = y;
  falling_state = Falling;
  // Only a direction, which `stepFall` multiplies by its pace. The walking speed is set anew after
  // the landing.
  speed = {0, -1};
  view->playAnimation("Fly");
}

void mEnemyUnit1::stepFall() {
  static constexpr float pace = 300;
  if (falling_state == Falling) {
    vec2 next = getPosition() + speed * (pace * world().dt);
    // The height is clamped but the test below uses the raw value: with an end at -200, a step to
    // -203 puts him at -200 and starts the landing.
    placeEnemy(next.x, std::max(next.y, falling_y));
    if (next.y > falling_y) return;
    falling_state = Landing;
    view->playAnimation("Land");
  } else if (view->hasFinished("Land")) {
    falling_state = OnFoot;
    speed = {-description->speed.x, description->speed.y};
    startMoving();
  }
}

bool mEnemyUnit1::invulnerable() const { return falling_state != OnFoot || mEnemy::invulnerable(); }

// --- hits -------------------------------------------------------------------------------------------

void mEnemyUnit1::getAttacked(mBullet& bullet, vec3, vec3) {
  if (!alive()) return;
  float damage = calculateDamage(bullet);
  takeEffects(bullet);
  // The whole damage goes to his health; armor is not looked at.
  health -= damage;
  gui_battleDamageNumber::show(gui_battleDamageNumber::usual, toText(damage), targetPosition);
  showHit(bullet);
  if (health > 0) return;
  countKill(bullet);
  // Has to be set before `die()`, and uses his position relative to the bullet's.
  deathanim = deathBy(bullet);
  bullet.addKilledEnemy(this);
  bool storm = dynamic_cast<const mElectroWave*>(&bullet);
  playDeathSound(storm ? "ec" : bullet.cannon ? bullet.cannon->description->cannonline : "");
  die();
}

void mEnemyUnit1::showHit(mBullet& bullet) {
  auto* gun = bullet.cannon ? bullet.cannon->description.get() : nullptr;
  // Bullets without a gun, and those of other gun lines, get the common hit effect and are not
  // ended here.
  if (!gun || !(gun->isMC() || gun->isPC() || gun->isSC())) {
    addHitEffect(bullet, {});
    return;
  }
  auto dust = level->prefabs->showEffect("hitMGMan", targetPosition - vec3{0, 0, 1});
  dust->anim->play(either("hitMGman"));
  if (!gun->isSC()) bullet.onDelete = true;  // saws know themselves when they end
}

std::string mEnemyUnit1::deathBy(const mBullet& bullet) const {
  auto* gun = bullet.cannon ? bullet.cannon->description.get() : nullptr;
  if (gun && gun->isSC()) return either("DeathSaw");
  if (gun && gun->isHC()) return thrownFrom(bullet.getPosition().x);
  return either("Death");
}

/// "FW" throws him to the right.
std::string mEnemyUnit1::thrownFrom(float x) const {
  // The suffix follows the number: a blast at 100 against a soldier at 150 gives a name such as
  // "DeathBoom1FW".
  return either("DeathBoom") + (x < getPosition().x ? "FW" : "");
}

void mEnemyUnit1::getAttacked(mEnemy& source, vec3, vec3) {
  if (!alive()) return;
  // Set even if he survives; the next hit handled here overwrites it. It must precede the base
  // call, which may kill him.
  deathanim = thrownFrom(source.getPosition().x);
  mEnemy::getAttacked(source, targetPosition, {});
}
void mEnemyUnit1::getAttackedByVictor() {
  if (!alive()) return;
  deathanim = either("Death");
  mEnemy::getAttackedByVictor();
}
void mEnemyUnit1::getAttackedByLaser() {
  if (!alive()) return;
  deathanim = either("Death");
  mEnemy::getAttackedByLaser();
}

void mEnemyUnit1::countKill(const mBullet& bullet) const {
  mEnemy::countKill(bullet);
  if (bullet.isMegaShot && bullet.cannon && bullet.cannon->description->isHC()) count(Medal::SoldiersByHC);
}

void mEnemyUnit1::playDeathSound(const std::string& line) const {
  SoundManager::playInfantryDie(*this, line);
}

// --- the rocket soldier -----------------------------------------------------------------------------

void mEnemyUnit3::updateEnemyFighting() {
  auto& soldier = viewAs<vUnit3>();
  // Tested before the end of the animation, so that a long step covering both still lets the
  // rocket go before he is replaced.
  if (!rocket_launched && soldier.hasReachedRocketFrame()) launchRocket();
  if (!soldier.hasFinished("Fire")) return;
  // The rifleman takes his place without adding to the assault's power. The rocket soldier is
  // removed without `die()`, so the change does not pass as a death.
  bringIn("Unit2", getPosition(), false);
  soldier.createRocketBazooka();
  soldier.object->setActive(false);
  onDelete = true;
}

void mEnemyUnit3::launchRocket() {
  rocket_launched = true;
  mEnemyRocket::launch(*this, viewAs<vUnit3>().rocket_position->pos(), side == "left" ? 22.f : -22.f);
}
