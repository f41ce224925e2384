/*
 * Carries a point between two cameras' worlds by way of the screen position they share.
 */
#include "windows/interface/Pin.hpp"

#include "engine/draw/camera.hpp"

vec3 seenOnLayer(vec3 point, int from, int to) {
  auto source = Camera::of(from), target = Camera::of(to);
  if (!source || !target || source == target) return point;
  return target->toWorld(source->toScreen(point)).xy();
}
