#pragma once
// The steps about guns: moving them, reloading, super shots, weak points and bugs.
#include "battle/hud/tutorial/steps/BattleTutorial.hpp"

class TowerCell;
class btut_MovingHint;
class descr_Cannon;

/// Leads a gun to a cell. The player may move all guns meanwhile, so the hint always shows a move that can be
/// made: that of a gun in the way comes first. Where no such move is left, the step ends by itself.
class BattleTutorialMove : public BattleTutorial {
 public:
  using BattleTutorial::BattleTutorial;
  void update() override;

 protected:
  bool lead(mCannon*, TowerCell* to, const char* textid);  ///< begins; false without a gun
  void showNextMove();
  static bool gunsRest();
  virtual btut_MovingHint& hint() const;
  virtual bool anyGunWillDo() const { return true; }

  Ref<mCannon> cannon;
  Ref<TowerCell> goal;
};

/// Drag a gun to the right.
class BattleTutorialHand1 : public BattleTutorialMove {
 public:
  explicit BattleTutorialHand1(btut_Control& owner) : BattleTutorialMove(owner, Step::hand1tutorial) {}
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 private:
  bool begin() override;
};

/// Send one to the left with two taps.
class BattleTutorialHand2 : public BattleTutorialMove {
 public:
  explicit BattleTutorialHand2(btut_Control& owner) : BattleTutorialMove(owner, Step::hand2tutorial) {}
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 private:
  bool begin() override;
  btut_MovingHint& hint() const override;
};

/// Drag an empty gun into the shaft.
class BattleTutorialReload : public BattleTutorialMove {
 public:
  explicit BattleTutorialReload(btut_Control& owner) : BattleTutorialMove(owner, Step::reloadtutorial) {}
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 private:
  bool begin() override;
  bool anyGunWillDo() const override { return false; }
};

/// What the two lessons on super shots differ in.
struct ShotLesson {
  const char* line;  ///< the only guns that may fire in it
  const char* textToBring;
  const char* speaker;
  const char* textToFire;
  static const ShotLesson machineGun, scatterGun;
};

/// Brings the lesson's gun to the right, where its enemies are.
class BattleTutorialHandBefore : public BattleTutorialMove {
 protected:
  BattleTutorialHandBefore(btut_Control& owner, Step step, const ShotLesson& its)
      : BattleTutorialMove(owner, step), lesson(its) {}
  bool bring(mCannon*);

  const ShotLesson& lesson;
};

class BattleTutorialHandBeforeSS : public BattleTutorialHandBefore {
 public:
  explicit BattleTutorialHandBeforeSS(btut_Control& owner)
      : BattleTutorialHandBefore(owner, Step::handbeforess, ShotLesson::machineGun) {}
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 private:
  bool begin() override;
};

class BattleTutorialHandBeforeWP : public BattleTutorialHandBefore {
 public:
  explicit BattleTutorialHandBeforeWP(btut_Control& owner)
      : BattleTutorialHandBefore(owner, Step::handbeforewp, ShotLesson::scatterGun) {}
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 private:
  bool begin() override;
  bool anyGunWillDo() const override { return false; }
};

/// Fire the lesson's gun. While none of its line stands on the right, one is led there again.
class BattleTutorialShot : public BattleTutorialMove {
 public:
  void update() override;
  bool onTutorialEvent(const btut_TutorialEvent& event) override { return event.type == "cannon_megashot"; }

 protected:
  BattleTutorialShot(btut_Control& owner, Step step, const ShotLesson& its)
      : BattleTutorialMove(owner, step), lesson(its) {}

 private:
  bool begin() override;
  bool anyGunWillDo() const override { return false; }
  bool showAim();  ///< false when no gun stands ready
  void leadToTheRight();

  const ShotLesson& lesson;
};

class BattleTutorialCannonSS : public BattleTutorialShot {
 public:
  explicit BattleTutorialCannonSS(btut_Control& owner)
      : BattleTutorialShot(owner, Step::cannonss, ShotLesson::machineGun) {}
};

class BattleTutorialCannonWP : public BattleTutorialShot {
 public:
  explicit BattleTutorialCannonWP(btut_Control& owner)
      : BattleTutorialShot(owner, Step::cannonwp, ShotLesson::scatterGun) {}
};

/// Tap the bugs off a gun.
class BattleTutorialBugs : public BattleTutorial {
 public:
  explicit BattleTutorialBugs(btut_Control& owner) : BattleTutorial(owner, Step::bugs) {}
  bool onTutorialEvent(const btut_TutorialEvent&) override;

 private:
  bool begin() override;

  Ref<mCannon> cannon;
};
