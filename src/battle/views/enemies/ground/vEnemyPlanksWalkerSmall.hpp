#pragma once
// The walking machine with two barrels, which flash one after the other.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vEnemyPlanksWalkerSmall : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksWalkerSmall, vEnemyPlanks)
  FIELD(Ref<SpriteAnimator>, shoteffect1);
  FIELD(Ref<SpriteAnimator>, shoteffect2);

  void created() override;
  void update() override;

 protected:
  void onState(const std::string& state) override;

 private:
  void flash(SpriteAnimator&, float seconds);
};
