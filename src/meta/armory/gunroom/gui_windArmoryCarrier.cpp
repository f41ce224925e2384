/*
 * Runs the window with the player's guns and the laboratory, two views on one sliding panel. The
 * selected cell ties its parts together: executeSelectCannonAction hands that cell's gun to the
 * info panel and the tech tree, and has the strip of details put in order. Each showing goes
 * through prepareToShow, which loads the cells, and hide unloads them, so an opening starts
 * afresh. initialize must come first, since the slide is measured from the position it stores.
 * During a tutorial the TUTORIAL_ flags lock single actions, and expandTutorialStep decides which.
 */
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/Rewards.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/armory/details/gui_ItemsCover.hpp"
#include "meta/armory/gunroom/gui_labInfoBG.hpp"
#include "meta/armory/gunroom/gui_labTurretsCover.hpp"
#include "meta/armory/laboratory/gui_TechUpgradeCover.hpp"
#include "meta/armory/laboratory/gui_labTechsCover.hpp"
#include "meta/armory/research/TechNode.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/reports.hpp"

REGISTER(gui_windArmoryCarrier)

// --- coming and going ---------------------------------------------------------------------------------

void gui_windArmoryCarrier::initialize() {
  if (std::exchange(initialized, true)) return;
  ResearchWindow::initialize();
  self = this;
  content_wrapper_x_original = content_wrapper->object->localPos().x;
  labcover->prepareVars();
  turretscover->initialize();
  itemscover->initialize();
}

void gui_windArmoryCarrier::initializeButtonView() {
  setBigButtonLook(*button_upgrade, inLabMode ? "s4" : "s3");
  setBigButtonLook(*button_disassemble, "s5");
}

void gui_windArmoryCarrier::prepareToShow() {
  object->setActive(true);
  // This also selects the first gun, as hide() has left the cells unloaded.
  turretscover->initializeCannonsLine("all");
  itemscover->onItemsTableUpdateHandler();
  itemscover->activateItems();
  isMouseDown = isDragginItemNow = false;
  // In a tutorial the step decides whether details may be moved, so the lock is left alone.
  if (!zn_Level::TUTORIAL_MODE) setBlockItems(false, true);
}

void gui_windArmoryCarrier::show() {
  if (isOnScreen()) return;
  prepareToShow();
  ResearchWindow::show();
}

void gui_windArmoryCarrier::showImmediately() {
  if (isOnScreen()) return;
  prepareToShow();
  ResearchWindow::showImmediately();
}

void gui_windArmoryCarrier::showImmediatelyTechScreen(int) {
  // Set before showing, so the window comes up in the laboratory without a slide.
  jumpToView(true);
  showImmediately();
  deselect();
}

void gui_windArmoryCarrier::hide() {
  if (zn_Level::TUTORIAL_MODE && TUTORIAL_CLOSE) return;
  zn_ScreensControl::self->removeWindow(this);
  OPENED = false;
  // Stopped and put back to their start, or the next opening would find the fades where this one
  // left them.
  for (Tween* fade : {static_cast<Tween*>(windowAlphaTween), backTween.get()}) {
    fade->setEnabled(false);
    fade->setProgress(0);
  }
  itemscover->deactivateItems();
  clear();
  // Back to the guns for the next opening, with no slide and no onFinishMoving.
  jumpToView(false);
  object->setActive(false);
  object->setLocalPos({0, 4000, object->localPos().z});
  zn_ScreensControl::self->callEventClose(object->name);
  tellTutorial({"cararmor_close"});
}

void gui_windArmoryCarrier::handleHotKey(const HotKey& key) {
  if (!inMovingMode) ResearchWindow::handleHotKey(key);
}

// --- the two views ------------------------------------------------------------------------------------

void gui_windArmoryCarrier::setLabMode(bool on) {
  inLabMode = on;
  infopanel->setButtonLabel(on ? "back" : "upgrade");
  initializeButtonView();
}

void gui_windArmoryCarrier::placeContent(float shift) {
  Object& content = *content_wrapper->object;
  // Panel and clip move by opposite amounts, so x plus clip offset stays equal to
  // content_wrapper_x_original and the visible frame stands still while the content passes. From
  // 20, a shift of 1500 gives an x of -1480.
  content_wrapper->clip_offset.x = shift;
  content.setLocalPos({content_wrapper_x_original - shift, content.localPos().y});
}

void gui_windArmoryCarrier::jumpToView(bool laboratory) {
  setLabMode(laboratory);
  inMovingMode = false;
  placeContent(laboratory ? float(panel_shift) : 0);
}

void gui_windArmoryCarrier::executeUpgradeButtonAction() {
  if (zn_Level::TUTORIAL_MODE && TUTORIAL_UPGRADE) return;
  deselect();
  // slide() takes its direction from inLabMode, so the mode flips at once and not on arrival. A
  // press in mid-slide turns it round from where it is.
  setLabMode(!inLabMode);
  inMovingMode = true;
  SoundManager::playShowUpgrades();
  if (!inLabMode) return;
  labcover->scrollToFrontier();
  tellTutorial({"cararmor_upgr"}, this);
}

void gui_windArmoryCarrier::slide() {
  constexpr float speed = 10000;
  // With a dt of 1/60 this is about 167 units a frame, so a shift of 1500 takes some nine frames.
  float shift = content_wrapper->clip_offset.x + (inLabMode ? speed : -speed) * world().dt;
  if (shift > 0 && shift < float(panel_shift)) return placeContent(shift);
  // Any overshoot is cut off by landing exactly on the view. inMovingMode is off before the event
  // goes out, so a listener may start another slide.
  jumpToView(inLabMode);
  onFinishMoving(inLabMode);
}

void gui_windArmoryCarrier::frame() {
  if (inMovingMode) slide();
}

// --- the guns -----------------------------------------------------------------------------------------

void gui_windArmoryCarrier::clear() {
  deselect();
  // The cell is unmarked and forgotten while it still exists; UpdateTurretsCover destroys the
  // cells straight after.
  if (selected) selected->deselect();
  selected = nullptr;
  infopanel->clear();
  turretscover->unloadCells();
  turretscover->resetTurretScroll();
}

void gui_windArmoryCarrier::initializeGunLine(std::string_view line) {
  // Without this turrets_loaded stays set and the call below does nothing.
  clear();
  turretscover->initializeCannonsLine(line);
}

void gui_windArmoryCarrier::UpdateTurretsCover() {
  clear();
  turretscover->UpdateCellsCount();
  // Off screen the new cells wait, locked, for prepareToShow to fill them.
  if (isOnScreen()) turretscover->initializeCannonsLine("all");
}

/// The story still has a use for the player's first gun.
bool gui_windArmoryCarrier::isSelectedGunKept() const {
  return selected->cannon->save()->id == 1 && !upstairs::isQuestFinished("z2q2");
}

void gui_windArmoryCarrier::executeSelectCannonAction(gui_carrArmoryGunCell& cell) {
  if (selected) selected->deselect();
  selected = &cell;
  SoundManager::playSelect();
  cell.select();
  infopanel->setCannonInfo(cell.cannon);
  labcover->initialize(cell.cannon);
  itemscover->updateItemsForCannon();
  button_disassemble->setEnabled(!isSelectedGunKept());
}

void gui_windArmoryCarrier::executeSellCannonAction() {
  if ((zn_Level::TUTORIAL_MODE && TUTORIAL_SELL) || !mayAct() || !selected) return;
  if (!Saves::curSaves->isCityOpened()) return;
  deselect();
  // Nothing is sold yet: the window opened in the last case asks the player and then calls
  // updateSoldCannon. The last gun and rare ones are refused with a message, a kept one in
  // silence, as its button is already disabled.
  if (PlayerInfo::self->cannons.size() <= 1)
    zn_ScreensControl::self->showMessage("msg_cantselllast");
  else if (selected->cannon->description->isRare())
    zn_ScreensControl::self->showMessage("msg_cantsellrare");
  else if (!isSelectedGunKept())
    zn_ScreensControl::self->showDisassemblingTurret(false, selected->cannon);
}

bool gui_windArmoryCarrier::updateSoldCannon(const Ptr<pi_CannonGlobal>& gun,
                                             const std::vector<Ptr<rewardChestDescriptor>>& rewards) {
  // The gun goes first, and only its removal earns the chests; a gun that is not the player's pays
  // nothing.
  if (!PlayerInfo::self->sellCannon(gun)) {
    log("Cannon wasn't found");
    return false;
  }
  for (auto& chest : rewards) {
    chest->openChest(false);
    if (chest->type == rewardChestDescriptor::Coal)
      reportGained(AnalyticsControl::GA_ETHERIUM, chest->amount, AnalyticsControl::GA_RES_ITEM_LABORATORY,
                   "disassembling");
  }
  // Saved after the gun has gone and the chests are opened, so that this save holds both.
  Saves::save();
  log("Cannon was succesfully sold");
  // The tree belongs to the gun that is gone, so the view slides back; initializeGunLine then
  // drops the old cell and selects anew.
  if (inLabMode) executeUpgradeButtonAction();
  initializeGunLine("all");
  return true;
}

// --- the laboratory -----------------------------------------------------------------------------------

Ref<ResearchTree> gui_windArmoryCarrier::tree() const { return labcover->curTechs; }
void gui_windArmoryCarrier::RedrawLab() { labcover->Redraw(); }
void gui_windArmoryCarrier::revertToGunStats() { infopanel->revertToGunStats(); }

void gui_windArmoryCarrier::previewTech(const descr_Techs& tech) {
  // A big tech turns the gun into another model, while type 1 changes its values. Other techs
  // leave the panel as it is.
  if (tech.is_big_tech())
    infopanel->setBigTechInfo(tech);
  else if (tech.type == 1)
    infopanel->setSmallTechInfo(tech);
}

void gui_windArmoryCarrier::finishWork(const Ptr<pi_CannonGlobal>& gun, const Ptr<descr_Techs>&) {
  RedrawLab();
  auto cell = turretscover->getCellByCannonId(gun->save()->id);
  // The gun may belong to a line that is not loaded now; its cell is then filled when that line
  // is.
  if (!cell) return;
  cell->load(gun);
  if (cell == selected) executeSelectCannonAction(*cell);
}

void gui_windArmoryCarrier::setDraggingItemInfo(int exp) {
  ResearchWindow::setDraggingItemInfo(exp);
  infopanel->cannon_next_exp->setText("+" + toText(exp));
}

void gui_windArmoryCarrier::clearDraggingItemInfo() {
  ResearchWindow::clearDraggingItemInfo();
  infopanel->cannon_next_exp->setText("");
}

// --- tutorials ----------------------------------------------------------------------------------------

Object* gui_windArmoryCarrier::singleOutFreePlace() {
  Object* place = nullptr;
  for (auto& cell : turretscover->guncells) {
    // The first free place stays open and all other cells are blocked: a gun, a free place and
    // another free one become blocked, open, blocked.
    cell->TUTORIAL_BLOCK = place || !cell->shopmode;
    if (!cell->TUTORIAL_BLOCK) place = cell->object;
  }
  if (place) turretscover->cells_scroll->reveal(place);
  return place;
}

void gui_windArmoryCarrier::expandTutorialStep(TutorialStep* step) {
  const std::string& type = step->type;
  bool aboutDetail = type == "cararmor_detail",
       aboutTech = type == "cararmor_tech" || type == "cararmor_techok";
  // True means locked. Each step leaves open only the action it asks for; selling and the tabs are
  // locked in all of them.
  TUTORIAL_CLOSE = type != "cararmor_close";
  TUTORIAL_SELL = TUTORIAL_TABS = true;
  TUTORIAL_TECH = !aboutTech;
  TUTORIAL_UPGRADE = type != "cararmor_upgr";
  TUTORIAL_GUNCELLS = type != "carrarmor_buy";
  setBlockItems(true, !aboutDetail);
  if (aboutDetail || aboutTech) jumpToView(true);  // the way there is locked now

  if (aboutDetail) {
    Object* first = itemscover->firstItem();
    step->pointAt({.arrow = first, .hole = tech_side_widget, .text = first, .hand = first});
  } else if (auto* node = aboutTech ? tree()->singleOut(step->count) : nullptr) {
    labcover->scrollToFrontier();
    step->pointAt({.arrow = node->object, .hole = node->object, .text = btn_close});
  } else if (type == "carrarmor_buy") {
    step->pointAt(singleOutFreePlace());
  } else if (type == "cararmor_upgr") {
    step->pointAt(button_upgrade->object);
  } else {
    // Also reached when singleOut finds no node. Only cararmor_close opens a hole at the button;
    // other steps just point there.
    step->pointAt(
        {.arrow = btn_close, .hole = TUTORIAL_CLOSE ? nullptr : btn_close.get(), .text = btn_close});
  }
}

void gui_windArmoryCarrier::clearFromTutorial() {
  ResearchWindow::clearFromTutorial();
  TUTORIAL_UPGRADE = TUTORIAL_SELL = TUTORIAL_TECH = TUTORIAL_TABS = TUTORIAL_GUNCELLS = false;
  // The blocks sit in the cells, so lifting the window's flags alone would leave them on.
  for (auto& cell : turretscover->guncells) cell->TUTORIAL_BLOCK = false;
}
