#pragma once
// The flying snuffer. Its guns, the hatch and the lift under it are parts with machines of their own.
#include "battle/views/bosses/vBoss.hpp"

class vMinorPlank;

/// States: "Idle", "Launch", "Land". It has no "Death": its model shows its end.
class vBossEgg : public vBoss {
 public:
  CLASS(vBossEgg, vBoss)
  FIELD(std::vector<Ref<vMinorPlank>>,
        guns);                          ///< by attack: swarm, shells, shock, rockets; "Open", "Fire", "Close"
  FIELD(Ref<vMinorPlank>, luke);        ///< the hatch: "Open", "Close"
  FIELD(Ref<vMinorPlank>, dropper);     ///< the lift: "Transport", "Back"
  FIELD(Ref<Object>, teleshka_ground);  ///< where a unit stands on it
  FIELD(std::vector<Ref<Object>>, turbines);  ///< their flames
  FIELD(Ref<Particles>, ground_dust);

  void initialize(mEnemy*) override;
  void update() override;
  void playAnimation(const std::string& state) override;

  void setTurbines(bool on);
  void showWreck();

 protected:
  std::vector<std::string> neededStates() const override;

 private:
  std::vector<vMinorPlank*> parts() const;
  bool dust_ = false;
};
