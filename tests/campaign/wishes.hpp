#pragma once
// What the Keeper is after: the tasks of the quests, and the tower that the zones expect.
#include "campaign/hands.hpp"
#include "guidance/quests/quest_TaskDescription.hpp"

class descr_Techs;

namespace keeper {

/// Of the running quests, the story's before those of drills.
std::vector<Ptr<quest_TaskDescription>> openTasks(std::string_view type = "");
/// The gold beyond what it takes to mend a wreck: without her nothing more is earned.
int goldToSpend();
/// Gold that the story is about to ask for.
int goldToKeep();

/// A gun to build, or the next research of a gun or of the tower.
struct Wish {
  std::string family;        ///< empty for the tower
  Ptr<pi_CannonGlobal> gun;  ///< none for the tower, and for a gun that is not built yet
  Ptr<descr_Techs> tech;     ///< none for a gun that is not built yet
  int zone = 0;              ///< where it is expected
  bool urgent = false;       ///< the story waits for it
};
/// The most pressing first, as far as one zone ahead.
std::vector<Wish> wishes();

/// On paper, in guns of Mark I: of those that fit into the tower, and of the tower that a zone expects.
float firepower();
float firepowerExpectedIn(int zone);
int markOf(const pi_CannonGlobal&);
std::string marksOfAllGuns();                                       ///< the best first
std::vector<Ptr<pi_CannonGlobal>> gunsOf(std::string_view family);  ///< the oldest first

}  // namespace keeper
