// How a gun finds its target, turns, fires and reloads, and how it comes to its super shot.
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"

// Drives a gun from its choice of target to the next full magazine. `updatingFuncShoot` counts
// down the pause, drops a lost target, searches for another and calls `shoot`; the bullet comes
// later, when `stepFireClip` sees the clip reach its bullet time and runs `createBullet`. An
// ordinary bullet sets the pause anew, spends a round and adds steam, and an empty magazine starts
// a reload that holds back aiming and firing. While `inMegashot` is set the gun never counts as
// reloading, and its bullet needs no live enemy.
float mCannon::range() const { return cannon_global_descriptor->locator_range_full(); }
float mCannon::getGunRotation() const { return view->barrel() * float(side); }

// --- targets ----------------------------------------------------------------------------------------

void mCannon::findEnemy() {
  if (!GameControl_battle::inGame() || (lockedEnemy && !takesNearest())) return;
  Ref<mEnemy> nearest;
  float distance = 0;
  for (auto& enemy : level->enemies) {
    float x = std::abs(enemy->getPosition().x);
    // Distance is the absolute x alone; height doesn't count. With enemies at -300, -200 and -200
    // the second wins, since the third fails `x >= distance`. Until one is found `distance` isn't
    // consulted, so its 0 shuts nobody out.
    if ((nearest && x >= distance) || !isWithinSight(*enemy) || !isAbleToShoot(*enemy)) continue;
    nearest = enemy;
    distance = x;
  }
  // An empty search passes null, which `lockOn` ignores, so a lock that still holds isn't lost.
  lockOn(nearest);
}

void mCannon::lockOn(mEnemy* enemy) {
  if (!enemy) return;
  rotationcounter = 0;
  // The same enemy keeps its aim point; otherwise a gun that searches in every pass would pick a
  // new one each time.
  if (enemy == lockedEnemy.get()) return;
  lockedEnemy = enemy;
  chooseEnemyTargetPoint();
}

bool mCannon::isWithinSight(const mEnemy& enemy) const {
  float x = enemy.getPosition().x;
  // Column 0 answers for negative x, column 2 for positive x. From column 1 nobody is in sight,
  // nor is an enemy at exactly 0 from either side.
  bool onItsSide = (cell->col == 0 && x < 0) || (cell->col == 2 && x > 0);
  return onItsSide && enemy.alive() && enemy.nexthealth > 0 && isGameFor(enemy) &&
         enemy.hasTargetPointInRange(range(), description->attack_type);
}

bool mCannon::isAbleToShoot(const mEnemy& enemy) const {
  if (enemy.isAboveView() || enemy.isHidden() || enemy.invulnerable() || !enemy.prepared) return false;
  return view->isInReach(view->getAngToPoint(enemy.targetPosition.x, enemy.targetPosition.y));
}

bool mCannon::isEnemyInRange() const { return view->fire_angle_verification && checkEnemyXPosition(); }

bool mCannon::checkEnemyXPosition() const {
  // The aim point counts before the enemy's own position: with a range of 500, an enemy at 520
  // stays a target through a point at 480. Without a point the lock must not be null.
  float x = enemy_target_point ? enemy_target_point->position().x : lockedEnemy->getPosition().x;
  return std::abs(x) <= range();
}

void mCannon::chooseEnemyTargetPoint() {
  if (!lockedEnemy || !lockedEnemy->alive()) return;
  auto points = lockedEnemy->view->getAllTargetPointsInRange(range(), description->attack_type);
  if (points.empty()) return;
  enemy_target_point = view->enemy_target = Utilities::anyOf(points);
}

vec3 mCannon::aimPoint() const {
  return enemy_target_point ? enemy_target_point->position() : lockedEnemy->targetPosition;
}

void mCannon::setLockedEnemyToNull() {
  lockedEnemy = nullptr;
  enemy_target_point = view->enemy_target = nullptr;
  playAnimationIdle();
  setBlockShootingAnim(false);
  // A loaded gun leaves its barrel where it is for this many seconds; only then does
  // `updateRotations` take it back to zero.
  rotationcounter = 0.7f;
}

void mCannon::dropTarget(std::string_view reason) {
  test_last_nullenemy = reason;
  setLockedEnemyToNull();
}

// --- turning ----------------------------------------------------------------------------------------

void mCannon::updateRotations() {
  bool loaded = !reloading();
  if (loaded && lockedEnemy && lockedEnemy->alive())
    rotateToEnemy();
  else if (loaded && !lockedEnemy && rotationcounter > 0)
    rotationcounter -= world().dt;
  else
    view->rotateToZero();
}

void mCannon::rotateToEnemy() {
  vec3 point = aimPoint();
  view->rotateToPoint(point.x, point.y, vCannon::trackingSpeed);
  if (!view->isTargetInAngleReach()) setLockedEnemyToNull();
}

// --- the fire cycle ---------------------------------------------------------------------------------

void mCannon::updatingFuncShoot() {
  // Counted before the reload check, so the pause runs on while the gun reloads.
  if (attackSpeedcounter > 0) attackSpeedcounter -= world().dt;
  if (reloading()) return;
  if (lockedEnemy) {
    if (!GameControl_battle::inGame()) return dropTarget("game pause");
    if (auto reason = whyToDropIt(); !reason.empty()) {
      dropTarget(reason);
    } else {
      // `whyToDropIt` has just passed the x, so only the angle can fail here. Until it fits, even
      // a gun that takes the nearest doesn't look for another.
      if (!isEnemyInRange()) return;  // the barrel is still turning
      if (attackSpeedcounter <= 0 && isLoadedForShot()) shoot();
      if (!takesNearest()) return;
    }
  }
  findEnemy();
}

std::string_view mCannon::whyToDropIt() const {
  if (!lockedEnemy->alive()) return "dead";
  if (lockedEnemy->nexthealth <= 0) return "will dead";
  if (!isAbleToShoot(*lockedEnemy)) return "cant shoot";
  return checkEnemyXPosition() ? "" : "wrong x";
}

void mCannon::playFire() {
  view->playAnimation("fire");
  setBlockShootingAnim(true);
}

void mCannon::stepFireClip() {
  if (view->hasReachedBulletTime() == GunClip::Finished) createBullet();
  if (view->hasClipFinished("fire") != GunClip::Finished) return;
  setBlockShootingAnim(false);
  onFireClipEnd();
  if (ammo <= 0) startReloading();
}

void mCannon::createBullet() {
  // Set before the check below, so a shot whose target has died costs the pause but no round.
  attackSpeedcounter = shotInterval();
  if (!inMegashot && (!lockedEnemy || !lockedEnemy->alive())) return onShotLost();
  auto bullet = makeBullet();
  bullet->isMegaShot = inMegashot;
  auto& gun = *cannon_global_descriptor;
  if (inMegashot) {
    auto enemy = superShotEnemy();
    bullet->initialize(this, bulletStart(), float(gun.megaShotDamage()), enemy,
                       enemy ? enemy_target_point : nullptr);
    afterMegaShotBullet();
  } else {
    vec3 start = bulletStart();  // before a reload lowers the barrel
    spendRound();
    bullet->initialize(this, start, float(gun.attack()), lockedEnemy, enemy_target_point);
    addEnergy();
    afterShot();
  }
  view->sparkThis();
}

vec3 mCannon::bulletStart() const {
  vec3 muzzle = view->getBulletPos();
  return inMegashot ? vec3{muzzle.x, muzzle.y, Constants::Z_ENEMIES} : muzzle;
}

float mCannon::shotInterval() const { return hastened(description->attack_speed); }

float mCannon::hastened(float interval) {
  return GameControl_battle::self->perm3 ? interval * (1 - Constants::PERM3_ATTACK_SPEED_MULT) : interval;
}

// --- reloading --------------------------------------------------------------------------------------

bool mCannon::reloading() const {
  if (moveToFinish || moving || inMegashot) return false;
  // In column 1 a magazine that isn't full counts as reloading even while `reloadingState` is 0,
  // so the gun tops up there and doesn't fire.
  bool toppingUp = cell && cell->col == 1 && ammo < cannon_global_descriptor->ammo();
  return reloadingState == 1 || toppingUp;
}

void mCannon::startReloading() {
  // A second call must not set `ammochargecounter` back, or the time already counted towards a
  // round would be lost.
  if (reloadingState != 0) return;
  ammo = 0;
  reloadingState = 1;
  ammochargecounter = 0;
  view->rotateToZero();
  playAnimationReloading();
  setBlockShootingAnim(false);
  if (!level->TUTORIAL_ACTIVE) level->tutorial_control->onTrigger("gun_ammo_expire");
}

/// Faster in the shaft, but for a magazine that is only topped up there.
float mCannon::secondsPerRound() const {
  bool hastens = GameControl_battle::self->perm3;
  // With 10 seconds for 5 rounds this gives 2 a round. In column 1 without perm3 an emptied gun
  // then needs 1, a top-up 3; perm3 spares the top-up its factor of 1.5. The maximum keeps a
  // magazine size of 0 from becoming the divisor.
  float seconds = cannon_global_descriptor->reload_time() / std::max(1.f, cannon_global_descriptor->ammo());
  if (hastens) seconds *= Constants::PERM3_RELOAD_MULT;
  if (cell->col != 1) return seconds;
  if (reloadingState == 1) return seconds * 0.5f;
  return hastens ? seconds : seconds * 1.5f;
}

void mCannon::updatingFuncReloading() {
  if (!GameControl_battle::inGame()) return;
  float perRound = secondsPerRound(), full = cannon_global_descriptor->ammo();
  ammochargecounter += world().dt;
  if (ammochargecounter < perRound) return;
  // A long frame can load several rounds: at 0.5 seconds a round, 1.25 seconds give 2, and the
  // reset below drops the odd 0.25. A time of 0 fills the magazine without dividing by it.
  ammo = perRound > 0 ? std::min(full, ammo + std::floor(ammochargecounter / perRound)) : full;
  ammochargecounter = 0;
  // Only a full magazine ends the reload, so a gun that ran empty can't fire as soon as its first
  // round is back.
  if (ammo >= full) reloadingState = 0;
}

// --- steam and super shot ---------------------------------------------------------------------------

void mCannon::addEnergy() {
  if (!level->is_ms_unlocked) return;
  // In thousandths, or what rounding takes away would cost another shot.
  float charge = std::nearbyint((energyCharge + cannon_global_descriptor->steam_add()) * 1000) / 1000;
  energyCharge = std::clamp(charge, 0.f, description->energyMax);
}

bool mCannon::megaShotCharged() const { return energyCharge >= description->energyMax; }

void mCannon::handleMouseDown(vec2 point) {
  if (!view->checkMegaShotAvaiability()) {
    blockShootingMS = false;
    return;
  }
  bool onItsSide = cell->col == 2 ? point.x >= 0 : point.x <= 0;
  if (!onItsSide || !view->isPointsInMegashotRange(point.x, point.y)) return;
  view->updateTargetPosition(point);
  blockShootingMS = true;
}

// False means the super shot is refused and no steam spent, so callers must stop there. During the
// tutorial only a call that passes true gets through.
bool mCannon::beginMegaShot(bool itsTutorialStep) {
  if (level->TUTORIAL_ACTIVE) {
    if (!itsTutorialStep) {
      GameControl_battle::self->unLockObject(true);
      return false;
    }
    level->tutorial_control->onTutorialEvent({"cannon_megashot", 0, 0, this});
  }
  inMegashot = true;
  msAnimTargetPos = view->getMegaShotTargetPosition();
  energyCharge = 0;
  view->rotateToMark(msAnimTargetPos);
  return true;
}

/// One bullet: `createBullet` ends it.
void mCannon::stepMegaShot() { stepFireClip(); }

// --- rest clips -------------------------------------------------------------------------------------

void mCannon::playAnimationIdle() { view->playAnimation("idle"); }
void mCannon::playAnimationReloading() { view->playAnimation("idle"); }
void mCannon::playCannonMovingAnimation() { view->playAnimation("idle"); }
