#pragma once
// The global map and its zones.
#include "worldmap/trains/TrainMission.hpp"

class HotKey;

class gm_ZoneButton : public Component {
 public:
  CLASS(gm_ZoneButton, Component)
  STATE(int, zoneNumber) = 0;
  Ptr<TrainMission> trmission;  ///< what the zone offers now

  sav_GlZone& save() const;

  /// A story mission or drill was won.
  void finishStoryMission(int id, int result);

  // --- raids, by the point that they strike
  Ptr<sav_MisRandom> generateAndLoadRandomMissionToPoint(int point);
  void finishRandomMission(int point);  ///< it was won
};

class gm_Main : public Component {
 public:
  CLASS(gm_Main, Component)
  STATIC(Ref<gm_Main>, self);
  FIELD(std::vector<Ref<gm_ZoneButton>>, zones);  ///< by zone id
  STATE(bool, onScreen) = false;

  Ref<gm_ZoneButton> getZoneFromId(int id) const;
  void enterZone(int id);  ///< it is open from now on

  void handleHotKey(const HotKey&) {}

  void created() override;
};
