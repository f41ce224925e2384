#include "windows/common/gui_windOptions.hpp"

#include "engine/draw/camera.hpp"
#include "engine/platform/input.hpp"
#include "shell/Utilities.hpp"
#include "shell/menu/MainMenuOptionsPopup.hpp"
#include "shell/menu/MainMenuSlider.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windOptions)

void gui_windOptions::initialize() {
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  slider_music->setPositionBySound(Utilities::musicVol);
  slider_sound->setPositionBySound(Utilities::soundVol);
  popup_languages->initialize(nullptr, this);
  popup_languages->setRows(prefab_variant, {0, 120, 0}, 60);
  popup_languages->loadLanguages();
  debug_group->setActive(Utilities::isDebug);
}

void gui_windOptions::onDebug() { zn_ScreensControl::self->showDebugWindow(); }
void gui_windOptions::showStatistics() { zn_ScreensControl::self->showStatisticsWindow(); }

void gui_windOptions::hideAllPopups() { popup_languages->hide(); }

void gui_windOptions::onLanguagesClick() {
  bool wasShown = popup_languages->shown;
  hideAllPopups();
  if (!wasShown) popup_languages->show();
}

void gui_windOptions::jump(MainMenuSlider& slider, Object& bar) {
  hideAllPopups();
  if (auto camera = Camera::of(object->layer))
    slider.setFromLocalCoordinates(bar.toLocal(camera->toWorld(Input::pointer())));
}

void gui_windOptions::onMusicSliderClick() { jump(*slider_music, *music_bar_parent); }
void gui_windOptions::onSoundSliderClick() { jump(*slider_sound, *sound_bar_parent); }

void gui_windOptions::onMainMenuClick() {
  hideAllPopups();
  zn_ScreensControl::self->showYesNoBuyExit(gui_windYesNoBuyExit::MainMenu, nullptr, nullptr);
}

void gui_windOptions::onQuit() {
  hideAllPopups();
  zn_ScreensControl::self->showYesNoBuyExit(gui_windYesNoBuyExit::Quit, nullptr, nullptr);
}
