#pragma once
// A train on the map. It only pictures a saved errand or factory trip: whenever it is placed, it stands where
// the clock puts it. The object itself is the locomotive.
#include "gamedata/saves/sav_records.hpp"
#include "worldmap/trains/models/gm_TrainInfo.hpp"
#include "worldmap/trains/views/gm_Vehicle.hpp"
#include "worldmap/trains/views/gm_characterIcon.hpp"

class TrainMission;
class gm_Ship;
class gm_TrainSmokeParticles;
class gm_Wagon;
class gm_roadNode;

class gm_Train : public gm_Vehicle {
 public:
  CLASS(gm_Train, gm_Vehicle)
  FIELD(Ref<gm_TrainSmokeParticles>, smoke);
  FIELD(std::vector<vec2>, smoke_position);     ///< the chimney, by the picture's angle / 5: level and down
  FIELD(std::vector<vec2>, smoke_position_up);  ///< and up

  // --- what it is made of
  STATE(Ref<gm_characterIcon>, character);
  std::vector<Ref<gm_Wagon>> wagons;
  Ref<gm_Ship> ship;
  gm_TrainInfo traininfo{this};

  // --- whom it serves: a character on an errand, or a factory
  STATE(bool, train_mission_train) = false;
  Ptr<sav_Chr> character_save;
  Ptr<sav_TRWork> trainwork_save;
  Ptr<TrainMission> curmission;
  Ptr<sav_TRPlant> plantwork_save;
  Ref<gm_Factory> plant;

  // --- the journey
  STATE(bool, inmission) = false;  ///< bound and placed
  STATE(int, stage) = journey::Unbound;
  STATE(int, direction) = journey::Outward;
  STATE(int, curposition) = 0;  ///< the waypoint last reached
  STATE(double, start_time) = 0;
  STATE(double, roadtime) = 0;   ///< seconds for the path, one way
  STATE(double, totaltime) = 0;  ///< from the start until it is home
  float basic_speed_mult = 10;   ///< map units a second

  /// Once, when `wagons` and `ship` are set. The icon's name says whose train it is.
  void initialize(gm_characterIcon* icon);
  /// Binds it to the trip, or a character's train to that character's errand, and places it.
  void loadPath(Ptr<sav_TRPlant> trip);
  void startMoving();         ///< places it by the clock
  void startAfterCooldown();  ///< its turn to leave has come
  void setMissionToFinish();  ///< it is home at once; the caller sees to an errand's time
  void clearFromMission();    ///< it is free for the next journey

  void gUpdate();
  void manageTrainStaying();
  void onClickHandler() override;

  /// Below 0 when it started before the other, above 0 when after.
  int CompareTo(const gm_Train& other) const;
  bool moving() const { return journey::isMoving(stage); }
  double elapsed_time() const;
  const std::vector<gm_roadPartInfo>& waypoints() const { return waypoints_path; }  ///< from the far end
  int pathleng() const { return int(waypoints_path.size()); }
  static vec2 homePlace();  ///< in map units

  // --- the locomotive's looks
  void prepareTrain();
  void rotateTrain(bool instant);
  void setSeen(bool seen) override;
  void hideTrainAndWagons();
  void hideTrainAndWagonsToAlpha();

 private:
  Ref<gm_roadNode> bindRecord(Ptr<sav_TRPlant> trip);
  void buildPath(Ref<gm_roadNode> farEnd);
  int waypointsIn(double seconds) const;
  void placeErrand(double elapsed);
  void place(journey::Stage, int waypoint);
  bool isQueued() const;
  void waitForTurnToLeave(bool delayed);
  void leaveQueue();
  void arrive();

  void followModel();
  void placeIcon();
  void placeIconAtFarEnd();
  void onPartClick(MouseInteractive*) { onClickHandler(); }

  std::vector<gm_roadPartInfo> waypoints_path;
};
