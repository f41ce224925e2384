/*
 * Flies an enemy plane over the tower and back, and brings it down when it is shot. In each step
 * update lets fly place and steer the plane; on arrival turnAround sets the next target, first the
 * far edge, then the tower again. A plane shot on its way in is given a crash target by
 * startShtopor and keeps flying until explode, while others play their death at once. Both ends
 * lead back to update, which waits for the smoke before the object is deleted.
 */
#include "battle/enemies/air/mEnemyAirplane.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/enemies/air/vEnemyPlanksAirplane.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyAirplane)
static const bool knownAirplane = EnemyKinds::add<mEnemyAirplane>({"Airplane"});

/// Degrees a frame of the ordinary roll, and how far it goes.
static constexpr float rollPace = 0.1f, rollEnd = 16;

float mEnemyAirplane::towerTop() const {
  // With five floors this is index 3. Fewer than two floors, or a graphic missing at that index,
  // makes at() throw.
  auto& floors = level->towerView->tower_graphics->floors;
  return floors.at(size_t(level->maximum_floors() - 2))->object->pos().y;
}

void mEnemyAirplane::createFromDescription(Ptr<descr_Enemy> kind, float posX, float posY,
                                           const std::string& fromSide) {
  static constexpr float depth = -550;
  // The direction of flight as a sign: 1 to the right, -1 to the left. Speed, arrival and the
  // crash target are all multiplied by it.
  current_side = fromSide == "right" ? -1 : 1;
  mEnemy::createFromDescription(std::move(kind), posX, posY, fromSide);
  targetPos = {0, towerTop()};
  z = depth;
}

void mEnemyAirplane::calculateSpeed() {
  // Keeps the starting height, to which the plane returns at the far edge.
  originalY = getPosition().y;
  headFor(targetPos);
}

void mEnemyAirplane::headFor(vec2 target) {
  targetPos = target;
  angle_to_rotate = viewAs<vEnemyPlanksAirplane>().getTargetAngleForRotation(target);
}

// --- the step ---------------------------------------------------------------------------------------

void mEnemyAirplane::update() {
  if (!stepView()) return;
  auto& plane = viewAs<vEnemyPlanksAirplane>();
  if (waiting_smoke) {
    smoke_counter += world().dt;
    // The emitter has been stopped by then; waiting one particle life lets the last smoke fade
    // before the plane goes.
    if (smoke_counter >= plane.ps_smoke->life) onDelete = true;
  } else if (health > 0 || inShtopor) {
    if (moving) fly();
    if (fighting && did_attack && plane.hasFinished("Fire")) fighting = false;
  } else {
    waiting_smoke = true;
    plane.ps_smoke->stop();
  }
}

void mEnemyAirplane::startAttack() {
  // One attack a pass: did_attack stays set after the firing animation ends, until turnAround
  // clears it.
  if (did_attack) return;
  mEnemy::startAttack();
  did_attack = true;
}

void mEnemyAirplane::fly() {
  static constexpr float levelOut = 200, turns = 10, spins = 60, stuntChance = 0.05f;
  // While it waits, the plane neither moves nor turns.
  if (additional_waiting > 0) {
    additional_waiting -= world().dt;
    return;
  }
  if (stunt_state != Level) rotateAroundX();
  vec2 next = nextPosition();
  float away = std::abs(next.x);
  bool attacks = !did_attack && !inShtopor;
  if (attacks && away <= description->stopPosition) prepareAttack();
  // Levels out from 200 units before the stop position, but only on the way to the tower, whose
  // target has x = 0.
  if (attacks && targetPos.x == 0 && away <= description->stopPosition + levelOut) angle_to_rotate = 0;

  placeEnemy(next.x, next.y);
  // The sign makes one test serve both directions: flying left to 0, a next x of -3 gives -3 * -1
  // = 3, so it has arrived.
  bool arrived = (next.x - targetPos.x) * float(current_side) >= 0;
  // A fall ends only when the plane is past the target and also down at its height; until then it
  // keeps turning and flying.
  if (arrived && inShtopor && next.y <= targetPos.y) return explode();
  if (arrived && !inShtopor) return turnAround();
  rotate(inShtopor ? spins : turns);
  // Drawn in each step of level flight, so a roll starts after about 20 steps on average.
  if (stunt_state == Level && Utilities::randomNumber(0, 1) < stuntChance) {
    stunt_state = RollingOut;
    xrotation_speed = rollPace;
  }
}

/// Over the tower it heads for the far edge; there it turns and comes back.
void mEnemyAirplane::turnAround() {
  static constexpr float beyond = 100, wait = 2;
  // The exact comparison works because headFor is given a literal 0 for the tower. A plane from
  // the right with the left bound at -1000 then heads for -1100.
  if (targetPos.x == 0) {
    float edge = side == "right" ? level->leftBound.x - beyond : level->rightBound.x + beyond;
    return headFor({edge, originalY});
  }
  fighting = did_attack = false;
  current_side = -current_side;
  stunt_state = Level;
  stunt_angle = 0;
  side = side == "left" ? "right" : "left";
  view->flipHorizontal();
  // Coming in over the side that the camera has left, it gives the player a moment.
  if (level->cameramain->current_camera_status == battleMainCamera::statusOf(current_side))
    additional_waiting = wait;
  headFor({0, towerTop()});
}

void mEnemyAirplane::rotate(float maxspeed) {
  auto& plane = viewAs<vEnemyPlanksAirplane>();
  float missing = angle_to_rotate - plane.getCurrentRotation();
  float hurry = inShtopor ? 2 : 1;
  // The limit is in degrees a second: 30 missing degrees turn at 10 in normal flight and at 60 in
  // a fall, where hurry doubles the 30. Below the limit the turn slows down as it nears the target
  // angle.
  plane.rotateOnAngle(std::clamp(missing, -maxspeed, maxspeed) * world().dt * hurry);
  float angle = radians(plane.getCurrentRotation());
  speed = vec2{std::cos(angle), std::sin(angle)} * (description->speed.x * float(current_side));
}

// --- the roll ---------------------------------------------------------------------------------------

void mEnemyAirplane::rotateAroundX() {
  // Shows the angle of the previous step; the switch then prepares the next one.
  viewAs<vEnemyPlanksAirplane>().roll(stunt_angle);
  switch (stunt_state) {
    case Level: return;
    // Has no end of its own: startShtopor sets it, and the plane rolls until it crashes.
    case Rolling: stunt_angle += xrotation_speed; return;
    case RollingOut:
      // At 0.1 a step it takes about 160 steps to 16, 320 to -16 and 160 back to level.
      stunt_angle += xrotation_speed;
      if (stunt_angle >= rollEnd) stunt_state = RollingBack;
      return;
    case RollingBack:
      stunt_angle -= xrotation_speed;
      if (stunt_angle <= -rollEnd) stunt_state = Returning;
      return;
    case Returning:
      stunt_angle = std::min(0.f, stunt_angle + xrotation_speed);  // and stays level on this pass
  }
}

// --- the end ----------------------------------------------------------------------------------------

bool mEnemyAirplane::isShotOnItsWayIn() const {
  float x = getPosition().x;
  switch (level->cameramain->current_camera_status) {
    // On its way in means that it hasn't crossed the middle yet.
    case battleMainCamera::CENTER: return side == "right" ? x > 0 : x < 0;
    case battleMainCamera::SINGLE_WAVE_RIGHT: return side != "right" && isOnScreen();
    case battleMainCamera::SINGLE_WAVE_LEFT: return side != "left" && isOnScreen();
  }
  return false;
}

void mEnemyAirplane::die() {
  view->deactivateCollider();
  count(Medal::HundredsSentHome);
  count(Medal::ThousandsSentHome);
  if (shocking) count(Medal::Shocked);
  if (burning) count(Medal::Burning);
  health = 0;
  fighting = inWeakPointAnimation = false;
  speed_multiplier = 1;
  view->deselect();
  // Returns with `moving` still set, because fly has to carry the plane to its crash.
  if (isShotOnItsWayIn()) return startShtopor();
  moving = false;
  SoundManager::playEnemyDie(*this);
  view->playAnimation("Death");
}

void mEnemyAirplane::startShtopor() {
  static constexpr float ahead = 600, ofTheField = 0.7f;
  float y = Utilities::randomNumber(wPlatoon::borderBottom - view->ybot, wPlatoon::borderTop + view->ybot);
  float x = getPosition().x + ahead * float(current_side), stop = description->stopPosition;
  if (side == "left" || level->cameramain->current_camera_status == battleMainCamera::SINGLE_WAVE_RIGHT)
    x = Utilities::clamp(x, stop, ofTheField * level->rightBound.x);
  else
    x = Utilities::clamp(x, ofTheField * level->leftBound.x, -stop);
  headFor({x, y});
  inShtopor = true;
  if (Utilities::randomNumber(0, 1) < 0.8f) {
    stunt_state = Rolling;
    xrotation_speed = float(Utilities::randomInt(1, 6));
  }
  SoundManager::playAirplaneShtopor();
}

void mEnemyAirplane::explode() {
  moving = false;
  view->playAnimation("Death");
  // With health at zero, this sends the next update to the smoke.
  inShtopor = false;
  SoundManager::playEnemyDie(*this);

  vec3 here = getPositionV3();
  // Read before the loop, which overwrites explode_damage for each victim; otherwise one victim's
  // share would change the next one's.
  float middle = explode_damage, edge = middle * damage_dispersion;
  for (auto& victim : level->getAllInRadius(here, radius, true)) {
    vec3 reached = Utilities::getClosestColliderPoint(*victim, here, true);
    float distance = (reached - here).xy().length();
    // Falls evenly from the middle to the edge: with 100, a dispersion of 0.4 and a radius of 200,
    // a victim at 50 gets 40 + 60 * 0.75 = 85, and one at 200 gets 40.
    explode_damage = std::max(0.f, edge + std::abs(middle - edge) * (1 - distance / radius));
    if (explode_damage > 0) victim->getAttacked(*this, {}, reached);
  }
}
