/*
 * Moves tabs between disabled, enabled and active, and picks and sorts the cannons that belong
 * under a line. A row is first enabled by its cannons and then has one tab activated, because a
 * disabled tab ignores activation. All changes of state go through become(), which keeps picture,
 * icon and tween in step.
 */
#include "meta/armory/loadout/gui_turretTab.hpp"

#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/ui/widgets.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"

REGISTER(gui_turretTab)

void gui_turretTab::become(State next) {
  state = next;
  const char* picture = state == Disabled ? "Tab_hrz_btn_gray"
                        : state == Active ? "Tab_hrz_btn_Select"
                                          : "Tab_hrz_btn";
  tab_sprite->object->get<Button>()->setPictures(picture, "", "");
  tab_icon->tint.a = state == Disabled ? 0.5f : 1;
  if (tab_tween) state == Active ? tab_tween->playForward() : tab_tween->playReverse();
}

void gui_turretTab::initialize() {
  // exchange() returns the old flag, so a repeated call leaves an enabled or active tab alone.
  if (!std::exchange(initialized, true)) disable();
}

void gui_turretTab::disable() { become(Disabled); }

void gui_turretTab::enable() {
  // An active tab stays active when the row is enabled again.
  if (state == Disabled) become(Enabled);
}

void gui_turretTab::activate() {
  if (state == Enabled) become(Active);
}

void gui_turretTab::deactivate() {
  if (state != Active) return;
  become(Enabled);
  log("tab " + cannonline + " stands at " + toText(tab_sprite->object->localPos().x));
}

std::vector<Ptr<pi_CannonGlobal>> gui_turretTab::cannonsOf(std::string_view line) {
  std::vector<Ptr<pi_CannonGlobal>> cannons;
  for (auto& cannon : GameEnter::self->cannons)
    if (line == "all" || (line == "rare" ? cannon->description->isRare() : cannon->cannonline() == line))
      cannons.push_back(cannon);
  // Stable, so cannons that compare equal keep their order from the player's list.
  std::ranges::stable_sort(cannons,
                           [](auto& a, auto& b) { return pi_CannonComparable(a) < pi_CannonComparable(b); });
  return cannons;
}

// --- a row of tabs ------------------------------------------------------------------------------------

void enableTabsWithCannons(const TurretTabs& tabs) {
  // This only enables; a tab whose line has no cannon keeps its state.
  for (auto& tab : tabs)
    if (tab->cannonline == "all" || !gui_turretTab::cannonsOf(tab->cannonline).empty()) tab->enable();
}

void activateTab(const TurretTabs& tabs, std::string_view line) {
  // If the line's tab is disabled or absent, the others still step back and none is active.
  for (auto& tab : tabs) tab->cannonline == line ? tab->activate() : tab->deactivate();
}

Ref<gui_turretTab> tabOfLine(const TurretTabs& tabs, std::string_view line) {
  for (auto& tab : tabs)
    if (tab->cannonline == line) return tab;
  return nullptr;
}
