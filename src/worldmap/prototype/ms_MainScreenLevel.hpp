#pragma once
// The prototype of the map: a picture to be dragged, with tiles that load a scene. It stands apart from the
// game; tours/prototype_map.txt opens it.
#include "worldmap/prototype/ms_Model.hpp"

class ms_MapTileView;

class ms_MainScreenLevel : public Component {
 public:
  CLASS(ms_MainScreenLevel, Component)
  enum ScrollState : int { Idle, Pressed, Dragging };
  STATIC(Ref<ms_MainScreenLevel>, self);
  FIELD(Ref<Object>, backMap);
  FIELD(const Template*, missionView) = nullptr;
  FIELD(const Template*, zoneView) = nullptr;
  FIELD(std::vector<Ref<ms_MapTileView>>, zones);
  FIELD(int, opened_zone) = -1;  ///< the zone whose view lies open from the start
  STATE(ScrollState, scrollstate) = Idle;
  STATE(float, boundX) = 315;
  STATE(float, boundY) = 355;

  void showSelectedZone(int index);
  void callMissionBriefing(ms_MissionModel*) {}

  void start() override;
  void frame() override;

 private:
  void drag();

  ms_ZoneModel zone_;
  bool canPan_ = false;
  vec2 mouseDownPos, moveSpeed;  // units a frame
};
