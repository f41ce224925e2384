/*
 * Shows a cannon's small techs on a fixed row of icons.
 */
#include "meta/armory/loadout/gui_carTurretTechIcon.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_Cannon.hpp"

REGISTER(gui_carTurretTechIcon)

void showTechIcons(const std::vector<Ref<gui_carTurretTechIcon>>& icons, const pi_CannonGlobal* cannon) {
  // Hiding all first clears icons left by a cannon with more techs.
  for (auto& icon : icons) icon->hide();
  if (!cannon) return;
  auto next = icons.begin();
  for (int id : cannon->getTechs()) {
    auto tech = GameEnter::self->getTechById(id);
    // A skipped tech uses up no icon, so the row has no gaps.
    if (!tech || tech->is_big_tech() || tech->is_tower_tech() || next == icons.end()) continue;
    (*next)->loadSprite(tech->icon);
    (*next++)->show();
  }
}
