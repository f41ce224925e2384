/*
 * Shows one question window with varying contents and carries out the answer. `windowType` picks
 * the visible container in `initialize` and the action in `onYesClick`. For purchases,
 * `loadInfoBuy` remembers who asked and fills in the name, price and pictures. Buying an item,
 * quitting and going to the menu are done here, while other answers go to the handler as a number
 * through `answer`.
 */
#include "windows/common/gui_windYesNoBuyExit.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windYesNoBuyExit)

void gui_windYesNoBuyExit::initialize() {
  gui_windInterfaceWindow::initialize();
  container_signout->setActive(windowType == SignOut);
  // For this type the containers stay as the template has them, except the one for signing out,
  // which was just switched off.
  if (windowType == Other) return;
  container_buy->setActive(windowType == BuyItem || windowType == Buy);
  container_exit->setActive(windowType == Quit || windowType == MainMenu);
  container_prefs->setActive(windowType == Preferences);
}

void gui_windYesNoBuyExit::initializeButtonView() {
  setBigButtonLook(*btn_ok, "s3");
  setBigButtonLook(*btn_no, "s5");
}

// --- what is bought -------------------------------------------------------------------------------------

void gui_windYesNoBuyExit::ask(const std::string& name, const std::string& currency,
                               const std::string& cost) {
  // The values must be set first, because `initialize` fills them into the text.
  buy_text->setVars({localized(name)});
  buy_text->initialize("wyn_buytext");
  refresh();
  money_ico->set(currency);
  price->setText(cost);
}

void gui_windYesNoBuyExit::refresh() {
  current_cash_label->setText(std::to_string(PlayerInfo::self->cashTotal()));
}

void gui_windYesNoBuyExit::loadInfoBuy(const Ptr<descr_shopItem>& item, Ref<qv7_YesNoHandler> asker,
                                       float cost) {
  handler = asker;
  description = item;
  // A cost of 0 is shown as 0, since just -1 stands for the listed price. The cost affects the
  // label alone: `buyItem` passes on the item without it.
  ask(item->name, item->money_icon, toText(cost == -1 ? float(item->price()) : cost));
  // The looks exclude each other: a box with its head, the storage picture, or the item's own
  // icon. A box named "storage_add" still counts as a box.
  bool isStore = item->name == "storage_add";
  icon->object->setActive(!item->isBox && !isStore);
  box_icon->object->setActive(item->isBox);
  box_icon_head->object->setActive(item->isBox);
  icon_add_store->setActive(!item->isBox && isStore);
  if (item->isBox) {
    box_icon_head->set(item->icon);
  } else if (!isStore) {
    constexpr float width = 195;
    icon->set(item->icon);
    icon->setNaturalSize();
    // Fits the icon to a width of 195 in its own proportions, so 390 by 200 becomes 195 by 100. A
    // picture without width is skipped, as the height is divided by it.
    if (vec2 natural = icon->natural(); item->keep_aspect && item->icon_width > 0 && natural.x > 0)
      icon->size = {width, width * natural.y / natural.x};
  }
}

void gui_windYesNoBuyExit::loadInfoBuy(const Ptr<descr_Action>& offer, Ref<qv7_YesNoHandler> asker,
                                       float cost) {
  handler = asker;
  action = offer;
  ask(offer->name, Constants::CACH_ICON, toText(cost == -1 ? offer->price : cost));
  icon->object->setActive(false);
  box_icon->object->setActive(false);
  // A "detailaction" lights two pictures, the box head and its own. The other three names light
  // one, and an unknown name lights none of these.
  box_icon_head->object->setActive(offer->name == "detailaction");
  icon_action_gold->object->setActive(offer->name == "goldaction");
  icon_action_etherium->object->setActive(offer->name == "etheraction");
  icon_action_details->object->setActive(offer->name == "detailaction");
  icon_action_guns->setActive(offer->name == "gunspack");
}

// --- the answer -----------------------------------------------------------------------------------------

void gui_windYesNoBuyExit::answer(int result) {
  if (handler) handler->YesNoResult(result);
}

void gui_windYesNoBuyExit::buyItem() {
  int result = PlayerInfo::self->buyShopItem(*description);
  // On 1 the purchase is done and the window closes. On 0 the money was short: the shop opens with
  // a message for the missing currency, and the question isn't hidden, so the player can come back
  // to it.
  if (result == 1) {
    hide();
  } else if (result == 0) {
    bool gems = description->pricetype == 1;
    zn_ScreensControl::self->showMainShop(
        gems ? 1 : 3, true, gems ? Constants::MESSAGE_DONT_HAVE_CASHE : Constants::MESSAGE_DONT_HAVE_GOLD);
  }
  // The handler hears failures too, so a 0 for BuyItem means too little money and not a no.
  answer(result);
}

void gui_windYesNoBuyExit::onYesClick() {
  if (!mayAct()) return;  // each question is answered once
  SoundManager::playClick_1();
  switch (windowType) {
    case BuyItem: return buyItem();
    case Quit: return zn_ScreensControl::self->quitApplication();
    // The save has to come first, as the menu takes the city's place.
    case MainMenu: Saves::save(); return LoadingPanel::self->loadLevel("mainmenu_pc");
    case Other: return hide();
    // Preferences, Buy and SignOut end up here. The window is already on its way out when the
    // handler runs.
    default: hide(); return answer(1);
  }
}

void gui_windYesNoBuyExit::onNoClick() {
  if (!mayAct()) return;
  SoundManager::playClick_1();
  // With the other types a no just closes the window, so their handlers mustn't wait for one.
  if (windowType == Preferences) answer(0);
  hide();
}

void gui_windYesNoBuyExit::handleHotKey(const HotKey& key) {
  if (!takesKeys()) return;
  // As in the base window, "return" backs out, but here by way of the no, so that Preferences
  // still gets its 0.
  if (key.action == "return") onNoClick();
  if (key.action == "space") onYesClick();
}
