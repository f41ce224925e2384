#pragma once
// The battle tutorial: seventeen steps, one at a time. Others say when a step is due and what the player has
// done; this holds the battle while one runs, and keeps the profile's record of them.
#include <array>

#include "engine/engine.hpp"

class BattleTutorial;
class LevelDecriptor;
class btut_CannonMover;
class btut_CannonMoverCannonSS;
class btut_CannonMoverTap;
class btut_CannonTap;
class btut_TapHereSign;
class gui_battleChartext;
class mCannon;
namespace eng {
class Camera;
}

/// Something that the running step may wait for.
class btut_TutorialEvent {
 public:
  std::string type;
  int int1 = 0;  ///< a row, or a side
  int int2 = 0;  ///< a column
  Ref<mCannon> cannon = nullptr;
};

class btut_Control : public Component {
 public:
  CLASS(btut_Control, Component)
  /// In the order of the profile's marks.
  enum Step : size_t {
    hand1tutorial,
    hand2tutorial,
    reloadtutorial,
    handbeforess,
    cannonss,
    towerstart,
    towertaphere,
    victorstart,
    victortaphere,
    handbeforewp,
    cannonwp,
    elizabethstart,
    elizabethtaphere,
    vorstart,
    vortaphere,
    bugs,
    addsteamskull,
    stepCount
  };

  FIELD(Ref<btut_CannonMover>, hand_cannon_move);
  FIELD(Ref<btut_CannonMoverTap>, hand_cannon_move_tap);
  FIELD(Ref<btut_CannonMoverCannonSS>, hand_cannon_moveSS);
  FIELD(Ref<btut_CannonTap>, hand_cannon_tap);
  FIELD(Ref<btut_TapHereSign>, tap_here_sign);
  FIELD(Ref<gui_battleChartext>, chartext);
  BattleTutorial* currentTutorial = nullptr;

  void initialize();  ///< when the battle scene starts; a restart keeps the steps
  void update();      ///< while a step runs
  /// Begins the named step, unless it is done, can't be shown now, or the battle isn't running.
  bool onTrigger(std::string_view name);
  bool onTutorialEvent(const btut_TutorialEvent&);     ///< true when it has ended the running step
  void finishCurrent();                                ///< the running step is done, and the battle goes on
  void unbindLeveledTutorials(const LevelDecriptor*);  ///< a restart shows the mission's steps again
  void unbindSWTutorialsOnly(const LevelDecriptor*);   ///< so does leaving, but only strikes
  BattleTutorial* getTutorialFromName(std::string_view name) const;
  /// Of the field, the interface or the hints; none for other layers.
  static Ref<Camera> getCameraByLayer(int layer);

  // --- the step that runs now
  bool isCannonSSActive() const { return runs(cannonss); }
  bool isCannonWPActive() const { return runs(cannonwp); }
  bool isTowerStartActive() const { return runs(towerstart); }
  bool isTowerTapHereActive() const { return runs(towertaphere); }
  bool isVictorTutorialStartActive() const { return runs(victorstart); }
  bool isElizabethTutorialStartActive() const { return runs(elizabethstart); }
  bool isVorTutorialStartActive() const { return runs(vorstart); }
  bool isVictorTutorialTapHereActive() const { return runs(victortaphere); }
  bool isElizabethTutorialTapHereActive() const { return runs(elizabethtaphere); }
  bool isVorTutorialTapHereActive() const { return runs(vortaphere); }

  // --- steps that are done; without a profile, those shown in this battle
  bool isSSTutorialInvoked() const { return isDone(cannonss); }
  bool isWPTutorialInvoked() const;  ///< in this attempt, whatever the profile says
  bool isTowerTutorialFinished() const { return isDone(towertaphere); }
  bool isVictorTutorialFinished() const { return isDone(victortaphere); }
  bool isElizabethTutorialFinished() const { return isDone(elizabethtaphere); }
  bool isVorTutorialFinished() const { return isDone(vortaphere); }
  bool isAddSteamTutorialFinished() const { return isDone(addsteamskull); }

 private:
  template <class... Kinds>
  void makeSteps();
  bool begin(BattleTutorial&);
  void dropCurrent();
  void rearm(const LevelDecriptor*, bool onlyStrikes);
  bool runs(Step step) const { return currentTutorial && currentTutorial == steps[step].get(); }
  bool isDone(Step) const;

  std::array<std::shared_ptr<BattleTutorial>, stepCount> steps;
};
