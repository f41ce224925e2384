#pragma once
// The model of a locomotive. It leads the models of its wagons and calls its ship.
#include "worldmap/trains/models/gm_TrainObject.hpp"

class gm_ShipInfo;
class gm_WagonInfo;

class gm_TrainInfo : public gm_TrainObject {
 public:
  std::vector<gm_WagonInfo*> wagons;  ///< owned by their views, like the ship's
  gm_ShipInfo* shipinfo = nullptr;
  bool wagonsenabled = false;  ///< they have been placed on a path

  using gm_TrainObject::gm_TrainObject;

  /// Places locomotive, wagons and ship for the train's stage and waypoint; returns the stage.
  int prepareTrain(int dir);
  void gUpdate(bool simulation) override;
  void updateWagons(bool simulation);
  void stopTrain();

 private:
  void standAtHome();
  void standOnWaypoint();
  void runUpTo(int index);
  void placeWagons();
  void leaveWaypoint();
  void callShip();
};
