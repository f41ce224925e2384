/*
 * Flies an enemy's shell along a quadratic Bézier curve to the tower's body or a gun's cell and
 * reports its arrival to the tower. `initialize` has to run first: it fixes the target, makes the
 * view and works out the curve from the subclass's `arc()` and `pace()`. Each `update` then moves
 * the shell on by the elapsed time until it is near enough or its time is up, and `attackTower()`
 * ends the flight. The subclasses differ in curve, sound and what they do on arrival.
 */
#include "battle/enemies/mBulletEnemy.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vBulletEnemy.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/Constants.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mBulletEnemy)
REGISTER(mBulletEnemy_Artillery)
REGISTER(mBulletEnemy_SileziaPlasma)
REGISTER(mBulletEnemy_RoboShokerPlasma)
REGISTER(mBulletEnemy_EggShock)
REGISTER(mBulletEnemy_Roy)

void mBulletEnemy::initialize(const mEnemy& from, Object& gun, const Object& muzzle, float hitDamage,
                              const TowerCellPicker::Choice& target) {
  cell_target = target.cell;
  isTargetingCell = cell_target != nullptr;
  // A cell is aimed at by its centre; without one the chosen point on the tower counts.
  target_position = cell_target ? vec3(cell_target->centrCoords) : target.point;
  base_rotator = &gun;
  startPosition = {muzzle.pos().xy(), Constants::Z_ENEMIES_BULLETS};
  damage = hitDamage;

  auto shell = level->prefabs->createBulletView(viewId(), false);
  if (!shell) throw std::runtime_error("there is no shell for id " + std::to_string(viewId()));
  view = shell->get<vBulletEnemy>();
  view->model = this;
  view->setPosition(startPosition.x, startPosition.y, startPosition.z);
  view->rotateAsGun();
  // Comes after the placing, so that no trail is drawn from where the view stood before.
  view->clearTrails();
  level->bullets.push_back(this);

  vec2 way = target_position.xy() - startPosition.xy();
  vec2 middle = arc(std::abs(way.x));
  // `arc` knows no direction, so x takes the sign of the way. With 800 to go to the left and the
  // gun at 30 degrees, the arc is (400, 107) and the bend lies 400 to the left of the start and
  // 107 above it.
  bend_ = startPosition.xy() + vec2{std::copysign(middle.x, way.x), middle.y};
  // Counts the straight distance: 800 units at a pace of 800 take one second, however high the
  // curve.
  time = way.length() / pace();
  moving = true;
  playShot(from);
}

void mBulletEnemy_Artillery::playShot(const mEnemy& from) const { SoundManager::playEnemyShoot(from); }
void mBulletEnemy_SileziaPlasma::playShot(const mEnemy& from) const {
  SoundManager::playEnemyLightning(from);
}
void mBulletEnemy_Roy::playShot(const mEnemy& from) const { SoundManager::playEnemySwarm(from); }

void mBulletEnemy::dispose() {
  if (view) level->destroyObject(view->object);
}

// --- flight -----------------------------------------------------------------------------------------

float mBulletEnemy::elevation() const {
  if (!base_rotator) return 0;
  vec2 ahead = base_rotator->toWorld({1, 0}).xy() - base_rotator->pos().xy();
  // The absolute x gives guns facing left and right the same elevation: (-1, 1) and (1, 1) are
  // both 45 degrees.
  return degrees(std::atan2(ahead.y, std::abs(ahead.x)));
}

static vec2 along(float distance, float angle) { return {distance, distance * std::tan(radians(angle))}; }

// Half as steep as the gun stands.
vec2 mBulletEnemy::arc(float distance) const { return along(distance / 2, elevation() / 2); }
// A curve leaves its start towards the bend, so this shell climbs five degrees steeper than the
// barrel.
vec2 mBulletEnemy_Artillery::arc(float distance) const { return along(distance / 2, elevation() + 5); }
vec2 mBulletEnemy_RoboShokerPlasma::arc(float distance) const { return along(distance / 2, elevation() + 5); }
vec2 mBulletEnemy_EggShock::arc(float distance) const {
  return along(distance * 0.6f, elevation()) + vec2{0, 150};
}

void mBulletEnemy::update() {
  if (!onDelete && moving) fly();
}

void mBulletEnemy::fly() {
  static constexpr float reach = 25;
  counter += world().dt;
  // With no way to go `time` is zero; taking 1 avoids the division and lets it arrive at once.
  float t = time > 0 ? counter / time : 1, rest = 1 - t;
  vec2 from = startPosition.xy(), to = target_position.xy(), before = view->getPosition();
  // The weights sum to 1; halfway they are a quarter, a half and a quarter, so the curve passes
  // below the bend without touching it.
  vec2 now = from * (rest * rest) + bend_ * (2 * rest * t) + to * (t * t);
  view->object->setAngle(degrees(std::atan2(now.y - before.y, now.x - before.x)));
  view->setPosition(now.x, now.y);
  if ((to - now).length() > reach && counter <= time) return;
  // Cleared first, so that it arrives only once.
  moving = false;
  attackTower();
}

// --- arrival ----------------------------------------------------------------------------------------

void mBulletEnemy::showExplosion() const { level->prefabs->showExplosion("explodeAir", view->object->pos()); }

void mBulletEnemy_Artillery::attackTower() {
  waiting_for_trail = true;
  // The flight is over, so the counter now measures how long the trail remains. The shell stays
  // alive but unseen for that time, while the tower takes its damage at once.
  counter = 0;
  view->sprite->setEnabled(false);
  if (view->trail_renderer) view->trail_renderer->on = false;
  showExplosion();
  level->prefabs->showEffect("TowerParts", view->object->pos());
  level->shake(10, 0.5f);
  level->tower->getAttacked(*this);
}

void mBulletEnemy_Artillery::update() {
  static constexpr float trailFade = 0.7f;
  mBulletEnemy::update();
  if (!waiting_for_trail) return;
  counter += world().dt;
  if (counter >= trailFade) onDelete = true;
}

void mBulletEnemy_SileziaPlasma::attackTower() {
  onDelete = true;
  // Shown where there is no gun to shock: on the tower's body or in an empty cell.
  if (!isTargetingCell || !cell_target->occupator)
    level->prefabs->showEffect("hitEnemyPlasmaBulletNoShock", view->object->pos());
  level->tower->getAttacked(*this);
}
void mBulletEnemy_SileziaPlasma::attackCannon(mCannon& gun) const { gun.setToShock(mCannon::bossShock); }

void mBulletEnemy_Roy::attackTower() {
  onDelete = true;
  if (!isTargetingCell) showExplosion();
  level->tower->getAttacked(*this);
}
void mBulletEnemy_Roy::attackCannon(mCannon& gun) const { gun.setRoy(); }
