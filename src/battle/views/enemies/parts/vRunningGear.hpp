#pragma once
// Wheels and tracks: they turn as far as the enemy really drives.
#include "engine/draw/sprite.hpp"

class vEnemy;

class vRunningGear : public Component {
 public:
  CLASS(vRunningGear, Component)
  FIELD(std::vector<Ref<Object>>, wheels);  ///< their axles as high above this object as they are large
  FIELD(std::vector<Ref<Sprite>>, tracks);  ///< two pictures each, "_0" and "_1", half a link apart
  UP(Ref<vEnemy>, enemy);

  void frame() override;

 private:
  std::optional<float> before_;  // its place in the last frame
  float way_ = 0;
};
