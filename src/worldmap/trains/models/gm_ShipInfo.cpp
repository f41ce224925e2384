/*
 * Keeps the ship's model in step with the train during a sea crossing. prepareShip either leaves
 * it waiting at a waypoint or puts it straight on the locomotive's place. Once the locomotive sets
 * isMovingOnSea, gUpdate copies its position and picture, so the locomotive has to be updated
 * first.
 */
#include "worldmap/trains/models/gm_ShipInfo.hpp"

#include "engine/core/text.hpp"
#include "worldmap/trains/gm_Train.hpp"

int gm_ShipInfo::prepareShip(int dir, bool start_pos, int startposition) {
  direction = dir;
  stage = train_view->traininfo.stage;
  isOnSeaRoute = true;
  isMovingOnSea = !start_pos;
  // No waypoint has the index atSea, so the locomotive's check for reaching the waiting ship can't
  // match after a takeover on the way.
  sea_start_pos = start_pos ? startposition : atSea;
  if (start_pos)
    waitAt(startposition);
  else
    followLocomotive();
  return stage;
}

void gm_ShipInfo::waitAt(int index) {
  curposition = index;
  current_coords = waypoint(index).position;
  enterStretch();
  log("Setting ship on the beginning of sea route traincurpos: " + toText(train_view->traininfo.curposition) +
      " start: " + toText(index) + " direction: " + toText(direction));
  // What follows only feeds the log, and the last waypoint has no next one to measure to.
  if (!onPath(nextPosition())) return;
  auto text = [](vec2 v) { return "(" + toText(v.x) + ", " + toText(v.y) + ")"; };
  vec2 next = waypoint(nextPosition()).position;
  log("ShipDist " + text(next - current_coords) + " from " + text(current_coords) + " to " + text(next));
}

void gm_ShipInfo::followLocomotive() {
  const gm_TrainInfo& locomotive = train_view->traininfo;
  curposition = locomotive.curposition;
  current_coords = locomotive.current_coords;
  speed = locomotive.speed;
  targetpos = locomotive.targetpos;
  side_x = locomotive.side_x;
  trainangle = locomotive.trainangle;
  add_to_spritename = locomotive.add_to_spritename;
  sprite_name = locomotive.sprite_name;
}

void gm_ShipInfo::gUpdate(bool) {
  // The stage is copied even while the ship waits, so it also learns when the train stops.
  stage = train_view->traininfo.stage;
  if (moving() && isMovingOnSea) followLocomotive();
}

void gm_ShipInfo::leaveSea() {
  // The locomotive calls a ship only while isOnSeaRoute is false, so the next sea road depends on
  // this reset.
  isOnSeaRoute = isMovingOnSea = false;
  sea_start_pos = noSea;
}

void gm_ShipInfo::stopShip() {
  stage = stageAtEnd();
  sprite_name.clear();
  speed = {};
  sea_start_pos = noSea;
}
