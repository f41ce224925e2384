#pragma once
// The camera of the battle's interface. It travels with the camera on the battlefield when that turns to one
// side.
#include "engine/draw/camera.hpp"

class battleGuiCamera : public Component {
 public:
  CLASS(battleGuiCamera, Component)
  static constexpr int stepOrder = -100;

  FIELD(Ref<Camera>, cam);          ///< on the same object; has the presets "mobile" and "pc"
  Rect current_rectangle;           ///< the view, from the camera's place
  STATE(vec2, current_resolution);  ///< of the screen, in pixels
  STATE(float, camera_scale) = 1;

  void initializeCamera();

  void created() override;
  void frame() override;
};
