#pragma once
// Aircraft that bring others.
#include "battle/views/enemies/vEnemyPlanksBursting.hpp"

class vMinorPlank;

/// With three pods, each of which drops a capsule.
class vFlyingEnemyPlanksAerodropper : public vFlyingEnemyPlanks {
 public:
  CLASS(vFlyingEnemyPlanksAerodropper, vFlyingEnemyPlanks)
  FIELD(std::vector<Ref<vMinorPlank>>, drop_planks);  ///< the pods: "Idle", "Load", "Drop"
  FIELD(std::vector<Ref<Object>>, drop_holders);      ///< where each one's capsule hangs

  void initialize(mEnemy*) override;
  void update() override;

 protected:
  void burst() override;
};

/// With a machine in its claws.
class vFlyingEnemyPlanksCarryhopter : public vFlyingEnemyPlanks {
 public:
  CLASS(vFlyingEnemyPlanksCarryhopter, vFlyingEnemyPlanks)
  FIELD(Ref<Object>, anchor);
  FIELD(std::vector<vec3>, unit_pos);  ///< below the anchor: "Tank1", "Tank2", "Car", any other

  vec3 getCurrentDesantPosition(const std::string& unitname) const;
  float getYForSorting() const override;

 protected:
  std::vector<std::string> neededStates() const override;
  void burst() override;
};
