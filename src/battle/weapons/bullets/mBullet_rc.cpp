/*
 * Steers rockets that choose their own enemy. After a short straight start each picks somebody at
 * random, turns towards him a little every step and explodes when close; if he is lost it looks
 * for another and finally gives up. A super shot keeps to its marked place instead, where the
 * burst looks for weak points first and hurts bodies only where it breaks none. The kinds differ
 * in what their explosions do, while flight and search are shared. Explosions and being shot down
 * end in the fading of the trail, a hit on a weak point at once.
 */
#include "battle/weapons/bullets/mBullet_rc.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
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

REGISTER(mBullet_rc)
REGISTER(mBullet_rc2)
REGISTER(mBullet_rc3)

static constexpr float reach = Constants::CANNON_ROCKET_RADIUS;

void mBullet_rc::createPrefab() {
  static constexpr int thrownOut = 250;
  // The base `initialize` makes the view, so `dont_rotate_as_gun` must be set before it is called.
  createView(dont_rotate_as_gun ? thrownOut : cannon->description->id);
}

void mBullet_rc::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  mBullet::initialize(gun, pos, hitDamage, target, aim);
  // Between 750 and 850, so that rockets fired together draw apart. It must be known before
  // `setRotation`, which multiplies it into the velocity.
  speed = 800 + float(Utilities::randomInt(-50, 50));
  view->setPosition(pos.x, pos.y, Constants::Z_CANNON_ROCKET);
  setRotation(cannon->getGunRotation() + (cannon->side < 0 ? 180.f : 0.f));
}

void mBullet_rc::setRotation(float degrees) {
  view->rotateTo(degrees);
  velocity = view->direction() * speed;
}

float mBullet_rc::vulnerability(const descr_Enemy& kind) const { return kind.vulRC; }

// --- flight -----------------------------------------------------------------------------------------

void mBullet_rc::update() {
  static constexpr float startPhase = 0.5f;
  if (onDelete) return;
  if (waiting_trail) return stepTrail();
  if (!start_moving_finished && (tcounter += world().dt) >= startPhase) {
    start_moving_finished = true;
    // `searchOn` measures its patience with the same clock, so it has to start from zero.
    tcounter = 0;
    findEnemy();
  }
  vec2 next = view->getPosition() + velocity * world().dt;
  view->setPosition(next.x, next.y);
  if (start_moving_finished) rotateToEnemy();

  // Measured from the place just reached in this step, not from where the step began.
  auto isNear = [&](vec3 goal) { return (goal.xy() - next).length() <= reach; };
  if (isMegaShot) {
    if (isNear(noEnemyPos)) explodeMegaShot();
  } else if (enemy && enemy->alive()) {
    has_enemy = true;
    if (!isNear(aimPoint())) return;
    // The harm is done here; `explode` only shows the burst, plays its sound and starts the
    // fading.
    attackTarget();
    explode();
  } else {
    searchOn();
  }
}

/// Strays about its last place, and gives up in the end.
void mBullet_rc::searchOn() {
  static constexpr float patience = 2;
  tcounter += world().dt;
  findEnemy();
  if (enemy) {
    tcounter = 0;
    return;
  }
  // `exchange` lets this happen once for each loss: the rocket gets one random goal within 100
  // units of itself on both axes and keeps it. Without that the goal would jump with every step.
  if (std::exchange(has_enemy, false))
    noEnemyPos = getPosition() + vec3{Utilities::randomNumber(-100, 100), Utilities::randomNumber(-100, 100)};
  // After 2 seconds without an enemy it bursts and hurts nobody.
  if (tcounter >= patience) explode();
}

void mBullet_rc::findEnemy() {
  if (isMegaShot) return;
  bool right = cannon->side > 0;
  // The gun's own side is asked first, the other only when that is empty.
  auto found = level->getAllEnemiesFromSide(right ? "right" : "left");
  if (found.empty()) found = level->getAllEnemiesFromSide(right ? "left" : "right");
  enemy = nullptr;
  // Cleared together with the enemy, or the new one would be aimed at by a point of the old. If he
  // offers no points it stays empty and `aimPoint` falls back on his middle.
  enemytarget_link = nullptr;
  if (found.empty()) return;
  enemy = Utilities::anyOf(found);
  has_enemy = true;
  auto points = enemy->view->getAllTargetPointsInRange(100000, cannon->description->attack_type);
  if (!points.empty()) enemytarget_link = Utilities::anyOf(points);
}

/// Faster, the nearer it is.
void mBullet_rc::rotateToEnemy() {
  static constexpr float quickest = 100, lost = 5, homing = 5.5f;  // degrees a second, and its factors
  vec3 goal = !isMegaShot && enemy ? aimPoint() : noEnemyPos, at = getPosition();
  float present = view->object->angle(), turn = wrapAngle(Utilities::AngleBetweenPoints(goal, at) - present);
  // Takes the shorter way round: 270 degrees one way become 90 the other.
  if (turn > 180) turn -= 360;
  float factor = lost;
  if (isMegaShot || enemy)
    factor = homing * std::max(1.f, 2 * reach / std::max(1.f, (goal - at).xy().length()));
  // At a `dt` of 0.02 and the factor 5.5, a turn of 40 degrees gives a step of 4.4, and one of
  // 150, cut to 100, a step of 11. The factor rises within twice `reach` and is 11 at `reach`
  // itself. The limit of 1 keeps a long frame from turning it past its goal.
  float step = std::clamp(turn, -quickest, quickest) * std::min(1.f, world().dt * factor);
  setRotation(present + step);
}

// --- explosions -------------------------------------------------------------------------------------

void mBullet_rc::explode() {
  showExplosion(airExplosion());
  SoundManager::playRCRocketExplosion();
  setToWaitingTrail();
}

void mBullet_rc::attackTarget() { enemy->getAttacked(*this, {}, {}); }

void mBullet_rc3::attackTarget() {
  Blast blast{getPosition(), Constants::RC_SPLASH_DAMAGE_RADIUS, Constants::RC_SPLASH_DAMAGE_DISPERSION,
              damage};
  // Read before the direct hit, which therefore can't change who counts as a neighbour.
  auto around = level->getAllInRadius(blast.centre, blast.radius);
  mBullet_rc::attackTarget();
  for (auto& struck : around)
    if (struck != enemy) hurt(*struck, blast, false);
}

// It does no damage: `attackTarget` isn't called.
void mBullet_rc::getAttacked() {
  showExplosion(airExplosion());
  setToWaitingTrail();
}

// --- super shots ------------------------------------------------------------------------------------

/// Then it leaves no trail.
void mBullet_rc::attackWeakPoint(vWeakPoint* weakPoint) {
  weakPoint->getHitByBullet(*this);
  onDelete = true;
}

// `radius` decides who is struck, `weakPointRadius` how near to the centre a weak point must be.
// The body of this template stands here, so a caller in another source file wouldn't find it.
template <class Hurt>
void mBullet_rc::strikeAround(vec3 centre, float radius, float weakPointRadius, Hurt&& hurtBody) {
  for (auto& struck : level->getAllInRadius(centre, radius))
    if (!breakWeakPoint(*struck, centre, weakPointRadius)) hurtBody(*struck);
}

float mBullet_rc::burstRadius() const { return Constants::RC_MEGASHOT_DAMAGE_RADIUS; }
float mBullet_rc3::burstRadius() const { return Constants::RC_SPLASH_DAMAGE_RADIUS; }

void mBullet_rc::explodeMegaShot() {
  showExplosion("explodeWP");
  SoundManager::playRocketExplosionMegashotDividing(*this);
  auto& gun = *cannon->cannon_global_descriptor;
  for (int i = 0; i < gun.ms_rocket_count(); ++i) {
    auto letter = level->make<mBullet_rc>();
    // Set before `initialize`, which picks the model by it. `isMegaShot` stays false, so these
    // rockets look for enemies of their own.
    letter->dont_rotate_as_gun = true;
    letter->initialize(cannon, noEnemyPos, float(gun.attack()), nullptr, nullptr);
    // Comes after `initialize`, which has just turned the rocket the way the gun points.
    letter->setRotation(float(Utilities::randomInt(0, 361)));
  }
  setToWaitingTrail();
  Blast blast{noEnemyPos, burstRadius(), Constants::RC_SPLASH_DAMAGE_DISPERSION, damage};
  strikeAround(noEnemyPos, blast.radius, Constants::RC_MEGASHOT_DAMAGE_RADIUS,
               [&](mEnemy& struck) { hurt(struck, blast, true); });
}

void mBullet_rc2::explodeMegaShot() {
  static constexpr float radius = Constants::CANNON_ROCKETRC2_MSRADIUS;
  showExplosion(airExplosion());
  SoundManager::playRCRocketExplosion();
  setToWaitingTrail();
  vec3 centre = getPosition();
  // Those without a broken weak point take the whole damage, however far from the centre they are;
  // nothing is thrown out here.
  strikeAround(centre, radius, radius, [&](mEnemy& struck) {
    if (damage > 0) struck.getAttacked(*this, {}, Utilities::getClosestColliderPoint(struck, centre, true));
  });
}
