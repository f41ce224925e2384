/*
 * Flies one shell that does all the harm, with four pellets around it that only fly and burst.
 * `initialize` launches the shell and sends each pellet to a random spot near the strike; `fly`
 * moves them together. An ordinary shell strikes around the enemy it meets, a super shot around
 * its marked place, and both end there. `dispose` clears away whatever views are left.
 */
#include "battle/weapons/bullets/mBullet_pc.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/Utilities.hpp"

REGISTER(mBullet_pc)

static constexpr float speed = 5000, splashRadius = Constants::PC_SPLASH_RADIUS;

void mBullet_pc::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  mBullet::initialize(gun, pos, hitDamage, target, aim);
  view->object->name = "bulletpc_main";
  launch(speed);
  if (!isMegaShot) reserveDamage();
  // A super shot has its goal in `noEnemyPos`, so that must be set by now.
  vec3 strike = isMegaShot ? noEnemyPos : aimPoint();
  expectHitAt(strike);
  for (int i = 0; i < 4; ++i) addPellet(strike);
}

float mBullet_pc::vulnerability(const descr_Enemy& kind) const { return kind.vulPC; }

// --- the strike -------------------------------------------------------------------------------------

void mBullet_pc::arrive() {
  if (isMegaShot)
    attackMegaShot();
  else
    attackEnemy(enemy);
}

/// Its own enemy takes all of it, others what an ordinary shell does. A super shot may have no enemy of its
/// own; then everybody takes all.
void mBullet_pc::attackEnemy(mEnemy* struck) {
  if (struck != enemy.get()) giveDamageBack();
  if (!struck) return;
  // Kept because the loop overwrites `damage`, which the enemies read when they are hit. Launched
  // with 120 from a gun whose `attack()` gives 80, the shell takes 120 from its own enemy and 80
  // from the others, in whatever order they are listed.
  float launchDamage = damage;
  auto hit = level->getAllInRadius(struck->targetPosition, splashRadius);
  // Its own enemy is out of the circle, so the blow expected for him won't come.
  if (std::find(hit.begin(), hit.end(), enemy) == hit.end()) giveDamageBack();
  for (auto& each : hit) {
    bool inFull = !enemy || each == enemy;
    damage = inFull ? launchDamage : float(cannon->cannon_global_descriptor->attack());
    each->getAttacked(*this, {}, enemytarget_link ? vec3{} : each->targetPosition);
  }
  deactivated = onDelete = true;
}

void mBullet_pc::attackMegaShot() {
  for (auto& each : level->getAllInRadius(noEnemyPos, splashRadius)) {
    // A weak point for this gun takes the hit in place of the body, so one enemy doesn't suffer
    // both.
    if (auto weakPoint = each->view->getWeakPointForCannon(*cannon))
      weakPoint->getHitByBullet(*this);
    else
      each->getAttacked(*this, {}, Utilities::getClosestColliderPoint(*each, noEnemyPos, true));
  }
  deactivated = onDelete = true;
}

/// A weak point on its way: the shell passes the body and strikes where it was aimed.
bool mBullet_pc::checkWeakPointIntersection(mEnemy* struck) {
  static constexpr float reach = 100;
  // The answer is stored as well as returned: a call that finds no weak point ahead lifts the lock
  // again.
  return waitingForWeakPoint = !weakPointsAhead(*struck, reach).empty();
}

// --- pellets ----------------------------------------------------------------------------------------

void mBullet_pc::addPellet(vec3 target) {
  auto pellet = level->prefabs->createBulletView(cannon->description->id, isMegaShot)->get<vBullet>();
  auto scatter = [](float around) {
    return Utilities::randomNumber(around - splashRadius, around + splashRadius);
  };
  vec3 to{scatter(target.x), scatter(target.y), startPosition.z};
  // Without this the pellets would touch enemies as the shell does.
  pellet->deactivateCollisions();
  pellet->rotateTo(Utilities::AngleBetweenPoints(to, startPosition));
  pellet->setPosition(startPosition.x, startPosition.y, startPosition.z);
  // Needs the turn above, as the direction comes from the view. A spot 2500 units straight to the
  // side is reached at 5000 a second after 0.5 seconds.
  vec2 way = pellet->direction() * speed;
  pellets.push_back({pellet, way, arrivalTime(startPosition, to, way)});
}

void mBullet_pc::fly() {
  mStraightBullet::fly();
  // A pellet that bursts leaves the list in the same step, so `dispose` doesn't meet its destroyed
  // view.
  std::erase_if(pellets, [&](Pellet& pellet) {
    vec2 next = pellet.view->getPosition() + pellet.velocity * world().dt;
    pellet.view->setPosition(next.x, next.y);
    if (tcounter < pellet.time) return false;
    burst(pellet.view);
    return true;
  });
}

void mBullet_pc::burst(const Ref<vBullet>& shot) const {
  // The place is copied first, because the view's object is destroyed at the end.
  vec3 at = shot->object->pos() - vec3{0, 0, 1};
  if (isMegaShot)
    level->prefabs->showEffect("explodeAir1", at);
  else
    level->prefabs->showEffect("hitMG", at)->anim->play("hitMGsteel1");
  level->destroyObject(shot->object);
}

/// The end of a battle takes it out of the air, where it strikes nothing.
void mBullet_pc::dispose() {
  // The shell's own view joins the pellets to share their end: they burst if the shell was marked
  // for deletion, and vanish without an effect if not.
  pellets.push_back({view, {}, 0});
  for (auto& pellet : pellets)
    if (pellet.view) onDelete ? burst(pellet.view) : level->destroyObject(pellet.view->object);
  pellets.clear();
}
