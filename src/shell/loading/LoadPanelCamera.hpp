#pragma once
// The camera that draws the loading panel, the fades and the overlays of the tutorials.
#include "engine/draw/camera.hpp"

class LoadPanelCamera : public Component {
 public:
  CLASS(LoadPanelCamera, Component)
  STATIC(Ref<LoadPanelCamera>, self);
  UP(Ref<Camera>, cam);

  float override_scale() const { return cam->scale(); }
  vec2 native_resolution() const { return cam->native; }
  vec2 current_resolution() const { return Camera::pixels; }
  Rect basic_rectangle() const;  ///< what it would show at its native resolution
  Rect current_rectangle() const { return cam->view(); }
  float calculated_scale() const { return current_resolution().y / native_resolution().y; }

  void created() override;
};
