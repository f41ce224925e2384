/*
 * Prepares the bonus cells and the steam bar for the mission, keeps the gem count current and
 * leads on to the battle or back. The choices stay in the cells until a battle is started or
 * skipped; only then are they written to the mission.
 */
#include "meta/briefing/bonuses/gui_windBriefingBonus.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "engine/draw/label.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "meta/briefing/bonuses/gui_bonusCell.hpp"
#include "meta/briefing/bonuses/gui_bonusSteamBar.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_windBriefingBonus)

void gui_windBriefingBonus::initialize() {
  if (std::exchange(initialized, true)) return;
  gui_windBeforeBattle::initialize();
  self = this;
  for (auto& cell : bonuses) cell->loadBonus(mission());
  steambar->initialize();
  frame();
}

void gui_windBriefingBonus::initializeButtonView() { setLookByPlatform({button_battle, button_back}); }

void gui_windBriefingBonus::frame() {
  int gems = PlayerInfo::self->cashTotal();
  // The count starts at -1, so the first call writes the text even for 0 gems, and later ones do
  // so only after a change.
  if (std::exchange(current_cash, gems) != gems) player_cash->setText(toText(gems));
}

/// Research may have added a can.
void gui_windBriefingBonus::refresh() { steambar->redraw(); }

void gui_windBriefingBonus::takeChosenBonuses() const {
  // A permanent cell's bonuscode is the index here, so it must be 0 to 2. A cell that is switched
  // off writes false.
  std::array isActive = {&mission().perm1active, &mission().perm2active, &mission().perm3active};
  for (auto& cell : bonuses)
    if (cell->isPermanent) *isActive.at(size_t(cell->bonuscode)) = cell->permanent_selected;
}

void gui_windBriefingBonus::onClickPlay() {
  if (!mayAct()) return;
  takeChosenBonuses();
  goToBattle();
}

void gui_windBriefingBonus::onClickPlayInstant() {
  if (!mayAct()) return;
  takeChosenBonuses();
  gui_windBeforeBattle::onClickPlayInstant();
}

void gui_windBriefingBonus::onClickBack() {
  if (!mayAct()) return;
  bool isDrill = mission().type == LevelDecriptor::Challenge;
  switchTo(isDrill ? zn_ScreensControl::delBonusToBrief : zn_ScreensControl::delBonusToArmory);
}
