#pragma once
// The bug tank.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vEnemyPlanksTankBugs : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksTankBugs, vEnemyPlanks)
  FIELD(Ref<Object>, gunpoint);                 ///< where the swarm leaves
  FIELD(Ref<Particles>, swarm_gun_shoteffect);  ///< stragglers of every shot

  void created() override;
};
