#pragma once
// The station: what comes back from the map waits here until it is collected. At level 1 it is an empty plot.
#include "city/buildings/zn_Building.hpp"
#include "city/station/zn_CityTrain.hpp"
#include "shell/SpriteToAlpha.hpp"

class TrainMission;
class sav_TRPlant;

/// A friend who is back; it rides on the passenger train.
class gui_trainStationCharacterIcon : public gui_BuildingIcon {
 public:
  CLASS(gui_trainStationCharacterIcon, gui_BuildingIcon)
  FIELD(int, character_id) = 0;  ///< 0 Victor, 1 Elizabeth, 2 Vor
  void onTrainCharacterClick(MouseInteractive*);
};

class gui_trainStationDetailsIcon : public gui_BuildingIcon {
 public:
  CLASS(gui_trainStationDetailsIcon, gui_BuildingIcon)
};

/// Holds the guns that were given to the player.
class zn_GiftBox : public MouseInteractiveColls {
 public:
  CLASS(zn_GiftBox, MouseInteractiveColls)
  void show(bool on = true) { object->setActive(on); }
  void hide() { show(false); }
  bool hidden() const { return !object->active(); }
};

/// Holds what the freight train brought.
class zn_DetailBox : public zn_GiftBox {
 public:
  CLASS(zn_DetailBox, zn_GiftBox)
  UP(Ref<SpriteToAlpha>, alphatween);
};

class zn_TrainStation : public zn_Building {
 public:
  CLASS(zn_TrainStation, zn_Building)
  FIELD(Ref<zn_GiftBox>, giftbox_cannons);
  FIELD(Ref<zn_DetailBox>, giftbox_details);
  FIELD(Ref<zn_CityTrain>, trmis_train);      ///< passengers
  FIELD(Ref<zn_CityTrain>, plantwork_train);  ///< freight
  FIELD(Ref<gui_trainStationCharacterIcon>, icon_victor);
  FIELD(Ref<gui_trainStationCharacterIcon>, icon_elizabeth);
  FIELD(Ref<gui_trainStationCharacterIcon>, icon_vor);
  FIELD(Ref<gui_trainStationDetailsIcon>, details_on_train);
  FIELD(Ref<gui_trainStationDetailsIcon>, details_on_box);
  FIELD(Ref<gui_BuildingIcon>, icon_guns);  ///< cannon gifts rise from it

  // --- what waits. The map fills both lists anew with every scene.
  std::vector<Ptr<TrainMission>> mission_finished;
  std::vector<Ptr<sav_TRPlant>> plant_works_finished;
  /// With `instant` the train stands at the station at once.
  void addMissionToFinish(const Ptr<TrainMission>&, bool instant);
  void addMissionToFinish(const Ptr<sav_TRPlant>&, bool instant);
  bool finishedTrainMission() const { return !mission_finished.empty(); }
  bool finishedPlantMission() const { return !plant_works_finished.empty(); }
  bool finishedMission() const { return finishedTrainMission() || finishedPlantMission(); }

  // --- collecting
  void onEtheriumBoxClick(gui_trainStationCharacterIcon* charicon);
  void onDetailBoxClick(MouseInteractive* sender = nullptr);
  void onCannonsGiftClick(MouseInteractive* sender = nullptr);

  void initializeIcon() override;
  void stopConstruction() override;

 private:
  const char* yardTemplate() const override { return "buildingyard_trains"; }
  void setUp() override;
  void showState() override;
  void tapped() override;
  bool startsAsPlot() const override { return true; }

  void moveTrains();
  void showDetailBox(bool on);
  void payErrand(gui_trainStationCharacterIcon&, int reward);
  bool start_trmistrain = false, start_plantworktrain = false;  // as soon as it can
};
