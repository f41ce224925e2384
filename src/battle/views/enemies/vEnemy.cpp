/*
 * Links an enemy's model to what is seen of it: life bar, marks, effects, hit boxes, target points
 * and weak points. created checks the prefab's fields, the boxes enlist themselves, and initialize
 * then stores the model, which update and others read, so it must come before them. update passes
 * the aiming place to the model and takes from it which effects are on. Range and cannon questions
 * build on getAllTargetPointsInRange and getAllWeakPointsForCannon, so a change to either filter
 * reaches the methods built on it.
 */
#include "battle/views/enemies/vEnemy.hpp"

#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/enemies/parts/vDeathParts.hpp"
#include "battle/views/enemies/parts/vHealthEnemy.hpp"
#include "battle/views/enemies/parts/vMinorPlank.hpp"
#include "battle/views/enemies/parts/vTarget.hpp"
#include "battle/views/stage/gameEffect.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "engine/anim/machine.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/SpriteToAlpha.hpp"
#include "shell/Utilities.hpp"

REGISTER(vEnemy)

void vEnemy::need(bool isThere, const std::string& what) const {
  if (!isThere) throw std::runtime_error(object->name + " has no " + what);
}

void vEnemy::created() {
  need(target, "'target'");
  need(selected, "'selected'");
  need(lifebar_container, "'lifebar_container'");
  need(!target_points.empty(), "target points");
  need(shotEffect || !separateShotEffect, "'shotEffect'");
}

void vEnemy::initialize(mEnemy* enemy) {
  need(!box_collider_list.empty(), "hit box");  // known only now: the boxes enlist themselves
  // Set before the rest: findWeakPoints hands the model on to each weak point.
  model = enemy;
  showShotEffect(false);
  lifebars = enemy->level->prefabs->createEnemyPart("lifebar", lifebar_container)->get<vHealthEnemy>();
  lifebars->initialize(this);
  shoteffect_animation_name = enemy->description->isAir ? "flyfire" : "firetank";
  deselect();
  findWeakPoints();
}

// --- what follows the model -------------------------------------------------------------------------

static void switchAll(const std::vector<Ref<Object>>& objects, bool on) {
  // Sets only what differs, so calling this in every frame does not switch an object again.
  for (auto& object : objects)
    if (object->active() != on) object->setActive(on);
}

void vEnemy::update() {
  // The first target point is the one the model gets; `target` stands in when the list is empty.
  model->targetPosition = target_points.empty() ? target->pos() : target_points[0]->position();
  bool alive = model->alive();
  if (!alive && hasFinished("Death")) toAlpha = true;
  switchAll(burn_effects, burns());
  switchAll(shock_effects, model->shocking && alive);
}

bool vEnemy::burns() const { return model->burning && model->alive(); }

void vEnemy::showSmokeParticles() { switchAll(smoke_particles, true); }
void vEnemy::hideSmokeParticles() { switchAll(smoke_particles, false); }

void vEnemy::pauseAnimation() {
  freeze(true);
  for (auto* part : object->all<vMinorPlank>())
    if (!part->anim_main->enabled()) log("Speed of animation " + toText(part->anim_main->speed));
}

/// Only what the pause stopped goes on after it: a load that hangs under its carrier stays still.
void vEnemy::freeze(bool on) {
  // Particles are paused and resumed without a record, unlike the parts below.
  for (auto* particles : object->all<Particles>()) on ? particles->pause() : particles->resume();
  if (!on) {
    // exchange empties the list before the parts go on, and an empty Ref in it is passed over.
    for (auto& part : std::exchange(frozen_, {}))
      if (part) part->setEnabled(true);
    return;
  }
  auto stop = [&](const auto& parts) {
    for (Component* part : parts) {
      // Only running parts are noted. A second freeze finds them stopped and adds nothing, so one
      // resume is enough.
      if (part->enabled()) frozen_.push_back(part);
      part->setEnabled(false);
    }
  };
  stop(object->all<Machine>());
  stop(object->all<SpriteAnimator>());
  stop(object->all<vDeathParts>());
}

// --- place ------------------------------------------------------------------------------------------

void vEnemy::setPosition(float x, float y) { setPosition(x, y, model->z); }
void vEnemy::setLocalPosition(float x, float y) { object->setLocalPos({x, y, object->localPos().z}); }
void vEnemy::reArrangePosition() {
  vec3 here = object->pos();
  setPosition(here.x, here.y);
}

void vEnemy::flipHorizontal() {
  // The life bar is still read from the left.
  for (Object* turned : {object, lifebar_container.get()}) {
    // Only the sign of x changes, so the size stays and a second call turns it back.
    vec2 scale = turned->scale();
    turned->setScale({-scale.x, scale.y});
  }
}

float vEnemy::getYForSorting() const {
  static constexpr float nearest = 100000;
  // Flyers sort far below anything on the ground: y 20 with ybot -5 gives 15, or -99985 in the
  // air.
  return object->pos().y + ybot - (model->description->isAir ? nearest : 0);
}

float vEnemy::getCurrentRotation() const {
  float angle = object->angle();
  // An angle of 350 comes back as -10, and 180 stays 180.
  return angle > 180 ? angle - 360 : angle;
}

// --- marks and effects ------------------------------------------------------------------------------

void vEnemy::select() {
  selected->picture->setEnabled(true);
  selected->play("sel_enemy");
}
void vEnemy::deselect() {
  selected->stop();
  selected->picture->setEnabled(false);
}

void vEnemy::onDeath() {
  lifebars->hide();
  deselect();
  if (strelok) strelok->setActive(false);
}

void vEnemy::showShotEffect(bool on) {
  // Enemies without a separate effect may have none, as created demands it only with
  // separateShotEffect.
  if (!shotEffect) return;
  shotEffect->object->setActive(on);
  if (on) shotEffect->play(shoteffect_animation_name);
}

std::string vEnemy::groundEffect() const {
  return "explodeGround" + std::to_string(Utilities::randomInt(1, 4));
}
void vEnemy::groundExplosion() {
  // x comes from the target, y from the enemy's own place plus ybot, and z is 1 less than the
  // target's.
  vec3 at = {target->pos().x, object->pos().y + ybot, target->pos().z - 1};
  auto explosion = model->level->prefabs->showEffect(groundEffect(), at);
  if (Utilities::randomNumber(0, 100) < 50) explosion->flip();
}

// --- boxes and target points ------------------------------------------------------------------------

void vEnemy::addBoxCollider(vBoxColliderLinkEnemy* link) { box_collider_list.push_back(link); }
void vEnemy::activateCollider() {
  for (auto& link : box_collider_list) link->bcollider->setEnabled(true);
}
void vEnemy::deactivateCollider() {
  for (auto& link : box_collider_list) link->bcollider->setEnabled(false);
}

std::vector<Ref<vTarget>> vEnemy::getAllTargetPointsInRange(float rangex, uint32_t type) const {
  std::vector<Ref<vTarget>> found;
  // A point counts when it is active in the scene, lies within rangex on either side of the
  // tower's axis, and doesn't bar the type: with 100, x -80 fits and 120 doesn't.
  for (auto& point : target_points)
    if (point->object->activeInScene() && point->modul_x() <= rangex && !point->hasRestriction(type))
      found.push_back(point);
  return found;
}
bool vEnemy::hasTargetPointInRange(float rangex, uint32_t type) const {
  return !getAllTargetPointsInRange(rangex, type).empty();
}
std::vector<vec3> vEnemy::getAllTargetPointsCoordinatesInRange(float rangex, uint32_t type) const {
  return vTarget::positionsOf(getAllTargetPointsInRange(rangex, type));
}
vec3 vEnemy::hastTargetPointInRangeAndGetNearest(uint32_t type, float rangex) const {
  auto places = getAllTargetPointsCoordinatesInRange(rangex, type);
  // Nearest to the axis on x alone: of -30 and 50 it takes -30.
  auto nearest = std::ranges::min_element(places, {}, [](vec3 place) { return std::abs(place.x); });
  // With no fitting point the result is a zero vector, so hasTargetPointInRange is what tells
  // whether there is one.
  return nearest == places.end() ? vec3{} : *nearest;
}

// --- weak points ------------------------------------------------------------------------------------

void vEnemy::findWeakPoints() {
  for (auto& point : weakpoints) point->initialize(model);
}
void vEnemy::showWeakPoints() {
  for (auto& point : weakpoints) point->show();
}
void vEnemy::showWeakPoints(uint32_t type) {
  for (auto& point : weakpoints)
    if (point->attack_type == type) point->show();
}
void vEnemy::showWeakPoints(const mCannon& gun) { showWeakPoints(gun.description->attack_type); }
void vEnemy::hideWeakPoints() {
  for (auto& point : weakpoints) point->hide();
}
void vEnemy::freezeWeakPoints(float seconds) {
  for (auto& point : weakpoints) point->freezeWeakPoint(seconds);
}

std::vector<Ref<vWeakPoint>> vEnemy::getAllWeakPointsForCannon(const mCannon& gun) const {
  std::vector<Ref<vWeakPoint>> found;
  for (auto& point : weakpoints)
    if (point->attack_type == gun.description->attack_type && point->isAvailable()) found.push_back(point);
  return found;
}
Ref<vWeakPoint> vEnemy::getWeakPointForCannon(const mCannon& gun) const {
  auto found = getAllWeakPointsForCannon(gun);
  // The first in the order of `weakpoints`, not the nearest.
  return found.empty() ? nullptr : found[0];
}
bool vEnemy::hasWeakPointsForCannon(const mCannon& gun) const { return getWeakPointForCannon(gun); }

template <class Wanted>
static std::vector<float> depthsOf(const std::vector<Ref<vWeakPoint>>& points, Wanted&& wanted) {
  std::vector<float> depths;
  for (auto& point : points) {
    float z = point->object->pos().z;
    // Each depth is kept once, in order of first sight, by exact comparison: 2, 5, 2 gives 2, 5.
    if (wanted(*point) && std::ranges::find(depths, z) == depths.end()) depths.push_back(z);
  }
  return depths;
}

// Zero stands for no weak points as well as for a depth of zero.
float vEnemy::getWeakPointsZ() const { return weakpoints.empty() ? 0 : weakpoints[0]->object->pos().z; }
std::vector<float> vEnemy::getWeakPointsZArray() const {
  return depthsOf(weakpoints, [](auto&) { return true; });
}
std::vector<float> vEnemy::getWeakPointsZArray(const mCannon& gun) const {
  // Counts points of the gun's type whether or not they are available.
  return depthsOf(weakpoints, [&](auto& point) { return point.attack_type == gun.description->attack_type; });
}
