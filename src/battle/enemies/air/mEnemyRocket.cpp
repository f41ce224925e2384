/*
 * Flies a guided rocket from its launcher to a point on the tower. `launch` creates it and sets
 * its first angle; after that `fly` moves it each step, measures the ground covered and switches
 * the status, while `updateRotations` turns the nose and `head` makes the direction of flight
 * follow it. The status runs from Launched through Turning and Weaving to Homing. Reaching the aim
 * and being shot down both end in the countdown in `update`.
 */
#include "battle/enemies/air/mEnemyRocket.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/air/vEnemyRocket.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(mEnemyRocket)

/// Shares of the way at which it begins to turn and to home in.
static constexpr float firstPart = 0.15f, weavingEnds = 0.8f;
static constexpr float depth = -550;

// Returns null if there is no kind "Rocket". `createFromDescription` has to come before
// `setStartRotation`, which uses the distance and direction found there.
Ref<mEnemyRocket> mEnemyRocket::launch(const mEnemy& from, vec3 place, float startAngle) {
  auto& battle = *from.level;
  auto kind = from.kindNamed("Rocket");
  if (!kind) return nullptr;
  auto rocket = battle.make<mEnemyRocket>();
  rocket->createFromDescription(kind, place.x, place.y, from.side);
  rocket->placeEnemy(place.x, place.y);
  rocket->setStartRotation(startAngle);
  SoundManager::playEnemyRocket(from);
  battle.sortZDepthEnemies(true);
  return rocket;
}

Ref<mEnemyRocket> mEnemyRocket::launch(const mEnemy& from, const Object& tube) {
  float ahead = from.side == "left" ? 1.f : -1.f;
  vec2 way = tube.toWorld({1, 0}).xy() - tube.pos().xy();
  // Mirrored for the right side: a tube that points left and up, way (-1, 1), gives -45, and one
  // on the left with (1, 1) gives 45.
  return launch(from, tube.pos(), degrees(std::atan2(way.y, way.x * ahead)) * ahead);
}

void mEnemyRocket::createFromDescription(Ptr<descr_Enemy> kind, float posX, float,
                                         const std::string& fromSide) {
  takeDescription(std::move(kind), fromSide);
  speed_scalar = description->speed.x;
  // For a rocket this field of the description holds its turning speed.
  angular_velocity = description->special_attack;
  z = depth;
  makeView();
  turnToSide();
  intside = side == "left" ? 1 : -1;
  // Picked once; the rocket keeps this aim for its whole flight.
  target_position = level->tower->getBodyRandomPosition(mTower::towerHead, 1);
  total_distance = std::abs(target_position.x - posX);
  joinBattle();
}

void mEnemyRocket::setStartRotation(float angle) {
  viewAs<vEnemyRocket>().rotateOnAngle(angle);
  head();
  startMoving();
  rocket_status = Launched;
  // A steep start covers less ground, so the turn must begin earlier: over 1000 it comes at 150
  // for a level launch, but at about 39 for 75 degrees.
  first_part_distance = total_distance * firstPart * std::cos(radians(angle));
  second_part_distance = total_distance * weavingEnds;
}

// --- flight -----------------------------------------------------------------------------------------

void mEnemyRocket::update() {
  if (!stepView()) return;
  if (health > 0) {
    if (moving) fly();
  } else if (view->isAnimInAlpha()) {
    // Reached by a rocket shot down as well as by one that hit; it stays for `death_counter`
    // seconds more.
    death_counter -= world().dt;
    if (death_counter <= 0) onDelete = true;
  }
}

void mEnemyRocket::fly() {
  float before = getPosition().x;
  vec2 next = nextPosition(speed_scalar);
  // Counts ground covered towards the tower, whichever side it comes from; climbing adds nothing.
  total_path_length += (next.x - before) * float(intside);
  placeEnemy(next.x, next.y);
  if (rocket_status == Launched && total_path_length >= first_part_distance) rocket_status = Turning;
  if (rocket_status == Weaving && total_path_length >= second_part_distance) {
    rocket_status = Homing;
    // Weaving may have left it negative.
    angular_velocity = std::abs(angular_velocity);
  }
  bool arrived = (next.x - target_position.x) * float(intside) >= 0;
  if (arrived)
    stopMoving();
  else
    updateRotations();
}

void mEnemyRocket::head() {
  float angle = radians(view->getCurrentRotation());
  // A length of 1, as `fly` brings in the pace. On the right side both parts are reversed: a
  // rotation of -45 flies left and up.
  speed = vec2{std::cos(angle), std::sin(angle)} * float(intside);
}

void mEnemyRocket::updateRotations() {
  auto& rocket = viewAs<vEnemyRocket>();
  if (rocket_status == Weaving) {
    rocket.rotateOnAngle(angular_velocity);
    float angle = rocket.getCurrentRotation();
    // Only on its way out: one turn back may not bring it quite inside again.
    bool leaves = angular_velocity > 0 ? angle > cur_max_ang : angle < cur_min_ang;
    if (leaves) angular_velocity = -angular_velocity;
  } else if (rocket_status != Launched) {
    rocket.rotateToPoint(target_position.x, target_position.y, angular_velocity);
    if (rocket.fire_angle_verification && rocket_status == Turning) {
      rocket_status = Weaving;
      // The swing is centred on the heading it had when it was aimed: at 10 degrees it weaves
      // between -20 and 40.
      cur_min_ang = rocket.getCurrentRotation() + min_ang;
      cur_max_ang = rocket.getCurrentRotation() + max_ang;
    } else if (rocket.fire_angle_verification) {
      // Once aimed while homing it turns no more and flies straight on.
      angular_velocity = 0;
    }
  }
  head();
}

void mEnemyRocket::stopMoving() {
  moving = false;
  view->deactivateCollider();
  view->playAnimation("Death");
  // Sends `update` into the countdown, so the tower is hit only once.
  health = 0;
  SoundManager::playEnemyRocketExplosion();
  level->tower->getAttacked(*this, 0);
}
