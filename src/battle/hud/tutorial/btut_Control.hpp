#pragma once
// The battle tutorial: seventeen steps, one at a time.
#include <array>

#include "engine/engine.hpp"

class LevelDecriptor;
class mCannon;

/// Something that the running step may wait for.
class btut_TutorialEvent {
 public:
  std::string type;
  int int1 = 0;  ///< a row, or a side
  int int2 = 0;  ///< a column
  Ref<mCannon> cannon = nullptr;
};

/// Until the steps can show themselves, each passes itself over: it counts as done and never holds the
/// battle.
class btut_Control : public Component {
 public:
  CLASS(btut_Control, Component)
  void initialize() { invoked = {}; }  ///< before the battle's documents are read
  void update() {}                     ///< while a step shows
  /// Begins the named step, unless it is done or another one shows.
  bool onTrigger(std::string_view name);
  bool onTutorialEvent(const btut_TutorialEvent&) { return false; }
  void unbindLeveledTutorials(const LevelDecriptor*) {}  ///< a restart shows unfinished steps again
  void unbindSWTutorialsOnly(const LevelDecriptor*) {}   ///< so does leaving, but only strikes

  // --- the step that shows now
  bool isCannonSSActive() const { return false; }
  bool isCannonWPActive() const { return false; }
  bool isTowerStartActive() const { return false; }
  bool isTowerTapHereActive() const { return false; }
  bool isVictorTutorialStartActive() const { return false; }
  bool isElizabethTutorialStartActive() const { return false; }
  bool isVorTutorialStartActive() const { return false; }
  bool isVictorTutorialTapHereActive() const { return false; }
  bool isElizabethTutorialTapHereActive() const { return false; }

  // --- steps that are done, or were shown in this battle
  bool isSSTutorialInvoked() const { return isDone(4); }
  bool isWPTutorialInvoked() const { return invoked[10]; }
  bool isTowerTutorialFinished() const { return isDone(6); }
  bool isVictorTutorialFinished() const { return isDone(8); }
  bool isElizabethTutorialFinished() const { return isDone(12); }
  bool isVorTutorialFinished() const { return isDone(14); }
  bool isAddSteamTutorialFinished() const { return isDone(16); }

 private:
  bool isDone(size_t step) const;

  std::array<bool, 17> invoked = {};
};
