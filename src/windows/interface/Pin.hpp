#pragma once
// The city, the map and the interface each have a camera of their own. This keeps something that one of them
// draws over something that another draws.
#include "engine/engine.hpp"

/// The point of layer `to` that lies where `point` of layer `from` is seen; `point` itself without cameras.
vec3 seenOnLayer(vec3 point, int from, int to);

/// A point on an object that moves and zooms under its own camera.
class Pin {
 public:
  Pin() = default;
  /// `point` is a world point of `layer`.
  Pin(Object* ground, vec3 point, int layer)
      : ground_(ground), local_(ground->toLocal(seenOnLayer(point, layer, ground->layer))) {}

  explicit operator bool() const { return ground_; }
  /// Where the point is now, for the camera of this layer.
  vec3 on(int layer) const { return seenOnLayer(ground_->toWorld(local_), ground_->layer, layer); }

 private:
  Ref<Object> ground_;
  vec3 local_;
};
