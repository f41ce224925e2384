/*
 * Passes an electric hit along a chain of enemies. `nextVictim` spends one of the jumps in
 * `counter` and looks around the last strike for somebody not yet in `shockedEnemies`. The bolt
 * makes a new bullet for each jump and hands these values on; the ball remains one bullet and
 * takes a new course and damage instead. Super shots don't jump: both kinds end in
 * `explodeMegaShot` at a place set beforehand. A shot frees its gun through `releaseGun`.
 */
#include "battle/weapons/bullets/mElectroShot.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mElectroShot)
REGISTER(mBullet_ec)
REGISTER(mBullet_ec3)

void mElectroShot::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  static constexpr float certain = 2;
  mBullet::initialize(gun, pos, hitDamage, target, aim);
  shock_chance = isMegaShot ? certain : cannon->cannon_global_descriptor->shock_chance();
  if (!isMegaShot && chainid == 1) reserveDamage();
}

float mElectroShot::vulnerability(const descr_Enemy& kind) const { return kind.vulEC; }

void mElectroShot::attackWeakPoint(vWeakPoint* weakPoint) { weakPoint->getHitByBullet(*this); }

Ref<mEnemy> mElectroShot::nextVictim(bool air, const std::vector<std::string>& but) {
  static constexpr float farthestJump = 200;
  // Counted down before the search, so the number covers the strike in hand: with 3 and a victim
  // found each time, the second bolt gets 2, the third gets 1 and jumps no further.
  if (--counter <= 0) return nullptr;
  return level->getNearestInRadius(noEnemyPos, air, farthestJump, shockedEnemies, but);
}

float mElectroShot::nextDamage() const {
  // With a factor of one half, 25 gives 12.5 and then 12, and 27 gives 13.5 and then 14.
  return std::nearbyint(damage * Constants::EC_CHAIN_DAMAGE_REDUCTION);
}

void mElectroShot::releaseGun() const {
  cannon->setBlockShootingAnim(false);
  if (cannon->ammo <= 0) cannon->startReloading();
}

void mElectroShot::explodeMegaShot(const std::string& effect) {
  static constexpr float radius = Constants::EC_MEGASHOT_RADIUS;
  level->prefabs->showEffect(effect, noEnemyPos);
  SoundManager::playElectroMegaShotExplode();
  for (auto& struck : level->getAllInRadius(noEnemyPos, radius))
    if (!breakWeakPoint(*struck, noEnemyPos, radius))
      struck->getAttacked(*this, {}, struck->getClosestColliderPoint(getPosition()));
}

// --- the bolt ---------------------------------------------------------------------------------------

void mBullet_ec::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  mElectroShot::initialize(gun, pos, hitDamage, target, aim);
  // A super shot may have no enemy, and its place has been set already.
  if (!isMegaShot) {
    isEnemyAir = enemy->description->isAir;
    noEnemyPos = aimPoint();
  }
  view->object->name = "ecBullet" + std::to_string(chainid);
  stretch(noEnemyPos);
}

/// There are bolts of three lengths; the next longer one is pressed together.
void mBullet_ec::stretch(vec3 to) {
  struct Length {
    const char* clip;
    float from, natural;
  };
  static constexpr Length lengths[] = {{"ec_short", 0, 150}, {"ec_mid", 150, 250}, {"ec_long", 250, 500}};
  float distance = (to - startPosition).xy().length();
  auto& bolt = lengths[distance <= 150 ? 0 : distance <= 250 ? 1 : 2];
  // At a distance of 200 the middle bolt is taken: along is 200 / 250 = 0.8, across is (200 - 150)
  // / 250 = 0.2, which leaves the thickness at 1. At 100 the short one gets 0.67 both ways. At 600
  // the long one is drawn out to 1.2 and thickened only to 1.2 / 1.16 = 1.03.
  float along = distance / bolt.natural, across = (distance - bolt.from) / bolt.natural;
  view->rotateTo(Utilities::AngleBetweenPoints(to, startPosition));
  view->object->setScale({along, along > 1 ? along / 1.16f : across > 0.5f ? across : 1});
  view->playAnimation(bolt.clip + std::string(isMegaShot ? "_ss" : ""));
}

void mBullet_ec::update() {
  static constexpr int strikingPicture = 4;
  if (onDelete) return;
  auto& clip = *view->animsprite;
  // The clip runs on in a pause: strike, jump and end may all fall into one step.
  if (!attack_event && clip.frameIndex() >= strikingPicture) strike();
  // Until a jump succeeds this searches again every frame, each search costing one of `counter`.
  if (attack_event && !chain_event && !isMegaShot) nextChain();
  if (!clip.finished()) return;
  releaseGun();
  onDelete = true;
}

void mBullet_ec::strike() {
  attack_event = true;
  if (isMegaShot) return explodeMegaShot("ec_megashot_explode");
  if (!enemy) return;
  if (enemy->alive()) {
    shockedEnemies.push_back(enemy);
    enemy->getAttacked(*this, {}, {});
  }
  enemy->addHitEffect(*this, {});
}

void mBullet_ec::nextChain() {
  auto next = nextVictim(isEnemyAir);
  if (!next) return;
  auto bolt = level->make<mBullet_ec>();
  bolt->chainid = chainid + 1;
  bolt->counter = counter;
  bolt->shockedEnemies = shockedEnemies;
  bolt->initialize(cannon, {noEnemyPos.x, noEnemyPos.y, next->targetPosition.z}, nextDamage(), next, nullptr);
  chain_event = true;
}

// --- the ball ---------------------------------------------------------------------------------------

static constexpr float ballSpeed = 1000;

void mBullet_ec3::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  mElectroShot::initialize(gun, pos, hitDamage, target, aim);
  view->object->name = "ec3Bullet" + std::to_string(chainid);
  // The course is taken while the view still has the gun's angle; only then is the picture set
  // upright.
  view->rotateAsGun();
  velocity = view->direction() * ballSpeed;
  view->object->setAngle(0);
  view->object->setScale({0.28f, 0.28f});
  view->playAnimation("electro2");
}

void mBullet_ec3::update() {
  if (onDelete) return;
  if (!moving) return grow();
  if (leaveField()) return;
  fly();
}

// The scale grows by frames, not by time: from 0.28 to 0.56, then to 0.84, and the third step
// finds it past 0.6, sets 1.7 and lets the ball go.
void mBullet_ec3::grow() {
  static constexpr float step = 0.28f, enough = 0.6f, full = 1.7f;
  float scale = view->object->scale().x;
  moving = scale >= enough;
  scale = moving ? full : scale + step;
  view->object->setScale({scale, scale});
  if (moving) releaseGun();
}

void mBullet_ec3::fly() {
  vec3 at = getPosition();
  vec2 next = at.xy() + velocity * world().dt;
  view->setPosition(next.x, next.y, enemy ? enemy->getPositionV3().z : at.z);
  if (waiting_for_targetpos && (tcounter -= world().dt) <= 0) proceedAttack();
  if (!isMegaShot || std::abs(next.x) < std::abs(noEnemyPos.x)) return;
  view->setPosition(noEnemyPos.x, noEnemyPos.y);
  explodeMegaShot("ec3_megashot_explode");
  onDelete = true;
}

void mBullet_ec3::attackEnemy(mEnemy* struck) {
  static constexpr float worthWaiting = 0.1f;
  if (isMegaShot || waiting_for_targetpos) return;
  if (std::find(shockedEnemies.begin(), shockedEnemies.end(), struck) != shockedEnemies.end()) return;
  // Done while `enemy` is still the meant target: it isn't the one struck, so the damage reserved
  // for it is given back.
  if (struck != enemy.get()) giveDamageBack();
  shockedEnemies.push_back(struck);
  noEnemyPos = enemytarget_link ? enemytarget_link->position() : struck->getPositionV3();
  enemy = struck;
  tcounter = enemytarget_link ? arrivalTime(getPosition(), noEnemyPos, velocity) : 0;
  // A touch at the edge isn't yet the aim point: 150 units straight ahead at 1000 a second take
  // 0.15 s, so it flies on; 50 units take 0.05 s and it strikes at once.
  waiting_for_targetpos = tcounter >= worthWaiting;
  if (!waiting_for_targetpos) proceedAttack();
}

void mBullet_ec3::proceedAttack() {
  waiting_for_targetpos = false;
  if (enemy) enemy->getAttacked(*this, {}, {});
  // `nextChain` reads `enemy`, which may have vanished during the wait, so that is tested first.
  onDelete = !enemy || !nextChain();
  if (onDelete && !moving) releaseGun();  // spent at the muzzle, before it was grown
}

bool mBullet_ec3::nextChain() {
  auto next = nextVictim(enemy->description->isAir, {"Rocket"});
  if (!next) return false;
  auto point =
      next->getNearestTargetPointObjectToPoint(view->getPosition(), cannon->description->attack_type);
  if (!point) return false;
  vec2 way = point->position().xy() - view->getPosition();
  // Keeps the speed at 1000: a way of (300, 400) is 500 long and becomes (600, 800). The lower
  // limit of 1 avoids a division by zero when the ball is already there.
  velocity = way * (ballSpeed / std::max(1.f, way.length()));
  damage = nextDamage();
  enemy = next;
  enemytarget_link = point;
  return true;
}
