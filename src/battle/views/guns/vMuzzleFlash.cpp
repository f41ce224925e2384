/*
 * Switches its object on for a flash, and off again after a number of frames or at the clip's end.
 */
#include "battle/views/guns/vMuzzleFlash.hpp"

REGISTER(vMuzzleFlash)

void vMuzzleFlash::play() {
  begun_ = world().frameNo;
  object->setActive(true);
  object->get<SpriteAnimator>()->play();
}

void vMuzzleFlash::frame() {
  bool isOver =
      frames > 0 ? int(world().frameNo - begun_) >= frames : object->get<SpriteAnimator>()->finished();
  if (isOver) object->setActive(false);
}
