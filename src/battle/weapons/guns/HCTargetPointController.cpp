/*
 * Draws a shell's arc as dots at equal steps of flight time, reusing earlier dots and redrawing a
 * shown arc only when the aim has moved by more than 20 units.
 */
#include "battle/weapons/guns/HCTargetPointController.hpp"

#include "battle/weapons/bullets/ShellArc.hpp"

REGISTER(HCTargetPointController)

void HCTargetPointController::clear() {
  started_calculating = false;
  for (auto& each : dots) each->setActive(false);
}

void HCTargetPointController::updateTargetPosition(vec2 target, vec3 muzzle, float rotation) {
  static constexpr float noticeable = 20;
  if (started_calculating && (target - oldtp).length() <= noticeable) return;
  clear();
  started_calculating = true;
  oldtp = target;

  ShellArc arc(muzzle.xy(), target, rotation);
  // A flight of 2.5 s with 0.5 s per dot gives five, at 0, 0.2, 0.4, 0.6 and 0.8 of the flight.
  size_t needed = time_per_dot > 0 ? size_t(arc.seconds() / time_per_dot) : 0;
  while (dots.size() < needed) dots.push_back(world().spawn(dot, object));
  for (size_t i = 0; i < needed; ++i) {
    dots[i]->setActive(true);
    dots[i]->setPos({arc.at(float(i) * time_per_dot / arc.seconds()), z_point});
  }
}
