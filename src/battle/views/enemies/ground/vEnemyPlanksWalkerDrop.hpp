#pragma once
// The walker that falls from the sky: a shell with a machine of its own, then the walker itself.
#include "battle/views/enemies/ground/vEnemyPlanksWalkerSmall.hpp"

class vEnemyPlanksWalkerDrop : public vEnemyPlanksWalkerSmall {
 public:
  CLASS(vEnemyPlanksWalkerDrop, vEnemyPlanksWalkerSmall)
  FIELD(Ref<Machine>, anim_drop);  ///< "Land", "Grow"
  FIELD(Ref<Object>, drop_animation);
  FIELD(Ref<Object>, walker_animation);
  FIELD(Ref<Object>, drop_particles);  ///< dust of the landing
  STATE(bool, inDropState) = true;

  void initialize(mEnemy*) override;
  void update() override;
  float getYForSorting() const override;
  void switchWalkers();

 protected:
  Machine* followed() const override;
  void onState(const std::string& state) override;
};
