/*
 * Keeps the first camera as the shared one and centres the native rectangle on that camera's
 * position.
 */
#include "shell/loading/LoadPanelCamera.hpp"

#include "shell/start/Kept.hpp"

REGISTER(LoadPanelCamera)

void LoadPanelCamera::created() { keepFirst(self, this); }

Rect LoadPanelCamera::basic_rectangle() const {
  vec3 p = cam->object->pos();
  vec2 native = native_resolution();
  return {p.x - native.x / 2, p.y - native.y / 2, native.x, native.y};
}
