/*
 * Opens the menu's windows and leads from the menu into another scene. loadGame and loadFirstScene
 * both go through leave, which locks the buttons and starts a fade. Once the screen is covered,
 * the continuation calls leaveFor, and that hands the scene's name to LoadingPanel. Without a fade
 * screen the continuation runs at once.
 */
#include "shell/menu/MainMenuController.hpp"

#include "engine/platform/application.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/games/AchievementsControl.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/loading/FadeInOutScreen.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/menu/MainMenuOptions.hpp"
#include "shell/menu/MainMenuStartGameWindow.hpp"
#include "shell/menu/gui_Authors.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/start/gui_GDRPAgreeWindow.hpp"

REGISTER(MainMenuController)

void MainMenuController::start() {
  // The next load reads the files of the slot that is chosen here, and the city all game data with it.
  Saves::deInitialize();
  if (GameEnter::self) GameEnter::self->deInitialize();
  if (AchievementsControl::self) AchievementsControl::self->forgetGame();
  options_window->initialize(this);
  if (auto sounds = SoundManager::instance) sounds->audioSrcMusic->volume = SoundManager::musicVolume();
  SoundManager::playLoop("boss", 1, false);
  authors_screen->initialize();
}

void MainMenuController::frame() {
  // Read again in each frame, so that a volume changed while the menu is open is heard without
  // anyone having to report it.
  if (auto sounds = SoundManager::instance) sounds->audioSrcMusic->volume = SoundManager::musicVolume();
}

// --- buttons ------------------------------------------------------------------------------------------

void MainMenuController::onStartGameClick() {
  if (loading_process_activated) return;
  profiles_window->showProfiles();
  HideMM();
  SoundManager::playClickMM();
}

void MainMenuController::onOptionsClick() {
  if (loading_process_activated) return;
  options_window->show();
  HideMM();
  SoundManager::playClickMM();
}

void MainMenuController::onAuthorsClick() {
  if (!loading_process_activated) authors_screen->show(0);
}

void MainMenuController::onExitClick() {
  if (!loading_process_activated) Application::quit();
}

void MainMenuController::onLinkClick(std::string setting) {
  if (loading_process_activated) return;
  SoundManager::playClickMM();
  Application::openLink(serviceSetting(setting));
}

// --- leaving ------------------------------------------------------------------------------------------

void MainMenuController::loadGame(int saveslot) {
  if (loading_process_activated) return;
  // The slot comes before the load, which reads the files of the slot that is set.
  Saves::saveSlot = saveslot;
  Saves::load();
  // A save of the last outdated version or an older one is emptied and written back here, so the
  // slot goes on as a new game instead of carrying old data into the city.
  if (Saves::curSaves->saveVersion <= MainMenuProfilePlank::lastOutdatedVersion) {  // it could not be deleted
    Saves::curSaves->clear();
    Saves::save();
  }
  gui_GDRPAgreeWindow::takeOverConsent();
  leave(&MainMenuController::loadZone1);
}

void MainMenuController::leave(Continuation load) {
  // loadFirstScene comes here without a check of its own, so the lock is tested here as well as in
  // loadGame.
  if (loading_process_activated) return;
  // Locked before the fade begins: the buttons can still be reached while the screen darkens, and
  // a second click must not start a second load.
  loading_process_activated = true;
  if (!FadeInOutScreen::showFadeInOutWithAction(0.6f, this, load)) (this->*load)();
}

void MainMenuController::leaveFor(const char* scene, Continuation load) {
  // The continuation has to be the same method that leave registered, as loadZone1 and
  // loadVeryFirstScene do by passing themselves. With a different one the handler would not be
  // removed from onFadeIn.
  FadeInOutScreen::covered(this, load);
  self = nullptr;
  if (LoadingPanel::self) LoadingPanel::self->loadLevel(scene);
}
