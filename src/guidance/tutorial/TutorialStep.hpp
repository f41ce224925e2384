#pragma once
// One step of a tutorial: the event that ends it, and what it shows and blocks until then.
#include "guidance/tutorial/TutorialEvent.hpp"

class ResearchWindow;
class TechNode;
class Tutorial;
class XMLNode;
class gui_ToolTip;

class TutorialStep {
 public:
  enum State { Waiting, Shown, Done, Ready };
  Tutorial* tutorial = nullptr;  ///< its owner
  int index = 0;
  State state = Waiting;

  std::string type;             ///< also the name of the event that ends it
  std::string text, character;  ///< what is said and by whom; no text, no box
  std::string name;             ///< of a building, a kind of train or a kind of place on the map
  int zone = -1000, count = -1000;
  bool createBlackScreen = false;
  float arrow_angle = -100;  ///< degrees; below 0 there is no arrow
  vec3 shifts;               ///< of the text box from its target
  std::string windowname;    ///< the window in which, or after which, it shows
  std::string groupname;
  bool anchor = false;                ///< once it is done, its group is not played again after a restart
  std::string expand_on_window_name;  ///< the window to open when its group starts again

  void loadFromXml(const XMLNode&);
  bool checkStep(const TutorialEvent&);
  bool isAWait() const;        ///< it asks nothing of the player
  bool isWaitOver() const;     ///< the train that it waits for stands at the station
  bool canBeDone() const;      ///< false for a research that can't be started, or a gun without a place
  bool canFitADetail() const;  ///< it asks for that, one is at hand, and the tree takes it
  bool lacksCraft() const;     ///< for its research, in the open window

  void expandStep();
  void expandStepWindow(gui_windInterfaceWindow*);
  void expandToolTip(gui_ToolTip*);
  void clearStep();

  // --- a window's answer to a step, in its `expandTutorialStep`
  /// Widgets for the overlay. Each piece shows only where the step asks for it and a widget is named.
  struct Targets {
    Object *arrow = nullptr, *hole = nullptr, *text = nullptr;
    float holeScale = 1;
    Object* hand = nullptr;  ///< mimes dragging this one
    Object* word = nullptr;  ///< what is written beside the hole's target, and belongs into the hole, too
  };
  void pointAt(const Targets&) const;
  void pointAt(Object* widget, float holeScale = 1) const { pointAt({widget, widget, widget, holeScale}); }
  /// The row of the step's type, if there is one:
  ///
  ///   step->answer({{"chestClicked", {.arrow = chest, .hole = chest}}, {"victory_btn_ok", {ok, ok}}});
  void answer(std::initializer_list<std::pair<std::string_view, Targets>>) const;

 private:
  bool matches(const TutorialEvent&) const;
  bool isOvertakenBy(const TutorialEvent&) const;
  bool isAboutATech() const;
  ResearchWindow* laboratory() const;
  TechNode* techNode() const;
  bool comesTooLate() const;

  void expandByType();
  void skip();
  void moveTown() const;
  void moveMap();
  void expandOnMapButton(bool opens);
  void expandOnBuilding(bool yard);
  void expandOnZone(bool atLock) const;
  void expandBattle() const;
  void pointOnMap(Object* target, float holeScale = 2) const;
};

/// For a window's `clearFromTutorial`.
void hideTutorialHand();
