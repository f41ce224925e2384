#pragma once
// Dust under a walking machine's feet.
#include "engine/anim/sprite_animator.hpp"

/// Stands on an object that the walking state moves at every step: each move raises a puff.
class vDusterWalkers : public Component {
 public:
  CLASS(vDusterWalkers, Component)
  FIELD(std::vector<Ref<SpriteAnimator>>, dust_animators);
  FIELD(std::string, animation_name) = "enemy_dust1";
  STATE(bool, isEnabled) = false;
  STATE(bool, isPlaying) = false;

  void initialize();
  void enableDust() { isEnabled = true; }
  void disableDust();

  void frame() override;

 private:
  void playDust();
  vec3 oldposition;
};
