#pragma once
// The flying snuffer: comes down beside the tower, attacks with one of four guns at a time and lets tanks
// out, then flies over to the other side. Nothing hurts it until all its guns are broken. Its end is that of
// the last battle.
#include "battle/enemies/TowerCellPicker.hpp"
#include "battle/enemies/bosses/mEnemyBoss.hpp"

class vMinorPlank;

class mEnemyBossEgg : public mEnemyBoss {
 public:
  CLASS(mEnemyBossEgg, mEnemyBoss)
  enum MainState : int { Aloft, Descending, OnGround, Opening, Firing, Closing, TakingOff, Ascending };
  enum LukeStatus : int { Closed, HatchOpens, UnitReady, LiftGoesDown, LiftReturns, HatchCloses };
  /// Each gun's sore spot bears its gun's number as id, and the hatch's the one after the last gun.
  enum Attack : int { None = -1, Swarm, Shells, Shock, Rockets, gunCount };
  static constexpr float DISTANCE_FROM_TOWER = 1150, Y_BOTTOM_SHIFT = 50, Y_BORDER_FOR_DUST = 330;
  static constexpr float MOVING_SPEED = 350, MINIMUM_GROUND_TIME = 40, LUKE_INTERVAL = 1;
  static constexpr int MAXIMUM_UNITS_FROM_LUKE = 4;

  STATE(MainState, main_state) = Descending;
  STATE(float, ground_counter) = 0;      ///< seconds it still stays on the ground
  STATE(bool, call_cameramove) = false;  ///< the camera is on its way to the boss's side

  STATE(Attack, current_attack_type) = None;
  STATE(int, shots_fired) = 0;  ///< of the present attack

  // --- the hatch
  STATE(LukeStatus, luke_status) = Closed;
  STATE(float, luke_counter) = 0;  ///< seconds until it may open
  STATE(int, current_unitcount) = 0;
  STATE(Ref<mEnemy>, unit);  ///< on the lift

  // --- the end
  STATE(int, explode_count) = 0;
  STATE(float, explode_counter) = 0;  ///< seconds to the next one
  STATE(bool, battle_ended) = false;

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  void calculateSpeed() override { startMovingDown(); }
  void update() override;
  void startBurning() override {}
  float calculateDamage(const mBullet&) const override;
  bool weakPointAdditionalCheck(const vWeakPoint&) const override;
  bool isHidden() const override;  ///< on its way up or down, and above the view
  bool isReachedByFlak() const override { return true; }
  bool isDead() const override { return false; }  ///< it ends the battle itself

  bool activateDustFlag() const;  ///< it blows up dust from the ground

 protected:
  float ricochetChance() const override;
  bool losesArmorToSuperShot() const override { return false; }

 private:
  bool isGunWPDestroyed() const;

  // --- flight
  float ground() const;
  void startMovingDown();
  void startMovingUp();
  void fly();
  void switchSide();
  void waitAloft();
  bool hasAliveTanks() const;

  // --- on the ground
  void stepOnGround();
  void pickCurrentAttack();
  void updateAttacking(vMinorPlank& gun);
  void fire(vMinorPlank& gun, size_t shot);
  void updateLukeStatus();
  void createUnit();

  // --- the end
  void stepEnd();
  void showExplodeEffect();

  std::vector<TowerCellPicker::Choice> victims_;
};
