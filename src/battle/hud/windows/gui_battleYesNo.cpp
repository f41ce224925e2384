/*
 * Puts a question to the player and passes the answer, 1 for yes or 0 for no, to the handler that
 * came with it. Both kinds of question fill in their texts first and then meet in ask, which
 * switches the planks and shows the window.
 */
#include "battle/hud/windows/gui_battleYesNo.hpp"

#include "battle/hud/gui_battleSWButton.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_battleYesNo)

void gui_battleYesNo::start() {
  setBigButtonLook(*button_yes, "s3");
  setBigButtonLook(*button_no, "s5");
}

void gui_battleYesNo::ask(bool toBuy, Ref<qv7_YesNoHandler> asker) {
  handler = asker;
  usual_plank->setActive(!toBuy);
  shop_plank->setActive(toBuy);
  cur_cash_plank->setActive(toBuy);
  show();
}

void gui_battleYesNo::showMessage(const std::string& textid, Ref<qv7_YesNoHandler> asker) {
  message->initialize(textid);
  ask(false, asker);
}

void gui_battleYesNo::showBuyingMessage(int bonus, Ref<qv7_YesNoHandler> asker) {
  // Icons follow the codes from Victor on: Victor lights icon 0, Victor + 1 icon 1. A code outside
  // that row lights none.
  for (size_t i = 0; i < icons.size(); ++i) icons[i]->setActive(int(i) == bonus - gui_battleSWButton::Victor);
  auto item = GameEnter::self ? GameEnter::self->getShopItemByCode(bonus) : nullptr;
  // Without an item the price reads 0 and the buying text stays empty.
  price->setText(item ? std::to_string(item->price()) : "0");
  buying_text->clear();
  if (item) {
    buying_text->setVars({localized(item->name)});
    buying_text->initialize("wyn_buytext");
  }
  if (PlayerInfo::self) cur_cash_label->setText(std::to_string(PlayerInfo::self->cashTotal()));
  ask(true, asker);
}

void gui_battleYesNo::answer(int result) {
  if (!shown || hiding) return;  // it was answered already
  SoundManager::playClick_1();
  hide();
  if (result == 1 && usual_plank->active()) park();  // at once: the player leaves
  // Comes last: a handler that puts a new question at once would otherwise have it hidden by this
  // answer.
  if (handler) handler->YesNoResult(result);
}
