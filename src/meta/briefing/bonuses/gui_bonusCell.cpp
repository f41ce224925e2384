/*
 * Runs one cell of the bonus window, which sells a bonus or, when it is permanent and held,
 * switches it on and off. loadBonus must come first: it settles the price, isActive and
 * locked_selected for the mission, and redraw works out what is visible from these, the count and
 * the saved choice. A click either flips that choice or asks to buy, and the answer arrives in
 * YesNoResult, which buys, reports and redraws.
 */
#include "meta/briefing/bonuses/gui_bonusCell.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gui_bonusCell)

void gui_bonusCell::loadBonus(const LevelDecriptor& mission) {
  loadOffer();
  // Prisms are taken as the shop lists them, whatever the zone asks.
  if (Utilities::isPC() && price().currency == Price::Gold) takeZonePrice(mission.zoneId);
  isActive = Saves::curSaves->isBonusUnlocked(bonuscode);
  // A permanent bonus that the player hasn't unlocked but this mission calls for. It shows as
  // selected and can't be switched off, since canBeSwitched needs isActive.
  locked_selected = !isActive && isPermanent && mission.isLevelLockedForBonus(bonuscode);
  bonus_icon->set(description->icon);
  bonus_name->initialize(description->name);
  redraw();
  // Only now: the card counts what the player had before this loan.
  if (locked_selected && bonusinfo->count() == 0) PlayerInfo::self->addBonus(bonuscode, 1);
}

void gui_bonusCell::takeZonePrice(int zone) {
  auto& prices = gm_Main::getZoneFromId(zone)->bonuses_prices;
  // A zero or a missing entry keeps the shop's price: with the list {0, 50}, code 1 costs 50 while
  // codes 0 and 2 stay as they were.
  if (size_t(bonuscode) < prices.size() && prices[size_t(bonuscode)] != 0)
    current_price = prices[size_t(bonuscode)];
}

bool gui_bonusCell::canBeSwitched() const { return isActive && isPermanent && bonusinfo->count() > 0; }

void gui_bonusCell::redraw() {
  bool isKnown = isActive || locked_selected;
  // The saved choice counts only while the bonus can be switched, so the list isn't read for one
  // that isn't permanent.
  permanent_selected =
      locked_selected || (canBeSwitched() && PlayerInfo::self->permament_selected.at(size_t(bonuscode)));
  ok_back->setActive(locked_selected || canBeSwitched());
  img_ok->setActive(permanent_selected);
  button_add->setActive(isActive && !canBeSwitched());
  showPrice();
  amoun_txt->setText(isKnown ? toText(bonusinfo->count()) : "");
  amoun_txt->object->setActive(isKnown && !(isPermanent && Utilities::isPC()));
  bonus_icon->tint = isKnown ? color{} : color{0, 0, 0, 1};
  bonus_name->object->setActive(isKnown);
  question_button->setActive(isKnown);
  text_locked->setActive(!isKnown);
}

void gui_bonusCell::onBonusClick() {
  // Leads to a purchase instead, and a bonus that isn't active ignores the click there, a lent one
  // included.
  if (!canBeSwitched()) return onAddMoreClick();
  if (!wind->mayAct()) return;
  SoundManager::playSelect();
  // Flips what the cell shows now; redraw then reads the new choice back.
  PlayerInfo::self->permament_selected.at(size_t(bonuscode)) = !permanent_selected;
  Saves::save();
  redraw();
}

void gui_bonusCell::onAddMoreClick() {
  if (isActive) askToBuy(gui_windYesNoBuyExit::Buy);
}

void gui_bonusCell::YesNoResult(int result) {
  // Ordered by bonus code from 3 on: code 4 less 3 gives index 1, GA_ELITHABET_SW. A bonus that
  // isn't permanent must have a code from 3 to 5, or at() throws.
  static constexpr std::array strikes = {AnalyticsControl::GA_VICTOR_SW, AnalyticsControl::GA_ELITHABET_SW,
                                         AnalyticsControl::GA_VOR_SW};
  constexpr int firstStrike = 3;
  if (result == 0) return;
  if (PlayerInfo::self->buyShopItem(*description, current_price) == PlayerInfo::CantPay) {
    // The currency picks the message, but the shop opens on the gems tab either way.
    auto& lack = price().currency == Price::Gems ? Constants::MESSAGE_DONT_HAVE_CASHE
                                                 : Constants::MESSAGE_DONT_HAVE_GOLD;
    return zn_ScreensControl::self->showMainShop(zn_ScreensControl::GemsTab, true, lack);
  }
  reportPurchase();
  if (!isPermanent)
    reportGained(strikes.at(size_t(bonuscode - firstStrike)), 1, AnalyticsControl::GA_RES_ITEM_SHOP,
                 "bonuswindow");
  redraw();
}

void gui_bonusCell::onHelpClick() { showHelp("bonus" + toText(bonuscode) + "_description"); }
