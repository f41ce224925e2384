#pragma once
// The great airship: sends bug swarms to the guns, then thirty rockets. Once a boiler bursts while an engine
// still runs, it dives onto the tower. It comes from the right.
#include "battle/enemies/TowerCellPicker.hpp"
#include "battle/enemies/bosses/mEnemyBoss.hpp"

class mEnemyBossAirship : public mEnemyBoss {
 public:
  CLASS(mEnemyBossAirship, mEnemyBoss)
  enum Attack : int { FirstSwarm, SecondSwarm, Rockets };
  static constexpr int rocket_max_per_launch = 30;

  STATE(Attack, attack_state) = FirstSwarm;
  STATE(bool, roy_created) = false;  ///< the swarm of this shot has left
  STATE(int, rockets_launched) = 0;
  STATE(bool, isAttackStarted) = false;  ///< it has prepared its arms

  // --- it hovers between these heights
  STATE(float, miny) = 0;
  STATE(float, maxy) = 0;
  STATE(float, yspeed) = 20;  ///< once it is dead, that of its fall

  // --- the dive onto the tower
  STATE(bool, inDeathToTower) = false;
  STATE(float, death_to_tower_counter) = 0;  ///< seconds of alarm before it
  STATE(vec2, target_pos);
  STATE(float, path_70pers) = 0;  ///< height at which it begins to burst
  STATE(float, speed_fall) = 1;
  STATE(bool, death_moving) = false;  ///< it falls, shot down

  void calculateSpeed() override;
  void update() override;
  void die() override;
  bool weakPointAdditionalCheck(const vWeakPoint&) const override;

  // --- from its view
  void explodeGun();    ///< only rockets from now on
  void deathToTower();  ///< a boiler has burst

 protected:
  void startMoving() override;
  void stopMoving() override;
  void setToIdle(Idle) override;
  void prepareAttack() override;
  void startAttack() override;
  void updateEnemyFighting() override;

 private:
  void hover();
  void dive();
  void destroyTower();
  void fall();
  void findCellTargets();
  void createRoyBullet();
  void launchRocket();

  TowerCellPicker::Choice target_;
};
