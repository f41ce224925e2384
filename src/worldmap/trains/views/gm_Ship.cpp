/*
 * Counts down the turning delay, moves the model, then copies its place, angle and visibility.
 */
#include "worldmap/trains/views/gm_Ship.hpp"

REGISTER(gm_Ship)

void gm_Ship::prepareShip(int dir, bool start_pos, int startposition) {
  shipinfo->prepareShip(dir, start_pos, startposition);
  followModel();
}

void gm_Ship::gUpdate() {
  waitForTurn();
  shipinfo->gUpdate(false);
  // Off the sea route the picture stays as it was.
  if (shipinfo->isOnSeaRoute) followModel();
}

void gm_Ship::followModel() {
  setLocalPosition(shipinfo->current_coords);
  rotateShip();
  setSeen(shipinfo->moving());
}
