/*
 * Shows a wagon where its model stands. The model is only read here, and prepareWagon must start
 * each trip, because it fetches the stage that gUpdate checks.
 */
#include "worldmap/trains/views/gm_Wagon.hpp"

#include "worldmap/trains/gm_Train.hpp"

REGISTER(gm_Wagon)

void gm_Wagon::initialize(gm_Train* of, int index) {
  train = of;
  array_index = index;
  wagoninfo.emplace(of, this);
}

/// Lower things stand in front: a train that heads up has its wagons before it.
void gm_Wagon::setLocalPosition(vec2 place) {
  // With `side_y` 1 the first wagon lies at -4 and the second at -3.
  object->setLocalPos({place, vehicleZ + float(train->traininfo.side_y * (array_index + 1))});
}

void gm_Wagon::prepareWagon() { followModel(true); }

void gm_Wagon::gUpdate() {
  if (!journey::isMoving(stage)) return;
  waitForTurn();
  followModel(turnsAtOnce(*wagoninfo));
}

void gm_Wagon::followModel(bool instant) {
  if (!wagoninfo->moving()) return stopWagon();
  stage = wagoninfo->stage;
  setLocalPosition(wagoninfo->current_coords);
  rotateWagon(instant);
  // Hidden also while just the locomotive is at sea.
  setSeen(!wagoninfo->inside_of_city && !wagoninfo->isSeaPosition && !train->traininfo.isSeaPosition);
}

void gm_Wagon::stopWagon() {
  stage = journey::Finished;
  setSeen(false);
}
