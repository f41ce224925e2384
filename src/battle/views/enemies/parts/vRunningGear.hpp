#pragma once
// Wheels and tracks: they turn as far as the enemy really drives.
#include "engine/anim/machine.hpp"

class vEnemy;

class vRunningGear : public Component {
 public:
  CLASS(vRunningGear, Component)
  FIELD(std::vector<Ref<Object>>, wheels);  ///< their axles as high above this object as they are large
  FIELD(std::vector<Ref<Sprite>>, tracks);  ///< two pictures each, "_0" and "_1", half a link apart
  FIELD(Ref<Object>, body);                 ///< leans on them; none unless the machine poses it
  UP(Ref<vEnemy>, enemy);
  UP(Ref<Machine>, machine);

  void frame() override;

 private:
  void lean(float ahead);
  void turn(float ahead);
  std::optional<float> before_;  // its place in the last frame
  float way_ = 0;
  float pace_ = 0, lean_ = 0, leaning_ = 0;  // units, degrees, degrees a second
};
