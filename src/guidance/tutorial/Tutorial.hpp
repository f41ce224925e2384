#pragma once
// A scripted list of steps. It moves on when the event of its present step comes, and then waits for the
// moment at which the next one can be shown.
#include "guidance/tutorial/TutorialStep.hpp"

/// Steps that are played again together after a restart.
struct TutorialGroup {
  std::string name;
  int start_index = 0, anchor_index = 0;
};

/// When a tutorial begins.
struct TutorialTrigger {
  std::string type, value;
  int zone = -1, count = -1, int3 = -1;

  bool matches(const TutorialTriggerEvent&) const;
};

class Tutorial : public Alive {
 public:
  CLASS(Tutorial)
  /// The tutorials that have rules of their own.
  enum Id : int {
    FirstMission = 1,
    Workshop = 3,
    TowerResearch = 5,
    FirstErrand = 7,
    Repair = 8,
    GunResearch = 11
  };
  enum State { New, Running, Ended };
  STATE(int, id) = 0;
  STATE(std::string, tutorial_name);
  STATE(int, index) = 0;  ///< of the present step
  State state = New;
  std::vector<TutorialStep> steps;
  std::vector<TutorialGroup> groups;
  TutorialTrigger trigger;

  void loadFromXML(const XMLNode&);
  bool checkTrigger(const TutorialTriggerEvent&);
  bool checkAction(const TutorialEvent&);

  bool isTrainVictor() const { return id == FirstErrand; }
  bool isSpeedUpConfirmTutorial() const;
  std::string_view typeAt(int step) const;        ///< empty beyond the steps
  bool knowsWindow(std::string_view name) const;  ///< one of its steps shows in it or after it

  // --- showing the present step, now or when its moment comes
  void nextStep();
  void nextStepWindow(gui_windInterfaceWindow*);
  void waitFor(NextStep, gui_windInterfaceWindow*);
  void goTo(int step);   ///< makes it ready
  void passOverGroup();  ///< the player has done already what the present one leads to

  // --- after a restart
  void loadStateFromSave();
  void startFromGroup(const TutorialGroup&);
  const TutorialGroup* getGroupByName(std::string_view name) const;

 private:
  TutorialStep* present();
  TutorialStep* beginReadyStep();
  std::optional<int> shortcut() const;
  int indexAfter(const TutorialEvent&);
  bool goOnBeyond(const TutorialGroup&);
  bool isStillUnderWay(const TutorialStep& anchor) const;
  void resumeAt(int step);

  void onWindowsOpenHandler(gui_windInterfaceWindow*, const std::string& wname);
  void onWindowsCloseHandler(const std::string& wname);
  void onMapMovedHandler(Component*);
  void onToolTipOpen(gui_ToolTip*);
  void onCarrArmoryLabOpened(bool inLaboratory);
  void onChestOpened(int number, gui_windInterfaceWindow*);
};
