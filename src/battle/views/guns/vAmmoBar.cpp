/*
 * Fills the bars by the share that is left, fades them in and out, and places them according to
 * the gun's column.
 */
#include "battle/views/guns/vAmmoBar.hpp"

#include "battle/rules/tower/TowerCell.hpp"

REGISTER(vAmmoBar)

static float share(float current, float maximum) {
  // A maximum of 0 is replaced by 1 to avoid dividing by it: 0 of 0 gives an empty bar, 5 of 0 a
  // full one.
  return std::clamp(current / (maximum > 0 ? maximum : 1), 0.f, 1.f);
}

void vAmmoBar::redraw(float current, float maximum) { sprite_bar->fill = share(current, maximum); }

void vAmmoBar::redrawSteam(float current, float maximum) {
  sprite_steam_bar->fill = share(current, maximum);
  // The fade starts only when steam appears or runs out, not on every redraw.
  if (steam_visible == (current > 0)) return;
  steam_visible = !steam_visible;
  if (steam_visible)
    alpha_steam_bar->playForward();
  else
    alpha_steam_bar->playReverse();
}

void vAmmoBar::show(const TowerCell& cell) {
  visible = true;
  alpha_controller_bar->playForward();
  vec3 place = object->localPos();
  vec3 inShaft = object->parent()->toLocal({10, cell.centrCoords.y});
  if (cell.col == 1)
    object->setLocalPos({inShaft.x, inShaft.y, place.z});
  else
    object->setLocalPos({cell.col == 0 ? 18.f : 0.f, 0, place.z});
}

void vAmmoBar::hide() {
  visible = false;
  alpha_controller_bar->playReverse();
}

void vAmmoBar::turnReloadArrow(int side, float speedmult) {
  static constexpr float degreesPerSecond = -120;
  reload_arrow->setScale({float(side), 1});  // its head leads
  // At a speedmult of 2 the arrow turns 240 degrees a second; the other side turns it the opposite
  // way.
  reload_arrow->setAngle(reload_arrow->angle() + degreesPerSecond * float(side) * speedmult * world().dt);
}
