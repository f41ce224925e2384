/*
 * Fills the workbench with one basic gun for each family and sells them. loadShopItems gives every
 * cell its model, its index and the record of the workshop it depends on; loadItem then settles
 * whether the cell is Buildable or Locked. A click ends in onButtonClick, which leaves the
 * purchase to PlayerInfo::buyCannon and acts on the answer, while refresh only recolours the
 * prices. The tutorial narrows the choice to one cell through TUTORIAL_BLOCK and the index set at
 * loading.
 */
#include "meta/armory/gunroom/gui_windGunShop.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/research/research.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

REGISTER(gui_gunshopCell)
REGISTER(gui_windGunShop)

// --- one model ----------------------------------------------------------------------------------------

void gui_gunshopCell::loadItem(const Ptr<descr_Cannon>& model, int index, const sav_Building& workshop) {
  cannon = model;
  index_in_array = index;
  // A null model leaves the cell hidden and the rest unset; showPrice and onButtonClick test
  // cannon for that case.
  object->setActive(bool(model));
  if (!model) return;
  // Level 1 does not count as a built workshop: l = 1 gives Locked, l = 2 gives Buildable.
  state = workshop.l < 2 ? Locked : Buildable;
  itemname->initialize(model->name);
  about->initialize(model->cannonline + "_basic");
  turret->set(gunSprite(model->name));
  setBigButtonLook(*buy_button, "s3");
  price_icon->set(Constants::RESOURCES_SPRITENAMES[0]);
  showPrice();
  // From here on only a locked cell is dressed: a black silhouette and a dead button, so that
  // onCardClick is what still answers the player.
  if (state == Buildable) return;
  turret->tint = {0, 0, 0, 1};
  buy_button->setEnabled(false);
  buy_button->object->get<BoxCollider>()->setEnabled(false);
  buybtntext->tint.a = 0.5f;
  price_icon->object->setActive(false);
}

void gui_gunshopCell::showPrice() {
  if (!cannon) return;
  if (state == Locked) return priceCoal->show("-", {});
  bool affordable = Price::resource(0, cannon->price).isMet();
  priceCoal->show(toText(cannon->price), affordable ? color{} : Constants::COLOR_RED_PRICE);
}

void gui_gunshopCell::onCardClick() {
  // On a buildable cell the card does nothing, so a gun is bought only through the button itself.
  if (state == Locked) onButtonClick();
}

void gui_gunshopCell::onButtonClick() {
  // The block counts only in tutorial mode; a flag left on a cell does not stop a purchase outside
  // it.
  if (!cannon || !wind->mayAct() || (zn_Level::TUTORIAL_MODE && TUTORIAL_BLOCK)) return;
  zn_ScreensControl& screens = *zn_ScreensControl::self;
  if (state == Locked) {
    screens.showMessage("You need to build specific lab to create this kind of turret");
    return;
  }
  // Neither refusal saves or hides this window; only a completed purchase is announced, saved and
  // closed.
  switch (PlayerInfo::self->buyCannon(cannon)) {
    case PlayerInfo::TooExpensive:
      screens.showMainShop(zn_ScreensControl::ResourcesTab, true, "msg_nomoneyForCannon");
      break;
    case PlayerInfo::NoPlace:
      log("NOT ENOUGH SPACE FOR CANNON");
      screens.showMessage("msg_nospaceForCannon");
      break;
    default:
      announceBuilt();
      Saves::save();  // with what the quests have counted
      wind->hide();
  }
}

void gui_gunshopCell::announceBuilt() {
  auto armory = gui_windArmoryCarrier::self;
  if (armory && armory->isOnScreen()) {
    // A rare gun is looked for under "all", any other in the line of its own family.
    armory->initializeGunLine(cannon->isRare() ? "all" : cannon->cannonline);
    reportEvent("turret_build", {{"name", cannon->cannonline + "0"}});
    reportSpent(AnalyticsControl::GA_ETHERIUM, cannon->price, AnalyticsControl::GA_RES_ITEM_LABORATORY,
                cannon->name);
  }
  SoundManager::playBuildCannon();
  upstairs::tellQuests("addCannon", cannon->name, 1);
  // The index sent here is the same number that expandTutorialStep compares with the count of a
  // step.
  tellTutorial({.type = "gunshop_buy", .count = index_in_array}, armory);
}

// --- the window ---------------------------------------------------------------------------------------

void gui_windGunShop::loadShopItems() {
  const SavesProfile& city = *Saves::curSaves;
  // The order is part of the contract: it decides the cell and the index the tutorial uses, so
  // "mc0" is 0 and "rc0" is 4.
  const std::pair<const char*, Ptr<sav_Building>> offer[] = {{"mc0", city.minorlab_mc},
                                                             {"hc0", city.minorlab_hc},
                                                             {"ec0", city.minorlab_ec},
                                                             {"sc0", city.minorlab_sc},
                                                             {"rc0", city.minorlab_rc}};
  for (size_t i = 0; auto& [model, workshop] : offer) {
    // Five cells are needed, since at() throws beyond the last, and each workshop record must
    // exist because it is dereferenced.
    cells.at(i)->loadItem(GameEnter::self->getCannonDescriptionFromName(model), int(i), *workshop);
    ++i;
  }
}

void gui_windGunShop::refresh() {
  for (auto& cell : cells) cell->showPrice();
}

void gui_windGunShop::expandTutorialStep(TutorialStep* step) {
  TUTORIAL_CLOSE = true;
  for (auto& cell : cells) {
    // With a count of 2, cell 2 stays open and gets the arrow while the others are blocked. The
    // cells must be loaded first, as index_in_array is 0 in each until then.
    cell->TUTORIAL_BLOCK = cell->index_in_array != step->count;
    if (!cell->TUTORIAL_BLOCK) step->pointAt({.arrow = cell->buy_button->object});
  }
}

void gui_windGunShop::clearFromTutorial() {
  gui_windInterfaceWindow::clearFromTutorial();
  for (auto& cell : cells) cell->TUTORIAL_BLOCK = false;
}
