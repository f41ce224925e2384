#include "worldmap/trains/models/gm_TrainInfo.hpp"

#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/views/gm_Ship.hpp"
#include "worldmap/trains/views/gm_Wagon.hpp"

// --- placing ----------------------------------------------------------------------------------------

int gm_TrainInfo::prepareTrain(int dir) {
  direction = dir;
  curposition = train_view->curposition;
  stage = train_view->stage;
  speed = targetpos = {};
  shipinfo->leaveSea();

  if (!moving()) {
    standAtHome();
  } else if (onPath(curposition - 1) && onPath(curposition + 1)) {
    runUpTo(curposition);
  } else {
    standOnWaypoint();
    inside_of_city = wagonsenabled = true;
    placeWagons();
  }
  return stage;
}

void gm_TrainInfo::standAtHome() {
  current_coords = gm_Train::homePlace();
  inside_of_city = true;
  sprite_name.clear();
  placeWagons();
}

void gm_TrainInfo::standOnWaypoint() {
  current_coords = waypoint(curposition).position;
  enterStretch();
  if (waypoint(curposition).isSea() && !shipinfo->isMovingOnSea)
    train_view->ship->prepareShip(direction, false, 0);
}

/// The wagons find their places behind the locomotive by running the whole way with it.
void gm_TrainInfo::runUpTo(int index) {
  curposition = firstPosition();
  current_coords = waypoint(curposition).position;
  wagonsenabled = true;
  placeWagons();
  while (curposition != index) {
    gUpdate(true);
    shipinfo->gUpdate(true);
  }
  if (!shipinfo->isOnSeaRoute) train_view->ship->park();  // a crossing that lies behind has left it in sight
  standOnWaypoint();
  train_view->ship->gUpdate();  // its view has missed the crossing, which may end right here
  callShip();
}

void gm_TrainInfo::placeWagons() {
  const gm_TrainObject* before = this;
  for (auto* wagon : wagons) {
    wagon->prepareWagon(before->current_coords, before);
    before = wagon;
  }
}

// --- running ----------------------------------------------------------------------------------------

void gm_TrainInfo::gUpdate(bool simulation) {
  if (moving() && speed == vec2{}) leaveWaypoint();
  if (moving() && advance(simulation)) curposition = nextPosition();
  updateWagons(simulation);
}

void gm_TrainInfo::updateWagons(bool simulation) {
  if (!wagonsenabled) return;
  for (auto* wagon : wagons) wagon->gUpdate(simulation);
}

void gm_TrainInfo::leaveWaypoint() {
  if (!onPath(nextPosition())) return stopTrain();
  callShip();
  enterStretch();
  current_coords = waypoint(curposition).position;
  headFor(waypoint(nextPosition()).position);
}

/// The ship waits at the first waypoint of a sea road and carries the train from there to the last.
void gm_TrainInfo::callShip() {
  auto& next = waypoint(nextPosition());
  if (next.roadpart->wrapper != waypoint(curposition).roadpart->wrapper) shipinfo->leaveSea();
  if (next.isSea() && !shipinfo->isOnSeaRoute) train_view->ship->prepareShip(direction, true, nextPosition());
  if (curposition == shipinfo->sea_start_pos) shipinfo->isMovingOnSea = true;
}

void gm_TrainInfo::stopTrain() {
  stage = stageAtEnd();
  sprite_name.clear();
  shipinfo->leaveSea();
  speed = {};
  isSeaPosition = false;
}
