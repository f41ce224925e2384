#pragma once
// One of the fifteen zones: its description, its saved record, and all that stands in it.
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/saves/sav_records.hpp"

class LevelManager;
class TrainMission;
class gm_Factory;
class gm_TrainMission;
class gm_TrainMissionPointer;
class gm_ZoneLock;

class gm_ZoneButton : public Component, public descr_Zone {
 public:
  CLASS(gm_ZoneButton, Component)
  static constexpr int raidedFirst = 13;  ///< while it has a free point, no other zone is raided
  static constexpr int theRim = 14;       ///< holds the hard missions; a quest opens it, no gold

  FIELD(Ref<gm_ZoneLock>, zonelock);
  FIELD(Ref<Object>, places);  ///< parent of its points, towns and factories; they show as the Murk lifts
  STATE(Ref<gm_TrainMissionPointer>, train_mission_pointer);
  STATE(Ptr<sav_GlZone>, save);
  STATE(bool, isOpened) = false;
  STATE(bool, chosen_for_random) = false;             ///< the next raid strikes here
  STATE(bool, TUTORIAL_BLOCKED) = false;              ///< no taps on anything in it
  STATE(bool, TUTORIAL_BLOCKED_EXCEPT_LOCK) = false;  ///< none on points and towns
  STATE(bool, TUTORIAL_BLOCK_EXCEPT_TRAINS) = false;  ///< none on points and the lock

  STATE(std::vector<Ref<LevelManager>>, storyMissionPoints);  ///< by `levelId`; drills and the Long Watch too
  STATE(std::vector<Ref<LevelManager>>, randomMissionPoints);
  STATE(std::vector<Ref<gm_TrainMission>>, trainMissionPoints);
  STATE(std::vector<Ref<gm_Factory>>, factoryPoints);
  Ptr<TrainMission> trmission;  ///< the errand that it offers now

  void loadFromDescription(const descr_Zone& zone) { descr_Zone::operator=(zone); }
  void initialize();
  void openZone();  ///< its record has just been set open
  /// True when it has a new errand. The map saves that, once for all zones.
  bool zbUpdate();

  void addTrainMission(gm_TrainMission*);
  void addFactory(gm_Factory*);
  // None where there is none.
  Ref<LevelManager> getStoryPointFromId(int id) const;
  Ref<LevelManager> getRandomPointFromId(int id) const;
  Ref<gm_TrainMission> getTrMissionCityById(int id) const;
  Ref<gm_Factory> getFactoryById(int id) const;
  int random_points_count() const { return int(randomMissionPoints.size()); }
  int story_points_count() const { return int(storyMissionPoints.size()); }
  int factory_points_count() const { return int(factoryPoints.size()); }

  /// A story mission or drill was won.
  void finishStoryMission(int id, int result);

  // --- raids, by the point that they strike (gm_ZoneButtonRaids.cpp)
  Ptr<sav_MisRandom> getAttackedRMPoint() const;  ///< the raid that is announced and has no waves yet
  std::vector<int> getListOfFreeRandomPoints() const;
  bool hasFreeRandomPoints() const;
  bool isAllRMPointsAttacked() const;
  bool hasTargetedPoint() const;
  bool hasWonRaidAt(int point) const;
  void setChosenForRandom(bool);
  void captureRandomPointById(int point);
  void captureAllRMPoints();
  Ptr<sav_MisRandom> generateAndLoadRandomMissionToPoint(int point);  ///< saved, but not bound to the point
  void generateWaves(sav_MisRandom&) const;
  void withdrawRaid(int point);
  void finishRandomMission(int point);  ///< it was won

 private:
  void restoreFactories();
  void restoreStoryPoints();
  void restoreErrand();
  bool needsNewErrand() const;
  bool offerErrand();
  void placeErrand();

  bool initialized = false;
};
