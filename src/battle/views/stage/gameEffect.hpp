#pragma once
// Pictures that play once and are gone: explosions, flashes, marks.
#include "engine/anim/machine.hpp"
#include "engine/anim/sprite_animator.hpp"
#include "engine/draw/effects.hpp"

/// Made by name through BattlePrefabs::createEffect or showEffect. The caller places, mirrors and turns it,
/// then forgets it. It ends with its clip, else with its particles, else after `effect_max_time`.
class gameEffect : public Component {
 public:
  CLASS(gameEffect, Component)
  FIELD(bool, isParticles) = false;  ///< lasts as long as its particles' duration
  // Unless they are authored: those on the same object.
  FIELD(Ref<SpriteAnimator>, anim);
  FIELD(Ref<Machine>, animator);
  FIELD(Ref<Sprite>, sprite);
  FIELD(Ref<Particles>, ps);          ///< authored with auto_play=false
  FIELD(float, effect_max_time) = 0;  ///< seconds of running battle; 0 has no end
  STATE(float, counter) = 0;
  STATE(bool, onDelete) = false;  ///< set it to end the effect early
  STATE(bool, paused) = false;    ///< its age stands still; pictures and particles go on

  void flip();
  void rotate(float degrees);
  void pauseAnimation();
  void resumeAnimation();

  void created() override;
  void start() override;
  void frame() override;

 private:
  bool isOver() const;
};

/// Fades and scales one picture of an explosion at certain frames of another one's clip, without steps
/// between.
class ExplAddWave : public Component {
 public:
  CLASS(ExplAddWave, Component)
  FIELD(Ref<Sprite>, sprite);
  FIELD(Ref<SpriteAnimator>, animator);
  FIELD(std::vector<vec2>, alpha_values);  ///< frame, alpha; after the last one the picture is gone
  FIELD(std::vector<vec2>, scale_values);  ///< frame, factor of the authored scale

  void start() override;
  void frame() override;

 private:
  vec2 basic_scale;
};
