#pragma once
// A town on the map, where its zone's errand may be offered, and the pointer that marks the offer.
#include "shell/input/MouseInteractive.hpp"
#include "worldmap/trains/TrainMission.hpp"

class gm_ZoneButton;
class gm_roadNode;

class gm_TrainMission : public MouseInteractiveColls {
 public:
  CLASS(gm_TrainMission, MouseInteractiveColls)
  FIELD(int, id) = 0;  ///< within its zone
  FIELD(int, zone) = 0;
  FIELD(bool, okBattleMissions) = true;
  FIELD(bool, okDiplomacyMissions) = true;
  FIELD(bool, okStealthMissions) = true;
  FIELD(int, open_price) = 0;
  FIELD(std::string, spot_name);  ///< a text id, like the next
  FIELD(std::string, description);
  FIELD(Ref<Sprite>, rendersprite);
  FIELD(Ref<Object>, title_back);  ///< the plate with its name
  Ref<gm_roadNode> curnode;
  Ptr<sav_GTRM> save;
  Ptr<TrainMission> trmission;  ///< the offer, while it is here

  /// Its zone is open: it is seen and answers taps from now on.
  void initilizeFromSave(Ptr<sav_GTRM> record);
  void unlockSpot() { save->sh = true; }
  void loadTrainMission(Ptr<TrainMission> offer) { trmission = std::move(offer); }
  Ref<Sprite> mission_sprite() const { return rendersprite; }
  bool allows(TrainMission::Kind) const;
  void onTapMission(MouseInteractive* = nullptr);
};

class gm_TrainMissionPointer : public MouseInteractiveColls {
 public:
  CLASS(gm_TrainMissionPointer, MouseInteractiveColls)
  FIELD(Ref<Sprite>, mission_icon);
  Ref<gm_ZoneButton> zone;

  void initialize();
  void setToMission();  ///< above the town of the zone's offer
  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }
  void clickOnPointer(MouseInteractive* = nullptr);

  void frame() override;
};
