#pragma once
// The model of the ship that takes a train over a sea road: it waits, then it is where the locomotive is.
#include "worldmap/trains/models/gm_TrainObject.hpp"

class gm_ShipInfo : public gm_TrainObject {
 public:
  static constexpr int noSea = -10000, atSea = -1;
  bool isOnSeaRoute = false;
  bool isMovingOnSea = false;  ///< it carries the train
  int sea_start_pos = noSea;   ///< the waypoint at which it waits; `atSea` when it took over on the way

  using gm_TrainObject::gm_TrainObject;

  /// Waits at `startposition` if `start_pos` is set, else takes the train over where it is; returns the
  /// stage.
  int prepareShip(int dir, bool start_pos, int startposition);
  void gUpdate(bool simulation) override;
  void leaveSea();
  void stopShip();

 private:
  void waitAt(int index);
  void followLocomotive();
};
