/*
 * Wires the planks and map buttons together, switches them between city and map, and lets bubbles
 * rise in turn. Taps on the map buttons go to the top bar's handlers, some of which come back here
 * for the map's scale, its extra information and the mansion's storage. Each kind of bubble has
 * its own queue, which advances only when updateUI is called. TUTORIAL_BLOCK is the shared switch
 * that stops these actions.
 */
#include "windows/interface/zn_UIControl.hpp"

#include "city/station/bubbles.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/gui_QuestPlank.hpp"
#include "meta/shop/offers/gui_TopSalesPlank.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/tooltips/gui_ToolTip.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(zn_UIControl)

void zn_UIControl::initialize(zn_Level* lvl) {
  level = lvl;
  salesplank->initialize();
  topplank->initialize(lvl, this);
  questPlank->initialize(lvl);
  for (auto& button : {btnOptions, btnGlobalMap, btnCloseGlobalMap, btnGMAdditionalInfo})
    button->initialize(lvl);
  // The city comes first; showGlobalMapInterface brings this button back.
  btnCloseGlobalMap->hideImmediately();
  update_actions = true;

  // The top bar answers the map buttons, but can't hold them: they stay when it is hidden.
  auto bind = [this](gui_MapButton* button, void (gui_TopPlank::*handler)()) {
    button->uibutton->click.add(topplank.get(), handler);
  };
  bind(btnOptions, &gui_TopPlank::onOptionsClick);
  bind(btnGlobalMap, &gui_TopPlank::onGlobalMapClick);
  bind(btnCloseGlobalMap, &gui_TopPlank::onGlobalMapReturnClick);
  bind(btnGMAdditionalInfo, &gui_TopPlank::onAdditionalInfoClick);
  bind(btnResetScale, &gui_TopPlank::onResetScaleClick);
}

void zn_UIControl::initializeQuests() { questPlank->loadActiveQuests(); }

void zn_UIControl::updateUI() {
  // The flag is cleared before the offers are updated, so a change flagged during the update is
  // kept for the next call.
  if (std::exchange(update_actions, false)) salesplank->UpdateActions();
  // At a zoom of exactly 1 there is nothing to reset, so the button is half transparent.
  btnResetScale->sprite->tint = {1, 1, 1, level->cameraGlobalMap->cam->zoom == 1 ? 0.5f : 1};
  train_turret_icons_queue.update();
  train_details_bubble_queue.update();
  train_etherium_bubble_queue.update();
}

// --- what is shown --------------------------------------------------------------------------------------

void zn_UIControl::showGlobalMapInterface() {
  btnCloseGlobalMap->showImmediately();
  // This button depends on the save, so it can stay hidden while the other two appear.
  if (Saves::curSaves->isMapInfoOpened()) btnGMAdditionalInfo->showImmediately();
  btnResetScale->showImmediately();
  // Takes away the city's buttons and the bottom plank, but leaves the top bar, which this call
  // doesn't touch.
  hideImmediately();
}

void zn_UIControl::hideGlobalMapInterface() {
  hideTooltips();  // a train's would stay on the screen when a key leads home
  for (auto& button : {btnCloseGlobalMap, btnGMAdditionalInfo, btnResetScale}) button->hideImmediately();
  showImmediately();
}

void zn_UIControl::hideImmediately() {
  btnOptions->hideImmediately();
  btnGlobalMap->hideImmediately();
  bottomplank->setActive(false);
}

void zn_UIControl::showImmediately() {
  btnGlobalMap->showImmediately();
  btnOptions->showImmediately();
  bottomplank->setActive(true);
}

// Slides the two city buttons and the top bar; the bottom plank stays, unlike in hideImmediately.
void zn_UIControl::hideTween() {
  btnOptions->hide();
  btnGlobalMap->hide();
  topplank->hide();
}

void zn_UIControl::showTween() {
  btnOptions->show();
  btnGlobalMap->show();
  topplank->show();
}

void zn_UIControl::hideTest() {
  questPlank->hideImmediately();
  topplank->hideImmediately();
  TESTHIDDEN = true;
}

void zn_UIControl::showTest() {
  questPlank->showImmediately();
  topplank->showImmediately();
  TESTHIDDEN = false;
}

// --- the top bar's actions ------------------------------------------------------------------------------

void zn_UIControl::resetGMScale() {
  // Checked here as well as in the top bar, so a direct call is blocked too.
  if (!TUTORIAL_BLOCK) gm_Main::self->resetScale();
}

void zn_UIControl::showMansionDetailsPlank() {
  if (!TUTORIAL_BLOCK) zn_ScreensControl::self->showMansion(1);
}

void zn_UIControl::showHideAdditionalInfo() {
  // Logs the state before the flip, and does so even when a tutorial then stops it.
  log(std::string("ShowHide ") + (GM_ADDITIONAL_SHOW ? "True" : "False"));
  if (TUTORIAL_BLOCK) return;
  GM_ADDITIONAL_SHOW = !GM_ADDITIONAL_SHOW;
  // The icon stays visible but faint while the information is off.
  btnGMAdditionalInfo->sprite->tint.a = GM_ADDITIONAL_SHOW ? 1 : 0.31f;
  SoundManager::playClick_1();
}

// --- bubbles --------------------------------------------------------------------------------------------

void zn_UIControl::addTrainstationGunBubble(vec3 pos, Object* basego, const Ptr<descr_Cannon>& can) {
  auto bubble = world().spawn("trainstation_gun_bubble", panel_gui->object)->get<gui_TrainStationGunIcon>();
  bubble->initialize(can);
  // The bubble gets its contents first; add then places it and switches it off until its turn.
  train_turret_icons_queue.add(*bubble, pos, basego);
}

void zn_UIControl::addTrainstationDetailBubble(vec3 pos, Object* basego, const Ptr<descr_Item>& item) {
  auto bubble =
      world().spawn("trainstation_details_bubble", panel_gui->object)->get<gui_TrainStationDetailsBubble>();
  bubble->initialize(item);
  train_details_bubble_queue.add(*bubble, pos, basego);
}

void zn_UIControl::addTrainstationEtheriumBubble(vec3 pos, Object* basego, int ether, bool isEtherium) {
  auto bubble = world()
                    .spawn("trainstation_etherium_numbers", panel_gui->object)
                    ->get<gui_TrainStationEtheriumNumbers>();
  bubble->initialize(ether, isEtherium);
  train_etherium_bubble_queue.add(*bubble, pos, basego);
}

void zn_UIControl::BubbleQueue::add(gui_TrainStationBubble& bubble, vec3 pos, Object* basego) {
  // The start is set on queueing, while the caller's position and object are at hand, not when the
  // bubble rises.
  bubble.setStartPosition(pos, basego);
  bubble.deactivate();
  waiting.push_back(&bubble);
}

void zn_UIControl::BubbleQueue::update() {
  // With an interval of 0.8 and frames of 0.25 seconds, the counter falls to 0.55, 0.3, 0.05 and
  // -0.2; the fifth update releases the next bubble. After a pause the first one rises without
  // waiting.
  if (counter > 0) {
    counter -= world().dt;
  } else if (!waiting.empty()) {
    auto next = waiting.front();
    waiting.pop_front();
    // A bubble that was destroyed while waiting is dropped without starting the interval, so the
    // next update can release the one behind it.
    if (!next) return;
    counter = interval;
    next->runAnimation();
  }
}
