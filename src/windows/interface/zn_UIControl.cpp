#include "windows/interface/zn_UIControl.hpp"

#include "city/zn_Level.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(zn_UIControl)

void zn_UIControl::initialize(zn_Level* lvl) {
  level = lvl;
  topplank->initialize(lvl, this);
  // PENDING hud: the offers and the quest plank
  for (auto& button : {btnOptions, btnGlobalMap, btnCloseGlobalMap, btnGMAdditionalInfo})
    button->initialize(lvl);
  btnCloseGlobalMap->hideImmediately();
  update_actions = true;
}

void zn_UIControl::initializeQuests() {}  // PENDING hud

void zn_UIControl::updateUI() {}  // PENDING hud

// --- what is shown --------------------------------------------------------------------------------------

void zn_UIControl::showGlobalMapInterface() {
  btnCloseGlobalMap->showImmediately();
  if (QuestControl::self->isQuestFinished("z2q2")) btnGMAdditionalInfo->showImmediately();
  btnResetScale->showImmediately();
  hideImmediately();
}

void zn_UIControl::hideGlobalMapInterface() {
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
  // PENDING hud: quest plank
  topplank->hideImmediately();
  TESTHIDDEN = true;
}

void zn_UIControl::showTest() {
  // PENDING hud: quest plank
  topplank->showImmediately();
  TESTHIDDEN = false;
}

// --- the top bar's actions ------------------------------------------------------------------------------

void zn_UIControl::resetGMScale() {}  // PENDING hud

void zn_UIControl::showMansionDetailsPlank() {
  if (!TUTORIAL_BLOCK) zn_ScreensControl::self->showMansion(1);
}

void zn_UIControl::showHideAdditionalInfo() {
  log(std::string("ShowHide ") + (GM_ADDITIONAL_SHOW ? "True" : "False"));
  if (TUTORIAL_BLOCK) return;
  GM_ADDITIONAL_SHOW = !GM_ADDITIONAL_SHOW;
  btnGMAdditionalInfo->sprite->tint.a = GM_ADDITIONAL_SHOW ? 1 : 0.31f;
  SoundManager::playClick_1();
}

// --- bubbles --------------------------------------------------------------------------------------------

// PENDING hud
void zn_UIControl::addTrainstationGunBubble(vec3, Object*, const Ptr<descr_Cannon>&) {}
void zn_UIControl::addTrainstationDetailBubble(vec3, Object*, const Ptr<descr_Item>&) {}
void zn_UIControl::addTrainstationEtheriumBubble(vec3, Object*, int, bool) {}
