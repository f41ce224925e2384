/*
 * Keeps the enabled cameras in one list in drawing order and converts between screen pixels and
 * world units. Scale and visible rectangle are worked out by layout, on enabling and in each
 * frame.
 */
#include "engine/draw/camera.hpp"

namespace eng {

REGISTER(Camera)

void Camera::onEnable() {
  all_.push_back(this);
  // Stable, so cameras of equal order stay in the order they were enabled.
  std::stable_sort(all_.begin(), all_.end(), [](auto* a, auto* b) { return a->order < b->order; });
  layout();
}
void Camera::onDisable() { std::erase(all_, this); }

void Camera::layout() {
  // A window 720 high with a native height of 1536 gives 0.46875. A number in the first preset
  // replaces this; "fit" is no number and keeps it.
  scale_ = pixels.y / native.y;
  preset_.clear();
  if (!presets.empty()) {
    auto blank = presets[0].find(' ');
    preset_ = presets[0].substr(0, blank);
    float fixed = 0;
    if (blank != std::string::npos && parseNumber(std::string_view(presets[0]).substr(blank + 1), fixed))
      scale_ = fixed;
  }
  float k = pixelsPerUnit();
  vec3 p = object->pos();
  view_ = {p.x - pixels.x / k / 2, p.y - pixels.y / k / 2, pixels.x / k, pixels.y / k};
}

void Camera::setPreset(std::string_view name) {
  auto named = [&](const std::string& preset) { return preset.substr(0, preset.find(' ')) == name; };
  std::stable_partition(presets.begin(), presets.end(), named);
}

vec3 Camera::toWorld(vec2 screen) const {
  vec3 p = object->pos();
  vec2 offset = (screen - pixels * 0.5f) * (1 / pixelsPerUnit());
  return {p.x + offset.x, p.y + offset.y, 0};
}
vec2 Camera::toScreen(vec3 world) const {
  vec3 p = object->pos();
  return vec2{world.x - p.x, world.y - p.y} * pixelsPerUnit() + pixels * 0.5f;
}

Ref<Camera> Camera::of(int layer) {
  for (auto* camera : all_)
    if (camera->draws(layer)) return camera;
  return nullptr;
}

}  // namespace eng
