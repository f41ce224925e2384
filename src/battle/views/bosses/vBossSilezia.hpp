#pragma once
// The striding tower.
#include "battle/views/bosses/vBoss.hpp"

/// Its blows come from the lower gun and the one in the head in turn: "Fire", "FireHead". "FirePlasma" opens
/// the third.
class vBossSilezia : public vBoss {
 public:
  CLASS(vBossSilezia, vBoss)
  FIELD(Ref<SpriteAnimator>, shoteffect_top);  ///< the flash of the gun in the head
  FIELD(Ref<Object>, plasma_gun_rotator);
  FIELD(Ref<Object>, plasma_gun_bottom);
  FIELD(Ref<Object>, plasma_gun_top);
  FIELD(Ref<Object>, rocket_launcher);
  FIELD(Ref<Machine>, duster_animator);  ///< the dust that he drags along: "Idle", "Walk"
  STATE(bool, duster_set_to_move) = false;
  STATE(bool, top_strike) = false;  ///< the next blow comes from the head

  void playAnimation(const std::string& state) override;
  /// Whether a foot is in the air: only then the tower gets on.
  bool isInMovingState() const;

 protected:
  std::vector<std::string> neededStates() const override;
  bool isAskedFor(const std::string& state) const override;
  void onState(const std::string& state) override;
  std::string deathSound() const override { return "silezia_death"; }

 private:
  void moveDust(bool on);
};
