#include "shell/SpriteToAlpha.hpp"

REGISTER(SpriteToAlpha)

void SpriteToAlpha::created() {
  original_ = sprite->tint;
  speed_ = time > 0 ? original_.a / time : 1000;
}

void SpriteToAlpha::begin(int direction, float duration) {
  direction_ = direction;
  if (duration > 0) speed_ = original_.a / duration;
}

void SpriteToAlpha::frame() {
  if (!direction_) return;
  float alpha = std::clamp(sprite->tint.a + speed_ * world().dt * float(direction_), 0.f, original_.a);
  sprite->tint = {original_.r, original_.g, original_.b, alpha};
  if (alpha <= 0) {
    direction_ = 0;
    if (deactivate_on_hiding) object->setActive(false);
  } else if (alpha >= original_.a) {
    direction_ = 0;
  }
}
