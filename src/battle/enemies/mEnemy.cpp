// An enemy's life from its creation to its end. What hurts it stands in mEnemyDamage.cpp, where it can be hit
// in mEnemyTargets.cpp.
#include "battle/enemies/mEnemy.hpp"

#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/rules/waves/wAssault.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/SpriteToAlpha.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemy)

/// Seconds a body stays at most once its death has played.
static constexpr float deathFade = 3;

// --- creation ---------------------------------------------------------------------------------------

void mEnemy::createFromDescription(Ptr<descr_Enemy> kind, float, float, const std::string& fromSide) {
  // The order counts: `makeView` reads the id and side, `turnToSide` needs the view, and
  // `joinBattle` sets `prepared`, without which `update` does nothing.
  takeDescription(std::move(kind), fromSide);
  makeView();
  turnToSide();
  joinBattle();
  startMoving();
}

void mEnemy::takeDescription(Ptr<descr_Enemy> kind, const std::string& fromSide) {
  description = std::move(kind);
  side = fromSide;
  health = float(description->health);
  armor = float(description->armor);
  nexthealth = health + armor;
  id = description->id;
  stopposition = description->stopPosition;
  attack = description->attack;
  attack_speed = description->attack_speed;
  speed = description->speed;
  if (side == "right") speed.x = -speed.x;
}

void mEnemy::makeView(Object* parent) {
  auto made = level->prefabs->createEnemyView(id, side, parent);
  if (!made) throw std::runtime_error("enemy '" + description->name + "' has no picture");
  // The running number keeps the names of enemies of one kind apart.
  vname = description->name + "_" + std::to_string(level->gamecontrol->enemycount++);
  made->name = vname;
  view = made->get<vEnemy>();
  view->initialize(this);
}

void mEnemy::turnToSide() {
  int inward = side == "left" ? 1 : -1;
  if (view->basic_orientation != inward) view->flipHorizontal();
  // May run only once after `takeDescription`, as a second call would turn the sign back. With a
  // speed of 60 and a stop position of 300, an enemy from the left gets 60 and -300, one from the
  // right -60 and 300.
  if (side == "left") stopposition = -stopposition;
}

void mEnemy::joinBattle() {
  level->registrateEnemy(this);
  if (assault) assault->createdEnemies.push_back(this);
  prepared = true;
}

Ref<mEnemy> mEnemy::bringIn(const std::string& name, vec2 at, bool addsPower) {
  auto kind = kindNamed(name);
  // An unknown name is logged and gives null, so callers must be ready for no enemy.
  if (!kind) return nullptr;
  auto unit = level->own(EnemyKinds::make(name));
  // Set before the creation, because `joinBattle` enters the unit in the assault's list.
  unit->assault = assault;
  if (assault && addsPower) assault->addPower(kind->power);
  unit->createFromDescription(kind, 0, 0, assault ? assault->side : side);
  // Placed only now, since the view is made during creation. Its new depth then calls for sorting.
  unit->placeEnemy3(at.x, at.y, getPositionV3().z + Constants::Z_ENEMIES_SHIFT);
  level->sortZDepthEnemies(true);
  return unit;
}

Ref<mEnemy> mEnemy::carry(const std::string& name, Object* holder, vec3 place) {
  auto kind = kindNamed(name);
  if (!kind) return nullptr;
  auto load = level->own(EnemyKinds::make(name));
  load->assault = assault;
  // The load is not in the battle yet: `prepared` stays false, so it takes no steps until
  // `setDown`.
  load->createFromDescriptionForCarry(kind, 0, 0, side);
  load->hangUnder(holder, place);
  load->view->setAnimatorEnabledStatus(false);
  return load;
}

void mEnemy::setDown(Ref<mEnemy>& load) {
  if (!load) return;
  // The animator goes on before `startMovingFromCarry` plays the walk.
  load->view->setAnimatorEnabledStatus(true);
  load->letGo();
  load->startMovingFromCarry();
  // Clears the carrier's own reference, so a second call does nothing.
  load = nullptr;
  level->sortZDepthEnemies(true);
}

Ptr<descr_Enemy> mEnemy::kindNamed(const std::string& name) const {
  auto kind = level->getEnemyDescriptionFromName(name);
  if (!kind) logError(vname + " finds no enemy '" + name + "'");
  return kind;
}

// --- in the hands of a carrier ----------------------------------------------------------------------

void mEnemy::createFromDescriptionForCarry(Ptr<descr_Enemy> kind, float, float, const std::string& fromSide) {
  takeDescription(std::move(kind), fromSide);
  makeView();
  turnToSide();
  if (view->shadow_alpha) view->shadow_alpha->object->setActive(false);
  view->deactivateCollider();
}

void mEnemy::startMovingFromCarry() {
  joinBattle();
  if (view->shadow_alpha) view->shadow_alpha->object->setActive(true);
  view->activateCollider();
  startMoving();
}

void mEnemy::hangUnder(Object* holder, vec3 place) {
  view->object->setParent(holder);
  view->object->setScale({1, 1});
  view->object->setLocalPos(place);
}

void mEnemy::letGo() {
  view->object->setParent(nullptr, true);
  view->object->setAngle(0);
  // Hanging set the scale to 1 and lost the mirroring, so it is found again by the test that
  // `turnToSide` uses.
  bool turned = view->basic_orientation != (side == "left" ? 1 : -1);
  view->object->setScale({turned ? -1.f : 1.f, 1});
}

// --- place ------------------------------------------------------------------------------------------

void mEnemy::placeEnemy(float x, float y) { view->setPosition(x, y); }
void mEnemy::placeEnemy3(float x, float y, float atZ) { view->setPosition(x, y, atZ); }
void mEnemy::placeEnemyV3Local(float x, float y, float atZ) { view->setLocalPositionV3(x, y, atZ); }
void mEnemy::reArrangeEnemy() {
  if (view) view->reArrangePosition();
}

vec2 mEnemy::getPosition() const { return getPositionV3().xy(); }
vec3 mEnemy::getPositionV3() const { return view ? view->object->pos() : vec3{}; }

int mEnemy::CompareTo(const mEnemy& other) const {
  // Sorts from high to low. Heights are cut to whole numbers, so 10.2 and 10.9 count as equal.
  int mine = int(view->getYForSorting()), others = int(other.view->getYForSorting());
  return others > mine ? 1 : others < mine ? -1 : 0;
}

// --- the step ---------------------------------------------------------------------------------------

void mEnemy::update() {
  if (!stepView() || stepDeath()) return;
  stepStatus();
  // Asked again because burning in `stepStatus` may just have killed it. During an interruption
  // walking, fighting, preparation and idling all pause.
  if (!alive() || stepInterruptions()) return;
  updatePerm2Slow();
  if (moving)
    stepWalk();
  else if (fighting)
    updateEnemyFighting();
  stepPreparation();
  stepIdle();
}

bool mEnemy::stepView() {
  if (!prepared) return false;
  view->update();
  return !onDelete;
}

bool mEnemy::stepDeath() {
  if (health > 0) return false;
  stepFade();
  return true;
}

void mEnemy::stepFade() {
  if (death_fade_counter > 0) {
    death_fade_counter -= world().dt;
    if (death_fade_counter <= 0) onDelete = true;
  }
  if (view->isAnimInAlpha()) onDelete = true;
  // Zero means that the countdown has not begun. It removes the body even if the view never
  // reports the end of its fading.
  if (view->toAlpha && death_fade_counter == 0) death_fade_counter = deathFade;
}

void mEnemy::stepStatus() {
  if (burning) {
    burningCounter += world().dt;
    burning_time += world().dt;
    if (burningCounter > 0.999f) {  // sixty frames sum up to a little less than a second
      burningCounter = 0;
      removeHealthBurning();
    }
    if (burning_time >= Constants::ENEMY_BURNING_TIME) {
      burning = false;
      burningCounter = burning_time = 0;
    }
  }
  if (shocking) {
    shockingCounter += world().dt;
    if (shockingCounter > shockTime()) {
      shocking = false;
      shockingCounter = 0;
      // The slowing near the tower shares this multiplier; `updatePerm2Slow` follows in the same
      // step and sets it again where it applies.
      speed_multiplier = 1;
    }
  }
}

float mEnemy::shockTime() const { return Constants::ENEMY_SHOCK_TIME; }

bool mEnemy::stepInterruptions() {
  // Nothing here ends this state; `setWeakPointAnimationStatus` is the way out of it.
  if (inWeakPointAnimation) return true;
  if (!inArmorExplodeAnimation) return false;
  if (view->isOver("Armor")) {
    inArmorExplodeAnimation = false;
    setToIdle(AfterInterruption);
  }
  return true;
}

void mEnemy::updatePerm2Slow() {
  bool near = std::abs(getPosition().x) <= Constants::PERM2_SLOW_POSITION;
  if (level->gamecontrol->perm2 && !description->isAir && near)
    speed_multiplier = Constants::ENEMY_SLOW_EFFECT;
}

// --- walking ----------------------------------------------------------------------------------------

vec2 mEnemy::nextPosition(float factor) const {
  return getPosition() + speed * (speed_multiplier * factor * world().dt);
}

void mEnemy::stepWalk() {
  vec2 next = nextPosition();
  // The tower stands around x = 0, so the distance shrinks from both sides. With a stop at -300, a
  // step from -301 to -299 ends exactly at -300.
  if (std::abs(next.x) > std::abs(stopposition)) {
    view->setPosition(next.x, next.y);
  } else {
    view->setPosition(stopposition, next.y);
    stopMoving();
  }
}

/// One axis of a straight way; true once it has arrived, and then it stands still.
static bool arrive(float& at, float& velocity, float target, float way) {
  at += way;
  // From 95 with a way of 10 and a target of 100 it reaches 105, is set back to 100 and stops. An
  // axis without velocity counts as arrived wherever it is.
  if (velocity > 0 ? at < target : velocity < 0 && at > target) return false;
  if (velocity != 0) at = target;
  velocity = 0;
  return true;
}

bool mEnemy::moveTo(vec2& position, vec2 target, float factor) {
  float time = speed_multiplier * factor * world().dt;
  bool x = arrive(position.x, speed.x, target.x, speed.x * time);
  // Worked out before the `&&`, which would otherwise skip y while x is still under way. Arrival
  // leaves `speed` at zero, so it has to be set again before walking on.
  bool y = arrive(position.y, speed.y, target.y, speed.y * time);
  return x && y;
}

void mEnemy::startMoving() {
  moving = true;
  view->playAnimation("Walk");
}

void mEnemy::stopMoving() {
  moving = false;
  setToIdle(AfterStopping);
}

// --- between two things -----------------------------------------------------------------------------

void mEnemy::setToIdle(Idle reason) {
  if (reason == AfterInterruption) {
    log((moving        ? "Idle3  moving "
         : fighting    ? "Idle3  fighting "
         : preparation ? "Idle3  preparation "
                       : "Idle 3 other ") +
        vname);
    // Who walks goes on at once. Others take up again what they were at.
    if (!moving) {
      // Below zero the counter waits for the end of a "Fire" animation that the interruption has
      // cut off. Raised to zero, it lets a new shot start once the idling is over.
      attackcounter = std::max(attackcounter, 0.f);
      reason = fighting ? AfterShot : AfterStopping;
    }
  }
  beginIdling(reason);
}

void mEnemy::beginIdling(Idle reason) {
  bool aims = (reason == AfterShot || reason == AfterPreparation) && view->doesAttackWithPreparation();
  idle_status = reason;
  idling = true;
  view->playAnimation(aims ? "IdleFire" : "Idle");
}

void mEnemy::stepIdle() {
  if (!idling || !view->hasFinished("Idle")) return;
  idling = false;
  // An interrupted walker only needs its picture back, since `moving` is still set. After a shot
  // nothing happens here while it is fighting: the counter in `updateEnemyFighting` starts the
  // next one.
  if (idle_status == AfterInterruption)
    view->playAnimation("Walk");
  else if (idle_status == AfterStopping)
    prepareAttack();
  else if (!fighting)
    startAttack();
}

void mEnemy::stepPreparation() {
  if (!preparation || !view->hasFinished("PrepareFire")) return;
  preparation = false;
  setToIdle(AfterPreparation);
}

// --- fighting ---------------------------------------------------------------------------------------

void mEnemy::prepareAttack() {
  // Without a preparation animation the first shot starts at once; otherwise it follows
  // `stepPreparation` and another pause.
  if (!view->doesAttackWithPreparation()) return startAttack();
  preparation = true;
  view->playAnimation("PrepareFire");
}

void mEnemy::startAttack() {
  fighting = true;
  attackcounter = firing;
  view->playAnimation("Fire");
  fireShot();
}

void mEnemy::fireShot() {
  SoundManager::playEnemyShoot(*this);
  level->tower->getAttacked(*this, 0);
}

void mEnemy::updateEnemyFighting() {
  // From zero up the counter holds the seconds to the next shot; below zero a shot is playing.
  if (attackcounter >= 0) {
    // Stops at zero, since a negative value would pass for a running shot. With an `attack_speed`
    // of 2 and a pause of 3 seconds it waits at zero for the last second.
    attackcounter = std::max(0.f, attackcounter - world().dt);
    if (attackcounter == 0 && !idling) startAttack();
  } else if (view->hasFinished("Fire")) {
    attackcounter = attack_speed;
    // Called before the pause begins, so subclasses can choose and mark their next target for its
    // whole length.
    onShotFinished();
    setToIdle(AfterShot);
  }
}

// --- selection and end ------------------------------------------------------------------------------

void mEnemy::selectObject(bool selected) {
  if (!alive()) return;
  if (selected)
    view->select();
  else
    view->deselect();
}

void mEnemy::dispose() {
  auto& rules = *level->gamecontrol;
  // The lock and the assault's list must let go of it before it vanishes, or they would keep
  // pointing at it.
  if (rules.lockedObject == this) rules.unLockObject(true);
  if (assault) assault->removeEnemyFromList(this);
  if (view) level->destroyObject(view->object);
}
