#pragma once
// The paratrooper, in three sets of pictures: sinking, landed, and shot in the air.
#include "battle/views/enemies/vEnemyPlanks.hpp"

class vEnemyPlanksParatrooper : public vEnemyPlanks {
 public:
  CLASS(vEnemyPlanksParatrooper, vEnemyPlanks)
  FIELD(Ref<Object>, landing_animation);
  FIELD(Ref<vDeathParts>, landing_parts);
  FIELD(Ref<Object>, paratrooper_body_creation_point);  ///< where his body falls from

  void created() override;
  void flipHorizontal() override {}
  float getYForSorting() const override { return -90000; }  // before everything on the ground
  bool isAnimInAlpha() const override;

 protected:
  std::vector<std::string> neededStates() const override { return {"Walk", "Death", "Landing"}; }
  std::string stateFor(const std::string& request) const override { return request; }
  bool isAskedFor(const std::string& state) const override { return request.isAskedFor(state); }
  void onState(const std::string& state) override;
  void onDeathShown() override {}
  void fadeAway() override;
  void followSpeed() override {}
};

/// Falls to the line where he would have landed, lies there for one clip and is gone.
class vDeadParatrooper : public Component {
 public:
  CLASS(vDeadParatrooper, Component)
  FIELD(Ref<SpriteAnimator>, animator);
  STATE(float, yTarget) = 0;

  void initialize(float ytarget);
  void frame() override;
};
