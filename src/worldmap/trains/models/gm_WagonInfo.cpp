/*
 * Runs a wagon along the locomotive's path by itself. prepareWagon copies the locomotive's state,
 * which must be set by then, and places the wagon behind the vehicle ahead. gUpdate takes it
 * straight to the first waypoint and then from one to the next, without looking at that vehicle
 * again.
 */
#include "worldmap/trains/models/gm_WagonInfo.hpp"

#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/views/gm_Wagon.hpp"

int gm_WagonInfo::prepareWagon(vec2 p, const gm_TrainObject* before) {
  const gm_TrainInfo& locomotive = train_view->traininfo;
  direction = locomotive.direction;
  stage = locomotive.stage;
  curposition = locomotive.curposition;
  current_coords = locomotive.current_coords;
  speed = targetpos = {};
  if (!moving()) return stage;

  // This needs the locomotive's waypoint, so it comes before curposition is set to offPath; the
  // two flags it sets are overwritten below.
  enterStretch();
  placeWagonBehind(p, before);
  inside_of_city = true;
  isSeaPosition = false;
  if (onPath(nextPosition()))
    curposition = offPath;
  else
    stopWagon();  // the train stands at its goal: there is no way left to follow it on
  return stage;
}

vec2 gm_WagonInfo::getShiftingFromAngle(const gm_TrainObject* before) const {
  auto* wagon = dynamic_cast<const gm_WagonInfo*>(before);
  // The locomotive counts as big, and having nothing ahead counts as low.
  bool behindBig = wagon ? wagon->wagon_view->big_wagon : before != nullptr;
  if (wagon_view->big_wagon) return behindBig ? wagon_view->shift_big_to_big : wagon_view->shift_big_to_low;
  return behindBig ? wagon_view->shift_low_to_big : wagon_view->shift_low_to_low;
}

void gm_WagonInfo::placeWagonBehind(vec2 p, const gm_TrainObject* before) {
  const gm_TrainInfo& locomotive = train_view->traininfo;
  vec2 shift = getShiftingFromAngle(before);
  // With p (100, 50), a shift of (10, -4) and a train heading right and down, the wagon lands at
  // (90, 54).
  current_coords = {p.x + shift.x * float(locomotive.side_x), p.y - shift.y * float(locomotive.side_y)};
  wagon_view->setLocalPosition(current_coords);
}

void gm_WagonInfo::gUpdate(bool simulation) {
  if (moving() && speed == vec2{}) leaveWaypoint();
  if (moving() && advance(simulation)) curposition = isOnPath() ? nextPosition() : firstPosition();
}

void gm_WagonInfo::leaveWaypoint() {
  if (!isOnPath()) {
    // Off the path curposition is no waypoint, so enterStretch can't be used and the picture comes
    // from the heading just set.
    headFor(waypoint(firstPosition()).position);
    faceAlong(speed);
  } else if (onPath(nextPosition())) {
    enterStretch();
    headFor(waypoint(nextPosition()).position);
  } else {
    stopWagon();
  }
}

void gm_WagonInfo::stopWagon() {
  stage = stageAtEnd();
  speed = {};
  // This also lets go of the icon, which stays with the ship while its wagon is at sea.
  isSeaPosition = false;
}
