/*
 * Steps a sprite's alpha each frame between 0 and the value it had at creation, until either end
 * stops the motion.
 */
#include "shell/SpriteToAlpha.hpp"

REGISTER(SpriteToAlpha)

void SpriteToAlpha::created() {
  original_ = sprite->tint;
  setDuration(time);
}

/// Without any time the fade is over in the next frame.
void SpriteToAlpha::setDuration(float seconds) { speed_ = original_.a / std::max(seconds, 1e-6f); }

void SpriteToAlpha::begin(int direction, float duration) {
  direction_ = direction;
  if (duration >= 0) setDuration(duration);
}

void SpriteToAlpha::frame() {
  if (!direction_) return;
  // With an original alpha of 0.8 and a fade of 2 seconds the speed is 0.4, so a frame of 0.5
  // seconds moves the alpha by 0.2.
  float alpha = std::clamp(sprite->tint.a + speed_ * world().dt * float(direction_), 0.f, original_.a);
  sprite->tint = {original_.r, original_.g, original_.b, alpha};
  if (alpha <= 0) {
    direction_ = 0;
    if (deactivate_on_hiding) object->setActive(false);
  } else if (alpha >= original_.a) {
    direction_ = 0;
  }
}
