/*
 * Shows the steam in store as a row of cans and lets the player add one more can at a time. The
 * figures come from PlayerInfo on each redraw, which sets maxbarrels before it calls refill,
 * because refill reads it. A click either uses a can already owned or asks to buy one, and the
 * answer to that comes back through YesNoResult. Both ways end in redraw.
 */
#include "meta/briefing/bonuses/gui_bonusSteamBar.hpp"

#include "battle/hud/gui_battleSteamBar.hpp"
#include "engine/draw/label.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/Utilities.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"

REGISTER(gui_bonusSteamBar)

void gui_bonusSteamBar::initialize() {
  loadOffer();
  showPrice();
  redraw();
}

/// On the desktop none are kept in store: each is bought as it is needed.
bool gui_bonusSteamBar::usesOwnCan() const { return Utilities::isMobile() && bonusinfo->count() > 0; }

void gui_bonusSteamBar::redraw() {
  // The division drops a can that is only partly full, so two and a half cans count as 2.
  int steam = PlayerInfo::self->laserCur, full = steam / Constants::TOWER_BARREL_IN_POINTS;
  maxbarrels = GameEnter::self->tower->laser_barrels();
  refill(steam);
  amount_of_barrels->setText(toText(full) + "/" + toText(maxbarrels));
  amount_of_bonuses->setText(toText(bonusinfo->count()));
  amount_of_bonuses->object->setActive(Utilities::isMobile());
  container_use_some->setActive(usesOwnCan());
  container_buy_some->setActive(!usesOwnCan());
  button->setEnabled(Utilities::isMobile() || full < maxbarrels);
}

void gui_bonusSteamBar::refill(int steam) {
  // Steam for two and a half cans fills two, half fills the third and goes below zero after it.
  // The cans that follow are cleared up to maxbarrels and deactivated from there on.
  for (int number = 0; auto& can : cans) {
    if (steam > 0)
      can->fillUp(std::min(steam, Constants::TOWER_BARREL_IN_POINTS));
    else
      number < maxbarrels ? can->clear() : can->deactivate();
    steam -= Constants::TOWER_BARREL_IN_POINTS;
    ++number;
  }
}

void gui_bonusSteamBar::onBtnClick() {
  if (!usesOwnCan()) return askToBuy(gui_windYesNoBuyExit::BuyItem);
  if (wind->mayAct() && PlayerInfo::self->refillSteamBarrel()) redraw();
}

/// The question's window has bought the can by now.
void gui_bonusSteamBar::YesNoResult(int result) {
  if (result != PlayerInfo::Granted) return;
  PlayerInfo::self->refillSteamBarrel();
  reportPurchase();
  redraw();
}
