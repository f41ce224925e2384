#pragma once
// The great digger. It works in rounds: three shots, backing off after each; then six robots down a cable,
// and a carriage full of soldiers. It comes from the right.
#include "battle/enemies/TowerCellPicker.hpp"
#include "battle/enemies/bosses/mEnemyBaggerSteamSoldiersPool.hpp"
#include "battle/enemies/bosses/mEnemyBoss.hpp"

class vBagger_Gun;

/// The root of its view lies far to the right of the picture; the places it works at are those of the root.
class mEnemyBossBagger : public mEnemyBoss {
 public:
  CLASS(mEnemyBossBagger, mEnemyBoss)
  enum BossBaggerState : int { PreStart, FirstMoving, Appearance, Shooting, Desant, ToIdle, Teleshka };
  static constexpr int maximum_shots_cycle = 3, robots_at_a_time = 6, rockets_per_salvo = 12;

  STATE(BossBaggerState, current_state) = PreStart;
  STATE(vec2, target_pos);  ///< where its move ends
  STATE(float, delay) = 0;  ///< seconds until the move begins
  STATE(float, target_z_angle) = 0;
  STATE(bool, rotating) = false;
  STATE(bool, robots_are_out) = false;  ///< in this round; the next thing is to shoot

  // --- shooting
  STATE(int, shots_proceeded) = 0;
  STATE(int, reloading_phase) = 0;   ///< steps back since the last shot
  STATE(float, border_to_fire) = 0;  ///< it fires beyond this x, as it drives up
  STATE(int, cur_bullet_index) = 0;  ///< next of the present shot
  STATE(int, rocket_launched) = 0;   ///< of the present salvo; 0 between two
  STATE(double, last_rocket_launching_time) = 0;

  // --- robots and soldiers
  STATE(float, desant_counter) = 0;  ///< seconds since the first robot
  STATE(int, robots_launched) = 0;
  STATE(bool, unit2_launching) = false;

  // --- the end
  STATE(bool, death_moving) = false;
  STATE(float, death_expl_counter) = 0;  ///< seconds to the next blast

  void createFromDescription(Ptr<descr_Enemy>, float posX, float posY, const std::string& fromSide) override;
  void update() override;
  void dispose() override;
  vec2 getPosition() const override;  ///< its left edge
  bool isReachedByFlak() const override { return true; }
  bool weakPointAdditionalCheck(const vWeakPoint&) const override;
  void setWeakPointAnimationStatus(bool playing) override;
  void getAttackedWeakPoint(mBullet&, vec3 tnpos, vWeakPoint&) override;
  void deactivateUnit2Pool();

 protected:
  void killEverybody() override;

 private:
  vec2 root() const;
  void headFor(vec2 place, float tilt, float after = 0);
  void drive();
  void updateIdleState();
  void driveUp(float borderToFire);
  void startShot();
  void stepShooting(vBagger_Gun&);
  bool hasShot(const vBagger_Gun&) const;
  void launchBullet(vBagger_Gun&);
  void launchRocket(vBagger_Gun&);
  void lowerRobots();
  void launchRobot();
  void stepCarriage();
  void stepWreck();

  std::vector<TowerCellPicker::Choice> victims_;
  mEnemyBaggerSteamSoldiersPool unit2pool_{*this};
  bool hasLeft_ = false;  // as a wreck
};
