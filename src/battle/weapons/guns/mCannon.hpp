#pragma once
// A gun in the tower: moves between cells, finds targets, fires, reloads and gathers steam.
//
// A kind says what leaves the muzzle (`makeBullet`), how a shot looks and sounds (`shoot`) and how its super
// shot begins (`megaShot`); the rest only where it differs. Which models it serves stands in its .cpp file:
//   static const bool knownMCannon = GunKinds::add<mCannon_pc>({24, 25, 26, 27});
#include "battle/rules/Kinds.hpp"
#include "battle/rules/Model.hpp"

class TowerCell;
class TowerCellPath;
class descr_Cannon;
class mBullet;
class mEnemy;
class pi_CannonGlobal;
class vCannon;
class vTarget;

class mCannon : public mClickedObject {
 public:
  CLASS(mCannon, mClickedObject)
  /// For `setToShock`: as long as a boss shocks.
  static constexpr float bossShock = -10;

  STATE(Ptr<descr_Cannon>, description);
  STATE(Ptr<pi_CannonGlobal>, cannon_global_descriptor);  ///< set before `createFromDescription`
  STATE(Ref<vCannon>, view);
  STATE(float, z) = 0;
  STATE(int, side) = 1;  ///< 1 faces right, -1 left; the view turns it when the gun crosses the shaft

  // --- place and movement
  STATE(bool, ready) = false;          ///< stands in the tower
  STATE(Ref<TowerCell>, cell);         ///< where it stands or last stood
  STATE(Ref<TowerCell>, engagedCell);  ///< the next one of its way, reserved for it
  STATE(Ptr<TowerCellPath>, mdpath);   ///< the way being drawn for the next move
  STATE(Ptr<TowerCellPath>, path);     ///< the way being followed; kept while the gun waits for a cell
  STATE(int, pathindex) = 0;           ///< the next cell of it
  STATE(vec2, speed);
  STATE(bool, moving) = false;
  STATE(bool, moveToFinish) = false;  ///< leaves the tower after a victory
  STATE(int, initial_row) = 0;        ///< the player's choice before the battle
  STATE(int, initial_col) = 0;

  // --- target and fire
  STATE(Ref<mEnemy>, lockedEnemy);
  STATE(Ref<vTarget>, enemy_target_point);
  STATE(float, rotationcounter) = 0;     ///< seconds the barrel holds still after losing its target
  STATE(float, attackSpeedcounter) = 0;  ///< seconds until the next shot
  STATE(float, ammo) = 0;
  STATE(int, reloadingState) = 0;  ///< 1 from the empty magazine until it is full
  STATE(float, ammochargecounter) = 0;
  STATE(std::string, test_last_nullenemy);  ///< why the last target was dropped

  // --- steam and super shot
  STATE(float, energyCharge) = 0;
  STATE(bool, inMegashot) = false;
  STATE(bool, blockShootingMS) = false;  ///< the player aims its super shot
  STATE(vec3, msAnimTargetPos);          ///< where the present one goes

  // --- what enemies do to it
  STATE(bool, shocking) = false;
  STATE(float, shocking_counter) = 0;
  STATE(bool, swarmed) = false;
  STATE(int, swarms_count) = 0;

  // --- creation and placing, by the tower
  virtual void createFromDescription(Ptr<descr_Cannon>);
  bool placeInCell(TowerCell*);
  bool placeInCell(int row, int col);  ///< only rows 0 to 3

  /// One frame, unless the battle pauses.
  void update() override;

  // --- movement, by the tower's cells
  void startMoving(const TowerCellPath&);  ///< also gives a moving gun another way
  void goTo(const TowerCell&);
  void goToBottom();  ///< after a victory
  void deletePath();  ///< of the way being drawn

  // --- selection and super shot, by the player
  std::string name() const override;
  void selectObject(bool selected) override;
  virtual bool megaShotCharged() const;
  virtual void handleMouseDown(vec2 point);  ///< aims the super shot
  virtual void megaShot(vec2 /*point*/) {}   ///< fires it at the view's mark
  void hideTarget();                         ///< ends the aiming

  // --- what enemies do to it
  void setToShock(float seconds);
  void setRoy();        ///< covers it with swarm bugs
  void removeOneBug();  ///< by a tap

  // --- the fire cycle, also for views and for bolts that hold their gun back
  virtual bool blockShootingAnim() const { return blockShootingAnim_; }  ///< its fire clip is playing
  virtual void setBlockShootingAnim(bool on) { blockShootingAnim_ = on; }
  virtual bool reloading() const;
  virtual void startReloading();
  float getGunRotation() const;  ///< degrees, in the world

 protected:
  // --- the step in pieces, in their order
  bool stepDisabled();          ///< shocked or swarmed: nothing else happens
  virtual void stepMegaShot();  ///< instead of all that follows, while a super shot runs
  void updatingFuncMoving();
  void updatingFuncReloading();
  void updateRotations();
  virtual void updatingFuncShoot();  ///< drops, keeps or finds a target, and fires
  virtual void stepFireClip();       ///< the bullet at its moment, the end of the clip
  virtual bool standsReady() const;  ///< still, and outside the shaft

  // --- a shot
  virtual void shoot() {}
  void playFire();  ///< the clip; until its end the gun is busy
  /// At the bullet's moment: one at the locked enemy, if it still lives, or one of the super shot.
  virtual void createBullet();
  /// One of its kind, with what the kind sets before it is launched.
  virtual Ref<mBullet> makeBullet() { return nullptr; }
  virtual vec3 bulletStart() const;
  virtual Ref<mEnemy> superShotEnemy() const { return nullptr; }  ///< whom its super shot is meant for
  virtual void spendRound() { --ammo; }
  virtual void addEnergy();
  virtual void afterShot() { chooseEnemyTargetPoint(); }
  virtual void afterMegaShotBullet() { inMegashot = false; }
  virtual void onShotLost() {}     ///< its enemy died before the bullet's moment
  virtual void onFireClipEnd() {}  ///< the gun is free again
  /// Seconds until the next shot; a fifth less with the third permanent bonus.
  virtual float shotInterval() const;
  static float hastened(float interval);
  /// Takes the player's aim and the steam. False while the battle tutorial shows a step about something else.
  bool beginMegaShot(bool itsTutorialStep = false);

  // --- targets
  virtual void findEnemy();
  /// Turns to whoever is nearest, even while it fires at another.
  virtual bool takesNearest() const { return false; }
  virtual bool isGameFor(const mEnemy&) const { return true; }  ///< what this kind fires at, places aside
  virtual bool isAbleToShoot(const mEnemy&) const;
  virtual bool isEnemyInRange() const;                   ///< the locked one
  virtual bool isLoadedForShot() const { return true; }  ///< its clip allows a shot now
  bool isWithinSight(const mEnemy&) const;               ///< alive, on its side, with a point it can reach
  void lockOn(mEnemy*);
  bool checkEnemyXPosition() const;
  vec3 aimPoint() const;  ///< on the locked enemy
  virtual void chooseEnemyTargetPoint();
  virtual void rotateToEnemy();  ///< loses it when it lies beyond the barrel's limits
  void setLockedEnemyToNull();
  void dropTarget(std::string_view reason);
  float range() const;

  // --- rest clips
  virtual void playAnimationIdle();
  virtual void playAnimationReloading();
  virtual void playCannonMovingAnimation();

 private:
  void stopMoving();
  void followPath();
  TowerCell* cellAhead() const;  ///< the next on its way; none while it is between two, and at the end
  bool makesWayFor(const mCannon&) const;
  void turnTowards(const TowerCell&);
  void engageNewCell(TowerCell*);
  void arrive();
  bool hasArrived() const;
  void redirect(std::vector<vec2>& cells);
  vec2 standPoint(const TowerCell&) const;
  void placeCannon(vec2 point);
  float secondsPerRound() const;
  std::string_view whyToDropIt() const;  ///< the locked enemy; empty when it may be kept
  void interrupt();  ///< ends aiming, fire clip, super shot and target: the gun is out of action
  void dropBug();

  bool blockShootingAnim_ = false;
};
