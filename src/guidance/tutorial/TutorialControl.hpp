#pragma once
// The tutorials of the city scene: which are still to come, and the one that runs.
#include "guidance/tutorial/Tutorial.hpp"

class TutorialPPDescription;
class quest_Description;

class TutorialControl : public Alive {
 public:
  CLASS(TutorialControl)
  STATIC(Ref<TutorialControl>, self);
  STATE(Ref<Tutorial>, current_tutorial);
  STATE(int, given_up) = 0;  ///< tutorials of this scene that could not be played to their end
  std::vector<Ptr<Tutorial>> tutorials, tutorials_finished;
  std::vector<Ptr<TutorialPPDescription>> popups;

  TutorialControl() { self = this; }
  void initialize(const TextAsset& document);  ///< once
  void update();                               ///< every frame of the city

  // Senders use `tellTutorial` and `triggerTutorial`, which also see to what follows.
  bool onTutorialTrigger(const TutorialTriggerEvent&);
  bool onTutorialEvent(const TutorialEvent&);
  void finishCurrentTutorial();
  void loadTutorialFromSave();
  Ptr<Tutorial> getTutorialById(int id) const;  ///< among those still to come
  static Ref<Tutorial> leading();               ///< the one that leads the player now, or none
  void run(Tutorial&);                          ///< it leads the player from now on

  void enablePopups(const Ptr<quest_Description>&);  ///< the hints that belong to this quest
  void enableAutobattlePopup();

 private:
  void start(Tutorial&);
  void recordFinished(const Tutorial&);
  void watchForDeadEnd();
  bool initialized = false;

  /// What has happened since the tutorial last moved on.
  struct Standstill {
    float nothingToTap = 0, sinceTap = 0;  // seconds
    int vainTaps = 0;
    bool lastsTooLong(const TutorialStep&);  ///< asked once a frame
  } standstill_;
};
