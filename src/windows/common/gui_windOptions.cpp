/*
 * Runs the city's options window. On its first `initialize` it sets the sliders from the current
 * volumes and trims the rows of buttons to what the platform and the games service offer; after
 * that it mostly passes clicks on to the controls concerned. Going to the menu, quitting and
 * signing out are first put to the player in the yes/no window, and of these just signing out is
 * answered here, in `YesNoResult`. The testers' commands come last.
 */
#include "windows/common/gui_windOptions.hpp"

#include "city/zn_Level.hpp"
#include "engine/draw/camera.hpp"
#include "engine/platform/http.hpp"
#include "engine/platform/input.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "services/games/AchievementsControl.hpp"
#include "services/games/SocialAPI.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/Utilities.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/menu/MainMenuOptionsPopup.hpp"
#include "shell/menu/MainMenuSlider.hpp"
#include "shell/text/gui_languageSelector.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windOptions)

/// The rest of its row closes up.
static void leaveOut(Object& button, std::initializer_list<Object*> rest) {
  constexpr float pitch = 480;
  button.setActive(false);
  // Centres the remaining buttons around 0: a single one lands at 0, two at -240 and 240. In the
  // loop `exchange` hands out the current x and moves it on by one pitch.
  float x = -pitch / 2 * float(rest.size() - 1);
  for (auto* each : rest) each->setLocalPos({std::exchange(x, x + pitch), each->localPos().y});
}

void gui_windOptions::initialize() {
  // A repeated call stops here, before the base and the language list are set up a second time.
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  slider_music->setPositionBySound(Utilities::musicVol);
  slider_sound->setPositionBySound(Utilities::soundVol);
  popup_languages->initialize(nullptr, this);
  popup_languages->setRows(prefab_variant, {0, 120, 0}, 60);
  popup_languages->loadLanguages();
  debug_window->setActive(Utilities::isDebug);
  // The menu's slots are the desktop's; by the rules of touch there is one game, which none of them holds.
  if (Utilities::isMobile()) leaveOut(*button_mainmenu, {button_quit});
  // False as well when there is no SocialAPI at all. Then the sign-in button goes, and medals and
  // terms share its row at -240 and 240.
  bool hasAccounts = SocialAPI::self && SocialAPI::self->service->hasAccounts();
  if (!hasAccounts) leaveOut(*button_signin, {button_medals, button_terms});
}

void gui_windOptions::hideAllPopups() { popup_languages->hide(); }

void gui_windOptions::onLanguagesClick() {
  // Read before the list is hidden, so that a click while it is open closes it instead of opening
  // it again.
  bool wasShown = popup_languages->shown;
  hideAllPopups();
  if (!wasShown) popup_languages->show();
}

void gui_windOptions::jump(MainMenuSlider& slider, Object& bar) {
  hideAllPopups();
  // The pointer goes from the screen to the world through the camera of this window's layer, and
  // from there into the bar's own coordinates, which the slider expects. Without a camera the
  // slider stays where it is.
  if (auto camera = Camera::of(object->layer))
    slider.setFromLocalCoordinates(bar.toLocal(camera->toWorld(Input::pointer())));
}

void gui_windOptions::onMusicSliderClick() { jump(*slider_music, *music_bar_parent); }
void gui_windOptions::onSoundSliderClick() { jump(*slider_sound, *sound_bar_parent); }

void gui_windOptions::onLanguageSelectorClick() { language_selector->callSelector(); }

// --- the games service ----------------------------------------------------------------------------------

void gui_windOptions::onAchievementsClick() {
  if (SocialAPI::self) SocialAPI::self->ShowAchievementUI();
}

void gui_windOptions::onSignInOutClick() {
  if (!SocialAPI::self) return;
  if (SocialAPI::self->isUserAuthorized()) {
    zn_ScreensControl::self->showYesNoBuyExit(gui_windYesNoBuyExit::SignOut, nullptr, {this, *this});
    return;
  }
  // A sign-in that the player asks for lifts the stop on automatic ones. That is saved before the
  // attempt, so it holds whatever comes of it.
  Saves::curSaves->PreventAutoSignIng = false;
  Saves::save();
  SocialAPI::self->ForceSignIn();
}

void gui_windOptions::YesNoResult(int result) {
  // The question window sends 1 for a yes to signing out and stays silent on a no.
  if (result != 0) SocialAPI::self->SignOut();
}

// --- the ways out ---------------------------------------------------------------------------------------

void gui_windOptions::onEULAClick() {
  hideAllPopups();
  zn_ScreensControl::self->showEULA();
}

void gui_windOptions::onMainMenuClick() {
  hideAllPopups();
  // No handler is needed, because the question window itself saves the game and loads the menu on
  // a yes.
  zn_ScreensControl::self->showYesNoBuyExit(gui_windYesNoBuyExit::MainMenu, nullptr, nullptr);
}

void gui_windOptions::onQuitClick() {
  hideAllPopups();
  zn_ScreensControl::self->showYesNoBuyExit(gui_windYesNoBuyExit::Quit, nullptr, nullptr);
}

// --- for testers ----------------------------------------------------------------------------------------

void gui_windOptions::onDebug() { zn_ScreensControl::self->showDebugWindow(); }
void gui_windOptions::showStatistics() { zn_ScreensControl::self->showStatisticsWindow(); }

void gui_windOptions::onHideClick() {
  auto& interface = *zn_UIControl::self;
  interface.TESTHIDDEN ? interface.showTest() : interface.hideTest();
}

void gui_windOptions::clearSaves() {
  // The order counts: the emptied saves are written first, and the player's info is loaded from
  // them only afterwards, so that nothing of the old game is read back.
  Saves::curSaves->clear();
  Saves::save();
  QuestControl::self->setAllQuestsToInactive();
  Saves::curSaves->loadPlayerInfo();
  GameEnter::self->deInitialize();  // or the next city would keep the old guns, tower and quests
  if (AchievementsControl::self) AchievementsControl::self->forgetGame();
  if (!LoadingPanel::self) return;
  zn_Level::self->setEnabled(false);  // it stands on records that are gone
  LoadingPanel::self->loadLevel("firstScene");
}

void gui_windOptions::onVKClick() {
  Http::get(this, serviceSetting("social_signin_url"),
            [](const Http::Reply& reply) { log("wwww: " + reply.body); });
}
