#pragma once
// What the city, the map and the windows tell the tutorial.
#include "engine/engine.hpp"

class gui_windInterfaceWindow;

/// Something that the player did or that happened; the running tutorial may be waiting for it.
struct TutorialEvent {
  std::string type, value = {};
  int zone = 0, count = 0;
};

/// A moment at which a tutorial may begin.
struct TutorialTriggerEvent {
  std::string type, value = {};
  int zone = 0, count = 0, int3 = 0;

  void print() const;
};

/// When the tutorial may show the step that it has come to.
enum class NextStep {
  ByItself,
  Now,
  InWindow,
  OnWindowOpen,
  OnWindowClose,
  OnMapMoved,
  OnTooltipOpen,
  OnChestOpened,
  OnLabMoved
};

/// Hands the event to the running tutorial, if there is one, and has it wait for what follows an event of
/// this name. The window is for those whose next step shows in a window. True when the event was awaited.
///
///   tellTutorial({"chrs_go"});
///   tellTutorial({.type = "chestClicked", .count = number}, window);
bool tellTutorial(const TutorialEvent&, gui_windInterfaceWindow* window = nullptr);
/// True when a tutorial has begun by this.
bool triggerTutorial(const TutorialTriggerEvent&, NextStep, gui_windInterfaceWindow* window = nullptr);
/// The id of the running tutorial; 0 when there is none.
int runningTutorial();
