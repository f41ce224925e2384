#pragma once
// The tutorial engine and the events it waits for.
#include "engine/engine.hpp"

class TutorialEvent {
 public:
  std::string type, value;
  int zone = 0, count = 0;
};

class Tutorial : public Alive {
 public:
  void nextStep() {}
};

class TutorialControl : public Alive {
 public:
  CLASS(TutorialControl)
  STATIC(Ref<TutorialControl>, self);
  Ref<Tutorial> current_tutorial;

  /// True when the current step was waiting for this event.
  bool onTutorialEvent(const TutorialEvent&) { return false; }
};
