#pragma once
// Lights of the tower's eye that beat like a heart.
#include "engine/anim/sprite_animator.hpp"

class SpriteToAlpha;
class vTower;

/// Grows and shrinks evenly in both directions.
class EyePulse : public Component {
 public:
  CLASS(EyePulse, Component)

 protected:
  /// One step; true once it has this scale.
  bool scaleTo(float scale, float speed);
};

/// The glow over the pupil: a double beat, for as long as it is switched on.
class ganim_EyeRedLens : public EyePulse {
 public:
  CLASS(ganim_EyeRedLens, EyePulse)
  STATE(bool, playing) = false;

  void play();
  void stop();

  void onEnable() override { play(); }
  void onDisable() override { stop(); }
  void frame() override;

 private:
  size_t beat = 0;
};

/// Elizabeth's strike as one light that swells three times and sends a wave each time. EyeElectroMain does
/// the same by the clock and is the one that scenes use.
class EyeElectro : public EyePulse {
 public:
  CLASS(EyeElectro, EyePulse)
  FIELD(Ref<SpriteAnimator>, animator);
  FIELD(Ref<SpriteToAlpha>, secondary_electro_alpha);
  FIELD(float, scale_step_0) = 0.2f;  ///< at rest
  FIELD(float, scale_step_1) = 1;     ///< between two waves
  FIELD(float, scale_step_2) = 1.5f;  ///< when a wave leaves
  UP(Ref<vTower>, tower);
  STATE(bool, inwork) = false;
  STATE(int, wave_counter) = 0;

  void startAnimation();
  void stopAnimation();
  void frame() override;

 private:
  enum State { Opening, Swelling, Shrinking };
  State state = Opening;
};
