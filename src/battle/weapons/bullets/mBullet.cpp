/*
 * Holds what shells share: making the view, keeping the enemy's expected health, leaving the
 * field, waiting for the trail and blast damage. initialize comes first, since it sets the gun
 * whose description picks the view. A shell doesn't remove itself here; leaveField and stepTrail
 * only set onDelete. Damage promised by reserveDamage is taken back through giveDamageBack when
 * the shell flies off the field.
 */
#include "battle/weapons/bullets/mBullet.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/guns/vBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"

REGISTER(mBullet)

void mBullet::initialize(mCannon* gun, vec3 pos, float hitDamage, mEnemy* target, vTarget* aim) {
  enemy = target;
  cannon = gun;
  startPosition = pos;
  damage = hitDamage;
  enemytarget_link = aim;
  enemytargetpos = aim ? aim->position() : vec3{};
  createPrefab();
  view->target = aim;
  view->setPosition(pos.x, pos.y, pos.z);
  // Last, so a shell whose view could not be made never gets into the list.
  level->bullets.push_back(this);
}

void mBullet::createPrefab() { createView(cannon->description->id); }

void mBullet::createView(int id) {
  auto shell = level->prefabs->createBulletView(id, isMegaShot);
  if (!shell) throw std::runtime_error("there is no shell for id " + std::to_string(id));
  view = shell->get<vBullet>();
  view->model = this;
}

void mBullet::dispose() {
  if (view) level->destroyObject(view->object);
}

vec3 mBullet::getPosition() const { return view ? view->object->pos() : vec3{}; }

void mBullet::pauseEffects() {
  if (view) view->pauseEffects();
}
void mBullet::resumeEffects() {
  if (view) view->resumeEffects();
}

float mBullet::vulnerability(const descr_Enemy& kind) const {
  return cannon && cannon->description->isFC() ? kind.vulFC : 0;
}

// --- expected damage --------------------------------------------------------------------------------

void mBullet::reserveDamage() {
  if (!enemy) return;
  ongoing_damage = enemy->calculateDamage(*this);
  // With 30 expected, nexthealth falls from 100 to 70 before the shell arrives; giveDamageBack
  // restores the 100.
  if (enemy->description->calculate_ongoing_damage) enemy->nexthealth -= ongoing_damage;
}

void mBullet::giveDamageBack() {
  if (enemy && enemy->description->calculate_ongoing_damage) enemy->nexthealth += ongoing_damage;
  // Zeroed so that a second call adds nothing.
  ongoing_damage = 0;
}

// --- flight -----------------------------------------------------------------------------------------

vec3 mBullet::aimPoint() const {
  // The linked target goes first, then the enemy, then the point stored by initialize.
  if (enemytarget_link) return enemytarget_link->position();
  return enemy ? enemy->targetPosition : enemytargetpos;
}

bool mBullet::leaveField() {
  static constexpr float margin = 20;
  vec3 at = getPosition(), left = level->leftBound, right = level->rightBound;
  // The upper edge is the lower one mirrored: with left.y at -400, y may run from -420 to 420.
  if (at.x <= right.x + margin && at.x >= left.x - margin && at.y <= margin - left.y &&
      at.y >= left.y - margin)
    return false;
  giveDamageBack();
  onDelete = true;
  return true;
}

float mBullet::arrivalTime(vec3 from, vec3 to, vec2 velocity) {
  vec3 way = to - from;
  // The longer axis avoids dividing by a tiny or zero part: a way of (300, 0) at (600, 0) takes
  // 0.5 s.
  bool alongX = std::abs(way.x) >= std::abs(way.y);
  float distance = alongX ? way.x : way.y, speed = alongX ? velocity.x : velocity.y;
  return speed == 0 ? 0 : std::abs(distance / speed);
}

void mBullet::setToWaitingTrail() {
  // The shell is hidden but lives on until stepTrail has counted enough seconds.
  waiting_trail = true;
  trailcounter = 0;
  view->hideShell();
}

void mBullet::stepTrail(float seconds) {
  trailcounter += world().dt;
  if (trailcounter >= seconds) onDelete = true;
}

// --- blasts -----------------------------------------------------------------------------------------

bool mBullet::breakWeakPoint(mEnemy& struck, vec3 centre, float radius) {
  for (auto& weakPoint : struck.getAllWeakPointsForCannon(*cannon)) {
    // Only the first weak point in reach is struck, in list order; one exactly at the radius still
    // counts.
    if ((weakPoint->object->pos() - centre).xy().length() > radius) continue;
    attackWeakPoint(weakPoint);
    return true;
  }
  return false;
}

bool mBullet::hurt(mEnemy& struck, const Blast& blast, bool showAtHit) {
  // Seen from the shell, which in a rocket's super shot stands a little before the blast's centre.
  vec3 reached = Utilities::getClosestColliderPoint(struck, getPosition(), true);
  float distance = (reached - blast.centre).xy().length();
  float least = blast.damage * blast.dispersion;
  // Damage 100, dispersion 0.4, radius 50: 100 at the centre, 70 at 25, 40 at the edge and less
  // beyond it. It goes into the member because getAttacked receives the shell itself.
  damage = least + std::abs(blast.damage - least) * (1 - distance / blast.radius);
  if (damage < 1) return false;
  struck.getAttacked(*this, {}, showAtHit ? reached : vec3{});
  return true;
}

void mBullet::showExplosion(const std::string& effect) const {
  level->prefabs->showEffect(effect, getPosition());
}

std::string mBullet::airExplosion() { return "explodeAir" + std::to_string(Utilities::randomInt(1, 4)); }
