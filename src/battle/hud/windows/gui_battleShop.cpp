/*
 * Shows the gem offer in battle with a message and a sound, and resumes the battle after the
 * fade-out if the caller asked for that.
 */
#include "battle/hud/windows/gui_battleShop.hpp"

#include "battle/rules/GameControl_battle.hpp"
#include "gamedata/Constants.hpp"
#include "meta/shop/goods/gui_shopCashPlank.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(gui_battleShop)

void gui_battleShop::start() { cash_plank->initialize(); }

void gui_battleShop::show(bool unpause) {
  unPauseGameAfterClosing = unpause;
  add_message->initialize(Constants::MESSAGE_DONT_HAVE_CASHE);
  SoundManager::playNotEnoughValues();
  show();
}

void gui_battleShop::onHidden() {
  // Reading the flag clears it, so one request resumes once.
  if (std::exchange(unPauseGameAfterClosing, false)) GameControl_battle::self->resumeGame();
}
