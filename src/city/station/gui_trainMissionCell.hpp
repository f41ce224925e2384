#pragma once
// An errand as a row of a list. No scene uses it: the station shows its errands on the map.
#include "engine/draw/label.hpp"
#include "engine/engine.hpp"

class TrainMission;

class gui_trainMissionCell : public Component {
 public:
  CLASS(gui_trainMissionCell, Component)
  FIELD(Ref<Label>, title);
  FIELD(Ref<Label>, difficulty);
  FIELD(Ref<Label>, time);
  FIELD(Ref<Label>, goldcost);
  Ptr<TrainMission> mission;

  void loadMissionInfo(Ptr<TrainMission>);
  void unloadMission();
  void onStartClick();
  ACTION(onStartClick)
};
