#pragma once
// The steps about the tower's eye and its steam.
#include "battle/hud/tutorial/steps/BattleTutorial.hpp"

/// Open the eye. The tower's view begins the next step once the ray is ready.
class BattleTutorialTowerStart : public BattleTutorial {
 public:
  explicit BattleTutorialTowerStart(btut_Control& owner) : BattleTutorial(owner, Step::towerstart) {}
  void update() override;
  bool onTutorialEvent(const btut_TutorialEvent& event) override { return event.type == "eye_called"; }

 private:
  bool begin() override;

  bool started = false;  // the button has come, and the hints with it
};

/// Aim its ray.
class BattleTutorialTowerTapHere : public BattleTutorial {
 public:
  explicit BattleTutorialTowerTapHere(btut_Control& owner) : BattleTutorial(owner, Step::towertaphere) {}
  bool onTutorialEvent(const btut_TutorialEvent& event) override { return event.type == "eye_taphere"; }

 private:
  bool begin() override;
};

/// Call a wave early, for steam.
class BattleTutorialAddSteamSkull : public BattleTutorial {
 public:
  explicit BattleTutorialAddSteamSkull(btut_Control& owner) : BattleTutorial(owner, Step::addsteamskull) {}
  bool onTutorialEvent(const btut_TutorialEvent& event) override { return event.type == "skull_add_steam"; }

 private:
  bool begin() override;
};
