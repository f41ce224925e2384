#pragma once
// A bolt from one point to another, which is gone when it has struck.
#include "battle/views/Clips.hpp"
#include "engine/anim/sprite_animator.hpp"

/// Template "micro_lightning". Its picture begins at the object and is 211 long.
class vMicroLightning : public Component {
 public:
  CLASS(vMicroLightning, Component)
  FIELD(Ref<SpriteAnimator>, animsprite);  ///< "electro1"
  STATE(bool, isplaying) = false;

  void initialize(vec3 from, vec3 to);
  GunClip hasClipFinished(const std::string& clip) const;
  void frame() override;
};
