#pragma once
// What the bosses' views have in common. Their life shows on the interface.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vBoss : public vEnemyPlanks {
 public:
  CLASS(vBoss, vEnemyPlanks)
  FIELD(Ref<Object>, explosion_point);               ///< its machine may move it about
  FIELD(std::vector<float>, explosion_point_times);  ///< seconds into "Destroy", in order

  void initialize(mEnemy*) override;
  void update() override;
  void explodeArmor();

 protected:
  void onDeathShown() override;
  virtual std::string deathSound() const { return ""; }  ///< of each of those explosions

  /// Turns towards the angle by so many degrees at most.
  void turn(float target, float most);

 private:
  size_t explosions_ = 0;
};
