#include "battle/views/guns/vMicroLightning.hpp"

REGISTER(vMicroLightning)

void vMicroLightning::initialize(vec3 from, vec3 to) {
  static constexpr float pictured = 211;
  vec2 way = (to - from).xy();
  float stretch = way.length() / pictured;
  object->setPos(from);
  object->setAngle(degrees(std::atan2(way.y, way.x)));
  object->setScale({stretch, std::max(stretch, 1.f)});  // never thinner than it was drawn
  animsprite->play("electro1");
  isplaying = true;
}

void vMicroLightning::frame() {
  if (isplaying && animsprite->finished()) world().destroy(object);
}
