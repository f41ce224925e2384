#pragma once
// One of several flashes at a gun: switched off, but for as long as its clip plays.
#include "engine/anim/sprite_animator.hpp"

class vMuzzleFlash : public Component {
 public:
  CLASS(vMuzzleFlash, Component)
  void play();
  void frame() override;
};
