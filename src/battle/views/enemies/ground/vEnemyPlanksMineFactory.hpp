#pragma once
// The mine factory: its hatch and its mechanism move by themselves.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vMinorPlank;

class vEnemyPlanksMineFactory : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksMineFactory, vEnemyPlanks)
  FIELD(Ref<vMinorPlank>, mine_plank);      ///< the hatch: "Open", "Close"
  FIELD(Ref<vMinorPlank>, mine_mech);       ///< "Work"
  FIELD(Ref<Object>, mine_creation_point);  ///< where new mines are made

  void initialize(mEnemy*) override;
  void update() override;
  void playAnimation(const std::string& state) override;
  EnemyClip hasClipFinished(const std::string& state) const override;
  bool hasArmorExplodeAnimation() const override { return false; }  ///< the work goes on

 protected:
  std::string groundEffect() const override;
  void freeze(bool on) override;  ///< but the mechanism works on

 private:
  vMinorPlank* partFor(const std::string& state) const;
};
