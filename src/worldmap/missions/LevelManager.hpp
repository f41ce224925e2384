#pragma once
// A mission point of the map: its description, what the profile says of it, and the mission made of both.
#include "gamedata/documents/descr_Zone.hpp"

class LevelChallengeInfo;
class LevelDecriptor;
class gm_Factory;
class gm_ZoneMissionPoint;
class sav_MisRandom;
class sav_Mission;

class LevelManager : public Component, public descr_StoryMission {
 public:
  CLASS(LevelManager, Component)
  /// Set when the player goes to battle; the city settles and clears it.
  STATIC(Ptr<LevelDecriptor>, activeLevel);
  using descr_StoryMission::type;  ///< a LevelDecriptor::Type

  FIELD(Ref<gm_ZoneMissionPoint>, button);
  FIELD(color, FinishedTowerColor) = {0.619f, 0.309f, 0.133f, 1};
  FIELD(bool, block_after_game) = false;  ///< no raids here once the story has ended
  FIELD(bool, isTestLevel) = false;
  STATE(int, zoneid) = 0;
  STATE(int, ordinal_id) = 0;
  STATE(int, linked_hard_mission) = -1;  ///< the point of the Rim whose victory ends the raids here
  STATE(int, autobattle_cost) = -1;      ///< -1: the zone's
  STATE(int, state) = 0;                 ///< 0 hidden or free, 1 shown or occupied
  STATE(Ptr<sav_Mission>, storyMission);
  STATE(Ptr<sav_MisRandom>, randomMission);  ///< without waves it is only announced
  STATE(Ref<gm_Factory>, factory);           ///< the one that it guards

  // --- what it is
  void loadFromDescr(const descr_Zone&, const descr_StoryMission&);
  void loadRaidPoint(const descr_Zone&, int id);

  // --- restoring it
  void initialize(int zoneNumber);  ///< hidden and free
  void initializeFromSave(const Ptr<sav_Mission>&, int zoneNumber);
  void initializeFromSave(const Ptr<sav_MisRandom>&, int zoneNumber);

  // --- story points
  void updateStoryMissionStatus();  ///< it appears when its quest is active
  void startStoryMissionAnimation();
  void setTowerColor(color, bool finished);
  bool isStoryHidden() const { return state == 0 && !isRandom(); }
  bool isWaitingToBeWon() const;  ///< a mission or drill that is shown and has no result

  // --- raid points
  bool isRandom() const;
  void loadRandomMission(const Ptr<sav_MisRandom>&);
  void freeFromMission();
  bool isReadyForRandomMission() const;     ///< attacked: it can be played
  bool isTargetedForRandomMission() const;  ///< the countdown runs
  bool isFree() const { return state == 0; }
  bool isFactoryMission() const;
  bool checkAvailablityForRandomMission() const;
  void SetSpriteStatus(bool deactivated);

  // --- the mission (LevelManagerMission.cpp)
  Ptr<LevelDecriptor> getLevelDescriptor();
  void parseReconnaisanseXML();
  /// The same without a map.
  static Ptr<LevelDecriptor> getLevelDescriptor(const descr_Zone&, const descr_StoryMission&);
  static Ptr<LevelDecriptor> getRaidDescriptor(const descr_Zone&, const Ptr<sav_MisRandom>&);

 private:
  std::array<float, 7> reconnaisance = {};  // share of the power, by enemy kind
  float levelpower = 0;
  Ptr<LevelChallengeInfo> challenge_info;
};
