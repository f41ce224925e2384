#pragma once
// A step of the battle tutorial: it shows its hints and waits for the one event that ends it. The battle
// stands meanwhile and the options are shut, so a step must only begin when the player can finish it.
#include "battle/hud/tutorial/btut_Control.hpp"

class Main_Battle;
class UIControl_battle;

class BattleTutorial {
 public:
  using Step = btut_Control::Step;
  BattleTutorial(btut_Control&, Step);
  virtual ~BattleTutorial() = default;

  const Step id;
  bool invoked = false;               ///< it has begun, or passed itself over, in this attempt
  const bool was_initially_finished;  ///< when the battle scene started

  bool invoke_tutorial();   ///< true when it has begun
  virtual void update() {}  ///< each frame while it runs, but not under an armed strike
  virtual bool onTutorialEvent(const btut_TutorialEvent&) = 0;  ///< true when that ends it
  virtual void clearTutorial();                                 ///< takes its hints away
  void reloadTutorial() { invoked = false; }
  void record(bool finished) const;  ///< in the profile, if there is one

  static bool isStory(const LevelDecriptor&, int zone, int level);

 protected:
  /// Sets the step's own fields and shows its hints; false when it can't be shown now.
  virtual bool begin() = 0;
  bool passOver();  ///< it counts as finished without being shown; always false

  void say(const char* speaker, const char* textid) const;  ///< beside the left wave icon
  static const char* tapHere();                             ///< the sign's text for this platform
  static bool isElsewhereThan(int zone, int level);         ///< never in a battle without a mission
  static Main_Battle& battle();
  static UIControl_battle& hud();

  btut_Control& control;
};
