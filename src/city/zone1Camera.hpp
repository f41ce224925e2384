#pragma once
// A camera of the city or the map, with the place that the pointer is on.
#include "engine/draw/camera.hpp"

class zone1Camera : public Component {
 public:
  CLASS(zone1Camera, Component)
  static constexpr int stepOrder = -100;
  UP(Ref<Camera>, actual_camera);
  STATE(vec3, CURRENT_SCREENTOWORLD);

  void frame() override;
};
