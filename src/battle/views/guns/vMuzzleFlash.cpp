#include "battle/views/guns/vMuzzleFlash.hpp"

REGISTER(vMuzzleFlash)

void vMuzzleFlash::play() {
  object->setActive(true);
  object->get<SpriteAnimator>()->play();
}

void vMuzzleFlash::frame() {
  if (object->get<SpriteAnimator>()->finished()) object->setActive(false);
}
