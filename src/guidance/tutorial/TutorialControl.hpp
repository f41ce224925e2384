#pragma once
// The tutorials of the city scene: which are still to come, and the one that runs.
#include "guidance/tutorial/Tutorial.hpp"

class quest_Description;

class TutorialControl : public Alive {
 public:
  CLASS(TutorialControl)
  STATIC(Ref<TutorialControl>, self);
  STATE(Ref<Tutorial>, current_tutorial);
  std::vector<Ptr<Tutorial>> tutorials, tutorials_finished;

  TutorialControl() { self = this; }
  void initialize(const TextAsset& document);  ///< once
  void update();                               ///< every frame of the city

  // Senders use `tellTutorial` and `triggerTutorial`, which also see to what follows.
  bool onTutorialTrigger(const TutorialTriggerEvent&);
  bool onTutorialEvent(const TutorialEvent&);
  void finishCurrentTutorial();
  void loadTutorialFromSave();

  void enablePopups(const Ptr<quest_Description>&);  ///< the hints that belong to this quest
};
