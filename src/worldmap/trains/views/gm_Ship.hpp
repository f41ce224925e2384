#pragma once
// The ship that carries a train over a sea road, as it is seen on the map.
#include "worldmap/trains/models/gm_ShipInfo.hpp"
#include "worldmap/trains/views/gm_Vehicle.hpp"

class gm_Ship : public gm_Vehicle {
 public:
  CLASS(gm_Ship, gm_Vehicle)
  std::optional<gm_ShipInfo> shipinfo;

  void initialize(gm_Train* train) { shipinfo.emplace(train); }
  /// Waits at waypoint `startposition` if `start_pos` is set, else takes the train over where it is.
  void prepareShip(int dir, bool start_pos, int startposition);
  void gUpdate();
  void rotateShip() { turnTo(*shipinfo, false); }
  void show() { setSeen(true); }
  void hide() { setSeen(false); }

 private:
  void followModel();
};
