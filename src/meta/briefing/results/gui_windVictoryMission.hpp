#pragma once
// After a won mission: its experience and its chests. The button ends the mission.
#include "meta/briefing/rewards/gui_windRewards.hpp"

class LevelDecriptor;
class loc_DynamicText;

/// For raids: a chest on screen for each one that was won.
class gui_windVictoryMission : public gui_windRewards {
 public:
  CLASS(gui_windVictoryMission, gui_windRewards)
  FIELD(Ref<loc_DynamicText>, exptext);
  STATE(Ptr<LevelDecriptor>, mission);

  /// Without a mission, of the one just played.
  void loadResult(const Ptr<LevelDecriptor>&);

 protected:
  virtual void loadChests();
  void onFinished() override;
};

/// For the story and for drills: one chest holds it all.
class gui_windVictoryMissionStoryMission : public gui_windVictoryMission {
 public:
  CLASS(gui_windVictoryMissionStoryMission, gui_windVictoryMission)

 protected:
  void loadChests() override;
};
