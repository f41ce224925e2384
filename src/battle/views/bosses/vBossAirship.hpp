#pragma once
// The great airship.
#include "battle/views/bosses/vBoss.hpp"

class vMinorPlank;

/// States besides the usual ones: "PrepareArm", "IdleArm", "FireTop", "FireBot", "Alarm", and "DestroyFall"
/// on the tower.
class vBossAirship : public vBoss {
 public:
  CLASS(vBossAirship, vBoss)
  FIELD(std::vector<Ref<vWeakPoint>>, engines);
  FIELD(std::vector<Ref<vWeakPoint>>, boilers);
  FIELD(Ref<vWeakPoint>, gun_weakpoint);
  FIELD(Ref<vMinorPlank>, gun);                 ///< of the swarms: "Idle", "Fire"
  FIELD(Ref<Object>, roy_gun_point);            ///< where they leave
  FIELD(Ref<Particles>, swarm_gun_shoteffect);  ///< stragglers of every swarm
  FIELD(std::vector<Ref<Object>>, rocket_positions);
  FIELD(Ref<Object>, bomb_armor);                    ///< falls as it dives onto the tower
  FIELD(Ref<Object>, dust_effect);                   ///< of its crash
  FIELD(std::vector<Ref<Object>>, engines_effects);  ///< particles
  FIELD(std::vector<Ref<Object>>, stoves_effects);
  STATE(bool, fires_high) = false;  ///< at an upper floor
  STATE(int, boilers_exploded) = 0;
  STATE(bool, gun_exploded) = false;

  void initialize(mEnemy*) override;
  void update() override;
  bool doesAttackWithPreparation() const override { return true; }

  bool isGunExploded() const { return gun_exploded; }
  void enableAlarmEffects();
  void setEngines(bool on);
  void rotateToAngle(float targetAngle, float maxRotationSpeed);  ///< degrees a second

 protected:
  std::vector<std::string> neededStates() const override;
  std::string stateFor(const std::string& request) const override;
  std::string deathSound() const override { return "Airship_Death"; }
  bool burns() const override;

 private:
  void explodeBoiler();
  void explodeGun();
};
