#pragma once
#include "engine/draw/sprite.hpp"

/// Goods are drawn in many sizes; where one takes another's place, all are to look equally large.
inline void scaleToWidth(Sprite& picture, float width) {
  float own = picture.extent().x;
  if (own > 0) picture.object->setScale({width / own, width / own});
}
