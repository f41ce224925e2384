/*
 * Starts all puffs whenever an enabled frame finds the object at another local place than before.
 * initialize must run first: it stores the place to compare with and switches the puffs off.
 */
#include "battle/views/enemies/parts/vDusterWalkers.hpp"

REGISTER(vDusterWalkers)

void vDusterWalkers::initialize() {
  oldposition = object->localPos();
  disableDust();
}

void vDusterWalkers::disableDust() {
  isEnabled = false;
  for (auto& puff : dust_animators) puff->object->setActive(false);
}

void vDusterWalkers::playDust() {
  isPlaying = true;
  for (auto& puff : dust_animators) {
    puff->object->setActive(true);
    puff->play(animation_name);
  }
}

void vDusterWalkers::frame() {
  if (!isEnabled) return;
  if (object->localPos() != oldposition) {
    // Stored before the play, so one step raises dust once.
    oldposition = object->localPos();
    playDust();
  }
  if (!isPlaying) return;
  auto over = std::find_if(dust_animators.begin(), dust_animators.end(),
                           [](auto& puff) { return puff->frameIndex() >= puff->frameCount() - 1; });
  if (over == dust_animators.end()) return;
  isPlaying = false;
  (*over)->stop();
  (*over)->object->setActive(false);
}
