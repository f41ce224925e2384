#pragma once
// The model of a wagon. It is placed before the path's beginning and runs the locomotive's waypoints at the
// locomotive's speed, so it keeps its distance.
#include "worldmap/trains/models/gm_TrainObject.hpp"

class gm_Wagon;

class gm_WagonInfo : public gm_TrainObject {
 public:
  static constexpr int offPath = -100;  ///< its `curposition` until it reaches the first waypoint

  gm_WagonInfo(gm_Train* train, gm_Wagon* view) : gm_TrainObject(train), wagon_view(view) {}
  bool isOnPath() const { return curposition != offPath; }

  /// Takes the locomotive's stage, behind the vehicle `before` that stands at `p`; returns the stage.
  int prepareWagon(vec2 p, const gm_TrainObject* before);
  void placeWagonBehind(vec2 p, const gm_TrainObject* before);
  vec2 getShiftingFromAngle(const gm_TrainObject* before) const;
  void gUpdate(bool simulation) override;
  void stopWagon();

 private:
  void leaveWaypoint();
  gm_Wagon* wagon_view;  // its owner
};
