#pragma once
// A building of the city.
#include "engine/engine.hpp"

class descr_Building;
class TrainMission;

class zn_Building : public Component {
 public:
  CLASS(zn_Building, Component)
  STATE(Ptr<descr_Building>, description);
  STATE(int, level) = 0;
  STATE(Ref<Object>, building_yard);  ///< there while work goes on

  virtual void startConstruction() {}
  virtual void stopConstruction() {}
};

class zn_TrainStation : public zn_Building {
 public:
  CLASS(zn_TrainStation, zn_Building)
  FIELD(Ref<Object>, icon_guns);  ///< cannon gifts rise from it

  void addMissionToFinish(const Ptr<TrainMission>&, bool /*instant*/) {}
};
