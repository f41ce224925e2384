/*
 * Keeps the state behind the prototype's views. A model knows its view and the screen, and the
 * view passes taps back through handleMouseButtonUp. The tile model answers by loading a scene,
 * while mission models inherit the empty handler, so tapping a marker changes nothing.
 */
#pragma once
// The models of the prototype map: tiles that load a scene, and zones with their mission markers.
#include "engine/engine.hpp"

class ms_MainScreenLevel;
class ms_View;
class ms_ZoneModel;

struct ms_descr_mission {
  int main_axil, type, indexdescr, zone, zonepoint;
};
struct ms_descr_zone {
  int avaiable, effect, index;
};
// loadZone gives only the position, so a new point starts out free.
struct ms_MapMissionPoint {
  vec2 position;
  bool free = true;
};

class ms_Model : public Alive {
 public:
  // Set before the view is initialized, by makeView or, for a tile, by the tile's view itself.
  Ref<ms_View> view;
  Ref<ms_MainScreenLevel> level;

  virtual void initialize(ms_MainScreenLevel*) {}
  virtual void update() {}
  virtual void handleMouseButtonUp() {}

 protected:
  /// Spawns the view, links the two, initializes the view and places it.
  void makeView(const Template*, Object* parent, vec3 place);
};

class ms_MapTileModel : public ms_Model {
 public:
  std::string name;
  void initialize(ms_MainScreenLevel*) override;
  void handleMouseButtonUp() override;
};

class ms_MissionModel : public ms_Model {
 public:
  int basic_type = 0, point_in_zone = 0;
  Ref<ms_ZoneModel> zone;
  // Must be set, like the zone and the level, before setView, which places the marker here.
  vec3 position;
  std::optional<ms_descr_mission> description;
  virtual void setView() {}
};

// The marker's view tests for this very type: it shows "tw_red" for it and "tw_bronz" for other
// missions.
class ms_MissionMainModel : public ms_MissionModel {
 public:
  void initialize(ms_MainScreenLevel* screen) override;
  void setView() override;
};

class ms_MissionAditionalModel : public ms_MissionModel {};

class ms_ZoneModel : public ms_Model {
 public:
  // Chosen before initialize; it decides both the view's picture and the markers that loadZone
  // adds.
  int index = 0;
  std::string name;
  std::vector<ms_MapMissionPoint> zonePoints;
  std::vector<Ptr<ms_MissionMainModel>> mainmissions;
  std::vector<Ptr<ms_MissionAditionalModel>> additionalmissions;

  void initialize(ms_MainScreenLevel*) override;
  // Not virtual, since the base has no setView; call it on the zone type.
  void setView();
  void loadZone();  ///< its markers, after `setView`

 private:
  void addMission(vec2 fromView);
};

class ms_DialogWindowModel : public ms_Model {
 public:
  virtual void closeWindow() {}
};

class ms_ButtonModel {
 public:
  int buttontype = 0;
  Ref<ms_DialogWindowModel> window;
  Event<> onClick;

  int type() const { return buttontype; }
  void callback() {}
};

class ms_GameControl {
 public:
  Ptr<ms_MissionModel> activeMission;
  Ref<ms_MainScreenLevel> level;
  std::vector<Ptr<ms_MissionModel>> missions;
  std::vector<Ptr<ms_ZoneModel>> zones;

  explicit ms_GameControl(ms_MainScreenLevel*);
};
