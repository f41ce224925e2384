#pragma once
// The battle's rules: its state, the waves, victory, and what the player has selected, aims and strikes with.
#include "engine/engine.hpp"
#include "gamedata/Medal.hpp"

class GeneratorBattleRunTime;
class HCTargetPointController;
class InfiniteGenerator;
class Main_Battle;
class VorTarget;
class XMLNodeList;
class mCannon;
class mClickedObject;
class sav_MisRandom;
class wWave;

class GameControl_battle : public Alive {
 public:
  CLASS(GameControl_battle)
  enum State : int {
    BEFORE_GAME = -1,
    PAUSE = 0,  ///< by the player: models, clocks and waves stand still
    GAME = 1,
    GAME_ENDED = 2,    ///< won or lost
    ACTIVE_PAUSE = 3,  ///< a step of the battle tutorial shows: only enemies, bullets and waves stand still
  };
  STATIC(Ref<GameControl_battle>, self);

  STATE(Ref<Main_Battle>, level);
  STATE(State, state) = PAUSE;
  static bool inGame() { return self && self->state == GAME; }

  // --- what the player may do now. Every key, button and drag asks one of these first.
  /// Guns may be moved and aimed, waves called, the eye opened: the battle runs, or waits for a lesson.
  bool takesOrders() const { return state == GAME || state == ACTIVE_PAUSE; }
  /// The options or a strike may stop the battle: it isn't over, and Victor's shot, which ends its pause by
  /// itself, is not under way.
  bool mayBeHalted() const;

  // --- waves
  STATE(std::vector<Ptr<wWave>>, waves);  ///< those not yet over, in the order of their start
  STATE(int, curwave) = 0;                ///< number of the wave that was started last
  STATE(int, wavescount) = 0;             ///< at the start of the battle
  STATE(std::vector<int>, waves_finished);
  Ptr<GeneratorBattleRunTime> minigenerator;  ///< adds waves to a random time mission
  Ptr<InfiniteGenerator> infinite_generator;  ///< makes those of the endless mode

  // --- permanent bonuses of this battle
  STATE(bool, perm1) = false;  ///< guns begin with full steam
  STATE(bool, perm2) = false;  ///< enemies on the ground are slow near the tower
  STATE(bool, perm3) = false;  ///< guns fire and reload faster
  STATE(float, PERM2_SLOW_EFFECT) = 1;

  // --- selection and super shots
  STATE(Ref<mClickedObject>, lockedObject);  ///< the selected gun or enemy
  STATE(Ref<mCannon>, lockedObjectMD);       ///< the selected gun, or the one whose move is being drawn
  STATE(bool, MegaShotMode) = false;         ///< the selected gun's super shot may be aimed
  std::vector<Ref<Object>> arrows;           ///< of the gun's way that is on screen
  STATE(int, enemycount) = 0;                ///< serial number of the next enemy's view

  // --- the eye and the strikes
  STATE(bool, EyeShotMode) = false;  ///< the tower's eye is open
  STATE(bool, inVictorSS) = false;
  STATE(int, victor_shot_side) = 0;  ///< -1 left, 1 right
  STATE(bool, inVorSS) = false;      ///< taps place targets
  STATE(std::vector<Ref<VorTarget>>, vor_targets);
  STATE(int, added_vor_targets) = 0;
  STATE(Ref<HCTargetPointController>, hc_target_points);

  explicit GameControl_battle(Main_Battle*);

  // --- set-up, in this order, also on a restart
  void initializeStartGameParameters();
  void startFromXML(const XMLNodeList& list);
  void startFromRandomLevel(const sav_MisRandom&);
  void startFromInfinite();
  void clearGameControl();  ///< before a restart

  void update();                        ///< extra waves, victory, the waves' steps
  void pauseGame(State pause = PAUSE);  ///< enemies, bullets and their pictures stand still
  void resumeGame();
  Ptr<wWave> getCurWaveByInitialNumber(int number) const;
  /// Counts towards an achievement; nothing without a mission or a profile.
  void updateAchievement(int id, int value);

  // --- selection
  bool lockObject(mClickedObject*);
  void unLockObject(bool hide_panel);
  void letGo();  ///< after each press: a gun that was only picked up leaves the hand, a selected one stays
  void abandonDrag();  ///< no move and no shot: arrows and mark go, the gun fires on

  // --- super shots and weak points
  void updateMegashotStatus();      ///< after a press, and when another gun is selected
  void handleMegaShot(vec2 point);  ///< fires, when the gun, the side and the angle allow it
  void handleMouseUp(vec2) { unLockObject(true); }
  void updateWeakPoints();
  void hideWeakPoints();
  /// The heavy gun's aim: from the muzzle, `cannonRotation` being the z part of the gun's turn as a
  /// quaternion.
  void updatePositionOfHcTargetPoints(vec2 target, vec3 muzzle, float cannonRotation);
  void clearHCTargetPoints();

  // --- the eye and the strikes
  void startEye();
  void finishEye();
  void addVorTarget(vec2 point);
  void removeVorTarget(VorTarget*);
  void clearVorTargets();  ///< those without a rocket on its way
  void onCameraMovedAfterVictorShot(int direction);

 private:
  void addWave(Ptr<wWave>);
  void startWaves();
  void logStrength() const;
  void addFurtherWave();
  bool isWon() const;
  void win();
  void stepWaves();
  uint32_t superShotTypes() const;
  void launchVorRockets();
};
