/*
 * Turns headings into picture names and carries a model from waypoint to waypoint. enterStretch
 * sets the picture and the town and sea flags for the stretch ahead, headFor sets the direction,
 * and advance steps until speed is zero. The models take zero speed as standing on a waypoint, and
 * curposition moves on only then. Outward journeys start at the last index and count down,
 * homeward ones start at 0 and count up.
 */
#include "worldmap/trains/models/gm_TrainObject.hpp"

#include "engine/core/text.hpp"
#include "gamedata/Constants.hpp"
#include "worldmap/trains/gm_Train.hpp"

// --- the picture ------------------------------------------------------------------------------------

static float angleOf(vec2 heading) { return degrees(std::atan2(heading.y, heading.x)); }

/// Notes the side for an angle of -180 to 180; returns how steep it is, 0 to 90.
float gm_TrainObject::takeSides(float angle) {
  real_angle = wrapAngle(angle);
  // An angle of 150 gives side 1 and a steepness of 30; an angle of 30 gives side -1 and the same
  // steepness. Exactly 90 counts as facing right.
  side_x = std::abs(angle) > 90 ? 1 : -1;
  return side_x == 1 ? 180 - std::abs(angle) : std::abs(angle);
}

void gm_TrainObject::setPicture(int angle, bool down) {
  trainangle = angle;
  add_to_spritename = angle == 0 ? "" : down ? "d" : "u";
  side_y = add_to_spritename == "u" ? -1 : 1;
  sprite_name = toText(angle) + add_to_spritename;
}

void gm_TrainObject::getRotationSpriteName(vec2 heading) {
  float angle = angleOf(heading);
  // A heading of (-1, 0.5) lies at about 153 degrees, which is 27 steep; that rounds to 25 and
  // gives "25u".
  setPicture(5 * int(std::nearbyint(takeSides(angle) / 5)), angle < 0);
}

void gm_TrainObject::getOnlySides(vec2 heading, const std::string& angle) {
  int fixed = 0;
  // A road part's angle that isn't a number falls back to the heading.
  if (!parseNumber(angle, fixed)) return getRotationSpriteName(heading);
  takeSides(angleOf(heading));
  // Only the steepness is fixed; the sides still follow the heading. A level heading counts as
  // down here, so a fixed angle other than 0 still gets a suffix.
  setPicture(fixed, angleOf(heading) <= 0);
}

void gm_TrainObject::getRotationSpriteNameFromAngle(float angle) {
  setPicture(5 * int(takeSides(angle) / 5), angle < 0);
}

// Only the choice of picture uses the stretched heading; the movement keeps the real one.
static vec2 stretched(vec2 way) { return {way.x, way.y * Constants::TRAIN_ROTATIONY_MULT}; }

void gm_TrainObject::faceAlong(vec2 way) { getRotationSpriteName(stretched(way)); }

// --- the path ---------------------------------------------------------------------------------------

bool gm_TrainObject::onPath(int index) const { return index >= 0 && index < train_view->pathleng(); }

const gm_roadPartInfo& gm_TrainObject::waypoint(int index) const {
  // A negative index becomes huge in the cast, so at() throws for it as well.
  return train_view->waypoints().at(size_t(index));
}

int gm_TrainObject::firstPosition() const {
  return direction == journey::Outward ? train_view->pathleng() - 1 : 0;
}

void gm_TrainObject::enterStretch() {
  // At the last waypoint the picture and flags of the stretch just run are kept.
  if (!onPath(nextPosition())) return;
  const gm_roadPart &here = *waypoint(curposition).roadpart, &next = *waypoint(nextPosition()).roadpart;
  inside_of_city = here.bordering_part && next.bordering_part;
  isSeaPosition = waypoint(curposition).isSea();

  vec2 way = next.position - here.position;
  if (here.angle_name.empty()) return faceAlong(way);
  // The way home uses the forward angle when no separate one is given.
  bool back = direction == journey::Homeward && !here.back_angle_name.empty();
  getOnlySides(stretched(way), back ? here.back_angle_name : here.angle_name);
}

void gm_TrainObject::headFor(vec2 target) {
  targetpos = target;
  speed = directionBetween(current_coords, target);
  mult_y = slopeFactor(speed);
}

/// One axis of a step: it stops at the target.
static void advanceAxis(float& at, float& heading, float target, float distance) {
  at += heading * distance;
  bool arrived = heading > 0 ? at >= target : at <= target;
  // At 9 with heading 1, a step of 5 and a target of 10, the 14 is cut back to 10. A heading of
  // almost nothing counts as arrived, or its axis might never get there and the speed never become
  // zero.
  if (!arrived && std::abs(heading) > 0.0001f) return;
  at = target;
  heading = 0;
}

bool gm_TrainObject::advance(bool simulation) {
  constexpr float simulatedStep = 0.5f * 10;  // half a second at ten units a second
  float distance = mult_y * (simulation ? simulatedStep : train_view->basic_speed_mult * world().dt);
  advanceAxis(current_coords.x, speed.x, targetpos.x, distance);
  advanceAxis(current_coords.y, speed.y, targetpos.y, distance);
  // The axes may arrive at different times, and the stretch is done only when both have stopped.
  return speed == vec2{};
}
