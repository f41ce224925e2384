/*
 * Turns the dragging of a knob into a volume from 0 to 1. A press starts the drag, frame keeps the
 * knob under the pointer while the button is held, and onMouseOut ends it. The volume goes to
 * Prefs at the end of a drag, not on every frame; a jump on the bar stores it at once.
 */
#include "shell/menu/MainMenuSlider.hpp"

#include "engine/platform/input.hpp"
#include "shell/Utilities.hpp"

REGISTER(MainMenuSlider)

void MainMenuSlider::setPositionBySound(float val) {
  current_value = val;
  vec3 at = object->localPos();
  object->setLocalPos({x_start + (x_end - x_start) * val, at.y, at.z});
  value_text->setText(std::to_string(int(std::floor(val * 100))));
}

void MainMenuSlider::follow(float x) {
  // Clamped to the bar first: with ends at 0 and 100, an x of 130 gives 1 and 25 gives 0.25. The
  // two ends must differ, or this divides by zero.
  setPositionBySound((Utilities::clamp(x, x_start, x_end) - x_start) / (x_end - x_start));
}

void MainMenuSlider::store() {
  Prefs::setFloat(isMusicSlider ? "MusicVol" : "SoundVol", current_value);
  Prefs::flush();
  Utilities::readVolume();
}

void MainMenuSlider::setFromLocalCoordinates(vec3 pos) {
  follow(pos.x);
  store();
}

void MainMenuSlider::onMouseDown() {
  sprite->tint = color_activated;
  isActivated = true;
}

void MainMenuSlider::onMouseOut() {
  if (!isActivated) return;
  isActivated = false;
  sprite->tint = color_usual;
  store();
}

void MainMenuSlider::jumpToPointer() { setFromLocalCoordinates(pointer()); }

/// On the bar that the knob runs along.
vec3 MainMenuSlider::pointer() const {
  auto camera = cam ? cam : Camera::of(object->layer);
  vec3 at = camera->toWorld(Input::pointer());
  return object->parent() ? object->parent()->toLocal(at) : at;
}

void MainMenuSlider::frame() {
  if (!isActivated) return;
  bool closing = object->world().alpha < 1;  // its window fades, and may be far away by the next frame
  if (closing || !Input::held()) return onMouseOut();
  follow(pointer().x);
}
