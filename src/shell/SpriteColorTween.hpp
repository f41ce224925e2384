#pragma once
// Moves a sprite's colour, channel by channel: once or there and back when asked, or to and fro for ever.
// No scene uses either today.
#include "engine/draw/sprite.hpp"

enum class SpriteColorTweenMode { Once, PingPongOnce };

class SpriteColorTween : public Component {
 public:
  CLASS(SpriteColorTween, Component)
  UP(Ref<Sprite>, sprite);
  FIELD(float, time) = 1;  ///< seconds, in PingPongOnce for both ways together
  FIELD(color, color_from);
  FIELD(color, color_to);
  FIELD(SpriteColorTweenMode, mode) = SpriteColorTweenMode::Once;

  void PlayForward() { play(color_from, color_to); }
  void PlayReverse() { play(color_to, color_from); }
  /// One way, from the colour the sprite has now; `from` only sets the speed.
  void playOnce(color from, color to);

  void created() override { setEnabled(false); }
  void frame() override;

 private:
  void play(color from, color to);
  void finishTween();
  color start_, finish_, speed_;
  bool back_ = false;
};

class SpriteAlphaBounceAnimation : public Component {
 public:
  CLASS(SpriteAlphaBounceAnimation, Component)
  UP(Ref<Sprite>, sprite);
  FIELD(float, time) = 1;  ///< seconds of one way
  FIELD(color, color_start);
  FIELD(color, color_finish);
  STATE(bool, inWork) = false;

  void start() override;
  void frame() override;

 private:
  void turn(color from, color to);
  color target_, speed_;
  float left_ = 0;  // seconds of this way
};
