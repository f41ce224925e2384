#pragma once
// One of several flashes at a gun: switched off, but for its short time.
#include "engine/anim/sprite_animator.hpp"

class vMuzzleFlash : public Component {
 public:
  CLASS(vMuzzleFlash, Component)
  FIELD(int, frames) = 0;  ///< of the game, for which it shows; 0 plays its clip to the end

  void play();
  void frame() override;

 private:
  uint64_t begun_ = 0;
};
