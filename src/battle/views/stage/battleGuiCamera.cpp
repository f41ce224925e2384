#include "battle/views/stage/battleGuiCamera.hpp"

#include "shell/Utilities.hpp"

REGISTER(battleGuiCamera)

void battleGuiCamera::created() { initializeCamera(); }

void battleGuiCamera::frame() {
  if (current_resolution != Camera::pixels) initializeCamera();
}

void battleGuiCamera::initializeCamera() {
  vec2 screen = Camera::pixels;
  cam->setPreset(Utilities::isMobile() ? "mobile" : "pc");
  // Large wide screens show the interface in its own pixels.
  bool large = screen.y > 1080 && screen.x > 1.4f * screen.y;
  if (Utilities::isPC()) cam->presets.at(0) = large ? "pc 1" : "pc fit";
  // In a window narrower than 4:3 the panels would run into each other.
  if (Utilities::isPC() && screen.x * cam->native.y < screen.y * cam->native.x)
    cam->presets.at(0) = "pc " + toText(screen.x / cam->native.x);
  cam->layout();
  vec2 view{cam->view().w, cam->view().h};
  current_rectangle = {-view.x / 2, -view.y / 2, view.x, view.y};
  current_resolution = screen;
  camera_scale = Utilities::isMobile() ? screen.y / cam->native.y : cam->scale();
}
