#pragma once
// Sells a town of the map as a place for errands.
#include "engine/draw/label.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class MapPeek;
class gm_TrainMission;

class gui_windOpenTrainSpot : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windOpenTrainSpot, gui_windInterfaceWindow)
  FIELD(Ref<Label>, spot_name);
  FIELD(Ref<Label>, spot_description);
  FIELD(Ref<MapPeek>, peek);
  FIELD(Ref<Label>, goldprice);
  STATE(Ref<gm_TrainMission>, mission);

  void loadTrain(gm_TrainMission*);
  void openSpot();
  ACTION(openSpot)
};
