#pragma once
// Fades a sprite away and back.
#include "engine/draw/sprite.hpp"

class SpriteToAlpha : public Component {
 public:
  CLASS(SpriteToAlpha, Component)
  FIELD(Ref<Sprite>, sprite);
  FIELD(float, time) = 1;  ///< seconds of a fade
  FIELD(bool, deactivate_on_hiding) = false;

  // Without a duration the last speed stays.
  void hide(float duration = -1) { begin(-1, duration); }
  void show(float duration = -1) { begin(1, duration); }
  void hideImmediately() { sprite->tint.a = 0; }
  void showImmediately() { sprite->tint = original_; }
  bool invisible() const { return sprite->tint.a <= 0; }
  bool fully_visible() const { return sprite->tint.a >= original_.a; }

  void created() override;
  void frame() override;

 private:
  void begin(int direction, float duration);
  void setDuration(float seconds);
  color original_;
  float speed_ = 0;  // of the alpha, a second
  int direction_ = 0;
};
