#pragma once
// The global map and its zones.
#include "worldmap/TrainMission.hpp"

class gm_ZoneButton : public Component {
 public:
  CLASS(gm_ZoneButton, Component)
  Ptr<TrainMission> trmission;  ///< what the zone offers now
};

class gm_Main : public Component {
 public:
  CLASS(gm_Main, Component)
  STATIC(Ref<gm_Main>, self);
  FIELD(std::vector<Ref<gm_ZoneButton>>, zones);  ///< by zone id
};
