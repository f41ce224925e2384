#pragma once
// Holds the city's buildings, the pointer's state that town, map and widgets share, and the timetable of the
// trains that leave for the map.
#include "city/buildings/followers.hpp"
#include "city/buildings/zn_GoldQuartal.hpp"
#include "city/buildings/zn_MinorLab.hpp"
#include "city/station/zn_TrainStation.hpp"

class gm_Train;
class zn_Level;

class zn_GameControl : public Component {
 public:
  CLASS(zn_GameControl, Component)
  STATIC(Ref<zn_GameControl>, self);
  STATE(Ref<zn_Level>, level);

  // --- buildings
  FIELD(Ref<zn_IndustrialZone>, industrial_plant);
  FIELD(Ref<zn_Building>, armory);
  FIELD(Ref<zn_Building>, fuelfactory);
  FIELD(Ref<zn_Building>, storage);
  FIELD(Ref<zn_TrainStation>, trainstation);
  FIELD(Ref<zn_Mansion>, mansion);
  FIELD(Ref<zn_Building>, carrier);
  FIELD(std::vector<Ref<zn_Building>>, minorlabs);     ///< mc, hc, sc, ec, rc
  FIELD(std::vector<Ref<zn_Building>>, goldquartals);  ///< upper, middle, train
  FIELD(std::vector<Ref<zn_Building>>, city_low_decors);
  FIELD(Ref<zn_Building>, road);
  FIELD(Ref<zn_Building>, hightown);

  /// By the name of its record. Every other name, "mansion" and "Carrier" too, gives the industrial centre.
  Ref<zn_Building> getBuildingByName(std::string_view name) const;
  void setTutorialBlockOnBuildings(bool value);
  bool checkCityFullyUpgraded() const;

  // --- the pointer
  enum GameState { City = 0, GlobalMap = 3 };
  enum ScrollState { Blocked = -1, Idle, Pressed, Dragging };
  STATE(int, gamestate) = City;
  STATE(int, scrollstate) = Idle;
  STATE(bool, GUIOpened) = false;  ///< a window is open
  // Who has taken the pointer in this frame.
  STATE(bool, GUIClicked) = false;
  STATE(bool, GUIGM_CLICKED) = false;
  STATE(bool, GUIDown) = false;
  STATE(bool, GLOBALMAP_DOWN) = false;
  STATE(bool, TUTORIAL_CLICKED) = false;
  STATE(Ref<zn_Building>, selected);  ///< lit by a press

  void deselect(bool noAnimation);
  void clearClicks() { GUIClicked = GUIGM_CLICKED = GUIDown = GLOBALMAP_DOWN = TUTORIAL_CLICKED = false; }

  // --- trains leave one at a time
  STATE(float, train_cooldown) = 0;                ///< seconds until the next may
  std::vector<Ref<gm_Train>> trmissions_schedule;  ///< the earliest first
  void addTrainToSchedule(const Ref<gm_Train>&);

  void initialize(zn_Level* lvl);
  void initializeIcons();
  void update();
  void created() override { self = this; }

 private:
  /// Those with an icon.
  std::vector<Ref<zn_Building>> clickable() const;
  void sendNextTrain();
  bool icons_initialized = false;
};
