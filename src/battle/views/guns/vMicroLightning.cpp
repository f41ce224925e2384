/*
 * Stretches and turns one picture so that it reaches from one point to another, and destroys the
 * object once the clip shows its last picture.
 */
#include "battle/views/guns/vMicroLightning.hpp"

REGISTER(vMicroLightning)

void vMicroLightning::initialize(vec3 from, vec3 to) {
  static constexpr float pictured = 211;
  vec2 way = (to - from).xy();
  // A way of 422 doubles the picture; one of 105.5 halves its length but leaves its thickness at
  // 1.
  float stretch = way.length() / pictured;
  object->setPos(from);
  object->setAngle(degrees(std::atan2(way.y, way.x)));
  object->setScale({stretch, std::max(stretch, 1.f)});  // never thinner than it was drawn
  animsprite->play("electro1");
  isplaying = true;
}

GunClip vMicroLightning::hasClipFinished(const std::string& clip) const {
  if (animsprite->current() != clip) {
    log("Wrong clipname. It doesn't play right now " + clip);
    return GunClip::Other;
  }
  return animsprite->frameIndex() < animsprite->frameCount() - 1 ? GunClip::Playing : GunClip::Finished;
}

void vMicroLightning::frame() {
  if (isplaying && hasClipFinished("electro1") == GunClip::Finished) world().destroy(object);
}
