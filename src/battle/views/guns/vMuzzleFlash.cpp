#include "battle/views/guns/vMuzzleFlash.hpp"

REGISTER(vMuzzleFlash)

void vMuzzleFlash::play() {
  shown_ = 0;
  object->setActive(true);
  object->get<SpriteAnimator>()->play();
}

void vMuzzleFlash::frame() {
  bool isOver = frames > 0 ? ++shown_ == frames : object->get<SpriteAnimator>()->finished();
  if (isOver) object->setActive(false);
}
