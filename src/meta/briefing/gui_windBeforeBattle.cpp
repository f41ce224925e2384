/*
 * Holds what the windows before a battle have in common: the keys, the ways out and the handing
 * over of the mission. The mission is the activeLevel of zn_ScreensControl; starting or skipping a
 * battle copies it to LevelManager, while closing clears it. The click handlers ask mayAct first,
 * since switchTo, goToBattle and skipBattle do not.
 */
#include "meta/briefing/gui_windBeforeBattle.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(gui_windBeforeBattle)

LevelDecriptor& gui_windBeforeBattle::mission() { return *zn_ScreensControl::self->activeLevel; }

void gui_windBeforeBattle::initialize() {
  gui_windInterfaceWindow::initialize();
  winnow_button->setActive(Utilities::isDebug || Utilities::isDebugForPublisher);
}

void gui_windBeforeBattle::onEmptySpaceClick() { hideCityTooltips(); }

void gui_windBeforeBattle::handleHotKey(const HotKey& key) {
  if (!takesKeys()) return;
  // Keys go through the virtual handlers, so each window's own checks hold for them too.
  if (key.action == "return") onClickBack();
  if (key.action == "space") onClickPlay();
}

// --- the ways out -------------------------------------------------------------------------------------

void gui_windBeforeBattle::onClickClose() {
  if (!mayAct() || TUTORIAL_CLOSE) return;
  // From here on mission() has nothing to refer to, so nothing that needs it may follow.
  zn_ScreensControl::self->activeLevel = nullptr;
  gui_windInterfaceWindow::onClickClose();
}

void gui_windBeforeBattle::switchTo(zn_ScreensControl::Switch next) {
  // The next window is hooked to the end of the fade before hide is called, so that the signal
  // cannot be missed.
  windowAlphaTween->finished.add(zn_ScreensControl::self.get(), next);
  SoundManager::playClick_1();
  hide();
}

/// Only the story and the Long Watch are worth throwing Hortense for.
void gui_windBeforeBattle::goToBattle() {
  auto screens = zn_ScreensControl::self;
  LevelManager::activeLevel = screens->activeLevel;
  SoundManager::playClickBattle();
  bool isThrown = mission().type == LevelDecriptor::Story || mission().type == LevelDecriptor::Endless;
  isThrown ? screens->showTowerThrowAnimation() : screens->loadMission(true);
  hide();
}

void gui_windBeforeBattle::skipBattle() {
  LevelManager::activeLevel = zn_ScreensControl::self->activeLevel;
  hide();
  // The mission can still be read after hide, because the window manager keeps it.
  PlayerInfo::self->removeEnergy(mission().energyCost);
}

void gui_windBeforeBattle::onClickPlayInstant() {
  if (!mayAct()) return;
  if (AnalyticsControl::self) AnalyticsControl::self->ReportSocnetGenericEvent("InstantBattle", 1);
  skipBattle();
  zn_ScreensControl::self->finishMissionFast();
}
