#pragma once
// The steps about the three strikes: each has one for its button and one for its target.
#include "battle/hud/tutorial/steps/BattleTutorial.hpp"

class gui_battleSWButton;

/// Brings in a strike's button, with a charge, and waits for the tap on it.
class BattleTutorialStrikeStart : public BattleTutorial {
 public:
  struct Introduction {
    Ref<gui_battleSWButton> UIControl_battle::*button;
    void (UIControl_battle::*reveal)();
    bool UIControl_battle::*isComing;
    const char *speaker, *textid, *event;
    bool takesEarlyTap = false;  ///< before the hand has come
  };
  void update() override;
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 protected:
  BattleTutorialStrikeStart(btut_Control& owner, Step step, Introduction its)
      : BattleTutorial(owner, step), strike(its) {}

 private:
  bool begin() override;

  Introduction strike;
  bool started = false;  // the button has come, and the hints with it
};

class BattleTutorialVictorStart : public BattleTutorialStrikeStart {
 public:
  explicit BattleTutorialVictorStart(btut_Control&);
};
class BattleTutorialElizabethStart : public BattleTutorialStrikeStart {
 public:
  explicit BattleTutorialElizabethStart(btut_Control&);
};
class BattleTutorialVorStart : public BattleTutorialStrikeStart {
 public:
  explicit BattleTutorialVorStart(btut_Control&);
};

/// Points at a strike's zone. Its sign stands in for those of the zones: it takes no other.
class BattleTutorialZoneTapHere : public BattleTutorial {
 public:
  using BattleTutorial::BattleTutorial;
  void clearTutorial() override;

 protected:
  void pointAt(Object& aim, std::function<void()> fire);

 private:
  void showZonesSigns(bool on) const;
};

class BattleTutorialVictorTapHere : public BattleTutorialZoneTapHere {
 public:
  explicit BattleTutorialVictorTapHere(btut_Control& owner)
      : BattleTutorialZoneTapHere(owner, Step::victortaphere) {}
  bool onTutorialEvent(const btut_TutorialEvent& event) override {
    return event.type == "victor_taphere" && event.int1 == side;
  }

 private:
  static constexpr int side = 1;
  bool begin() override;
};

class BattleTutorialElizabethTapHere : public BattleTutorialZoneTapHere {
 public:
  explicit BattleTutorialElizabethTapHere(btut_Control& owner)
      : BattleTutorialZoneTapHere(owner, Step::elizabethtaphere) {}
  bool onTutorialEvent(const btut_TutorialEvent& event) override { return event.type == "elizabeth_taphere"; }

 private:
  bool begin() override;
};

/// Counts the targets of Vor's rockets.
class BattleTutorialVorTapHere : public BattleTutorial {
 public:
  explicit BattleTutorialVorTapHere(btut_Control& owner) : BattleTutorial(owner, Step::vortaphere) {}
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 private:
  bool begin() override;
  void sayAtTheHead(const char* textid, std::vector<std::string> values = {}) const;

  int targetcount = 0;
};
