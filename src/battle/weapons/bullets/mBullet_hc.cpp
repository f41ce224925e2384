/*
 * Moves shells along an arc fixed at launch and lets them burst where it ends. `initialize`
 * settles the landing point and builds the arc, `update` flies it step by step, and on arrival the
 * kind's own `arrive` sets off the explosion. The burst hurts the shell's own enemy in full,
 * wherever he stands by then, and others by their distance. The heavy gun's super shot breaks off
 * its flight and makes three new shells, which go through the same steps.
 */
#include "battle/weapons/bullets/mBullet_hc.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mArcShell)
REGISTER(mBullet_hc)
REGISTER(mBullet_lc)

// --- the arc ----------------------------------------------------------------------------------------

void mArcShell::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  mBullet::initialize(gun, pos, hitDamage, target, aim);
  view->rotateAsGun();
  isAirTarget = aim && aim->isAirTarget;
  if (!isMegaShot) reserveDamage();

  // The end point is taken once: an enemy that walks on doesn't bend the arc.
  arc = {pos.xy(), landingPoint().xy(), barrelTurn()};
  counter = 0;
  moving = true;
}

vec3 mArcShell::landingPoint() const {
  if (isMegaShot || !enemy) return explosingPoint;
  vec3 aim = aimPoint();
  // On the ground the shell comes down at the enemy's sorting depth; only an air target is met at
  // the height of the aim point.
  return {aim.x, isAirTarget ? aim.y : enemy->view->getYForSorting()};
}

// A quaternion's z is the sine of half the angle: a barrel at 60 degrees gives sin 30 = 0.5.
float mArcShell::barrelTurn() const { return std::sin(radians(cannon->getGunRotation()) / 2); }

void mArcShell::update() {
  if (onDelete || !moving) return;
  if (!hasReached(arc.end, 1)) return fly();
  moving = false;
  arrive();
}

bool mArcShell::hasReached(vec2 point, float share) const {
  static constexpr float closeEnough = 25;
  // The clock ends the flight even if a long frame carries the shell across the circle of 25
  // units. With an arc of 2 seconds and a share of 0.6 it does so after 1.2.
  return counter > share * arc.seconds() || (view->getPosition() - point).length() <= closeEnough;
}

void mArcShell::fly() {
  counter += world().dt;
  vec2 next = arc.at(counter / arc.seconds()), at = view->getPosition();
  // Turned before it is moved, since the angle runs from the old place to the next.
  view->rotateTo(Utilities::AngleBetweenPoints3(next.x, next.y, at.x, at.y));
  view->setPosition(next.x, next.y);
}

// --- the burst --------------------------------------------------------------------------------------

void mArcShell::calculateExplosion() {
  showExplosion(isAirTarget ? airExplosion() : groundExplosion());
  explosionAttack();
}

void mArcShell::explosionAttack() {
  SoundManager::playHeavyGunExp();
  Blast blast{getPosition(), radius, damage_dispersion, damage};
  // Listed before anybody is hurt, so the direct hit can't change who is in the circle.
  auto around = level->getAllInRadius(blast.centre, radius, true);
  if (enemy && enemy->alive()) {
    enemy->getAttacked(*this, {}, {});
    afterHit(*enemy, true);
  }
  for (auto& struck : around) {
    // The shell's own enemy has had his full share above and must not be hit twice.
    if (struck == enemy || struck->description->name == "Boss_Bagger") continue;
    if (hurt(*struck, blast, isMegaShot)) afterHit(*struck, false);
  }
}

// --- the heavy gun's --------------------------------------------------------------------------------

void mBullet_hc::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  auto& record = *gun->cannon_global_descriptor;
  damage_dispersion = Constants::HC_SPLASH_DAMAGE_DISPERSION + record.HCSplashDamageBonus;
  radius = record.hc_splash_radius();
  mArcShell::initialize(gun, pos, hitDamage, target, aim);
}

float mBullet_hc::vulnerability(const descr_Enemy& kind) const { return kind.vulHC; }

std::string mBullet_hc::groundExplosion() const { return cannon->description->id < 22 ? "hitHG1" : "hitHG2"; }

void mBullet_hc::update() {
  static constexpr float splitAt = 0.6f;  // of its flight
  static const std::string splitting = "msHCdesol";
  if (onDelete) return;
  if (waiting_trail) return stepTrail();
  // With `moving` off, `mArcShell::update` returns at once, so the big shell doesn't reach
  // `arrive` and its damage is dealt by the three alone. It stays until the clip is over, then its
  // trail fades.
  if (moving && splits() && hasReached(arc.ahead(splitAt), splitAt)) {
    moving = false;
    explosionDividing();
    view->playAnimation(splitting);
  }
  mArcShell::update();
  if (splits() && view->hasClipFinished(splitting) == GunClip::Finished) setToWaitingTrail();
}

void mBullet_hc::arrive() {
  calculateExplosion();
  setToWaitingTrail();
}

void mBullet_hc::explosionDividing() {
  SoundManager::playHeavyGunDividing();
  float apart = Constants::HC_SSRADIUS + cannon->cannon_global_descriptor->HCSSRadiusBonus;
  for (int i = 0; i < 3; ++i) {
    auto shell = level->make<mBullet_hc>();
    // Both must be set before `initialize`, which reads them for the landing point and the turn of
    // the barrel. `chainpos` also keeps the three from splitting again.
    shell->chainpos = shell->isMegaShot = true;
    // With 100 between them they come down at -100, 0 and +100 from the marked place.
    shell->explosingPoint = explosingPoint + vec3{apart * float(i - 1), 0};
    shell->initialize(cannon, getPosition(), damage, nullptr, nullptr);
    shell->view->sprite->set("bullet_expl");
    shell->view->object->name = "subHCBullet" + std::to_string(i);
  }
}

void mBullet_hc::getAttacked() {
  moving = false;
  giveDamageBack();
  showExplosion(airExplosion());
  setToWaitingTrail();
}

// --- the plasma gun's -------------------------------------------------------------------------------

void mBullet_lc::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  auto& record = *gun->cannon_global_descriptor;
  damage_dispersion = Constants::LC_SPLASH_DAMAGE_DISPERSION + record.LCSplashDamageBonus;
  radius = record.lc_splash_radius();
  mArcShell::initialize(gun, pos, hitDamage, target, aim);
}

/// It flies twice as fast as the heavy gun's.
void mBullet_lc::update() {
  // `fly` adds the same step again, so at a `dt` of 0.02 the counter grows by 0.04 and an arc of 2
  // seconds takes about 1.
  if (moving) counter += world().dt;
  mArcShell::update();
}

void mBullet_lc::arrive() {
  calculateExplosion();
  onDelete = true;
}

void mBullet_lc::afterHit(mEnemy& struck, bool itsOwnEnemy) {
  // Neighbours hurt by an ordinary shell don't catch fire; those hurt by a super shot do.
  if (itsOwnEnemy || isMegaShot) struck.startBurning();
}
