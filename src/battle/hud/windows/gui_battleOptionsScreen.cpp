/*
 * Runs the pause window: the sliders and the auto-pause tick start from the current settings, and
 * the battle goes on only after the window has faded out. Giving up takes a detour through the
 * yes/no window, which reports the answer back to YesNoResult.
 */
#include "battle/hud/windows/gui_battleOptionsScreen.hpp"

#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleYesNo.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/menu/MainMenuSlider.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(gui_battleOptionsScreen)

static ScreensControl_battle& windows() { return *Main_Battle::self->screenscontrol; }

void gui_battleOptionsScreen::initialize() {
  slider_music->setPositionBySound(Utilities::musicVol);
  slider_sound->setPositionBySound(Utilities::soundVol);
  if (Saves::settings) autopause_checked->setActive(Saves::settings->pause_autobattle);
  for (auto& button : {button_resume, button_quit}) setBigButtonLook(*button, "s2");
}

void gui_battleOptionsScreen::onResumeClick() {
  // While the question lies on top, resuming means answering it with no; this window stays open
  // and the battle stays paused.
  if (windows().yesnoscreen->shown) return windows().yesnoscreen->onNoClick();
  SoundManager::playClick_1();
  hide();
}

void gui_battleOptionsScreen::onHidden() { GameControl_battle::self->resumeGame(); }

void gui_battleOptionsScreen::onQuitClick() {
  if (hiding) return;  // the battle would go on behind the question
  SoundManager::playClick_1();
  windows().showYesNoMessage("wyn_quitbattle", {this, *this});
}

void gui_battleOptionsScreen::YesNoResult(int result) {
  // A no, which arrives as 0, needs nothing: the pause window is still there behind the question.
  if (result == 1) windows().quit();
}

void gui_battleOptionsScreen::onMusicSliderClick() { slider_music->jumpToPointer(); }
void gui_battleOptionsScreen::onSoundSliderClick() { slider_sound->jumpToPointer(); }

void gui_battleOptionsScreen::onAutoPauseClick() {
  bool on = !autopause_checked->active();
  autopause_checked->setActive(on);
  // Without settings the tick still changes on screen, but nothing is stored.
  if (!Saves::settings) return;
  Saves::settings->pause_autobattle = on;
  Saves::saveSettings();
}
