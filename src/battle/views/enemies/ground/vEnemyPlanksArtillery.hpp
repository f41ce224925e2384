#pragma once
// The artillery, in two poses: driving, and with its gun set up.
#include "battle/views/enemies/vEnemyPlanks.hpp"

/// "PreDeath", "Destroy" and the break of its weak point exist once for each pose: "PreDeath2", "Destroy2"
/// and "wp0" are those of the gun that stands, "wp1" is that of the driving one.
class vEnemyPlanksArtillery : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksArtillery, vEnemyPlanks)
  FIELD(Ref<vDeathParts>, death_parts2);
  FIELD(Ref<Object>, death_animation2);
  FIELD(Ref<Object>, gunpoint);        ///< where shells leave
  FIELD(Ref<Object>, bullet_rotator);  ///< lies as the barrel does

  void created() override;

 protected:
  std::vector<std::string> neededStates() const override;
  std::string stateFor(const std::string& request) const override;
  std::string groundEffect() const override { return "explodeWP"; }
  void onDeathShown() override;
  void followSpeed() override;

 private:
  bool isDriving() const;
};
