/*
 * Runs the options panel of the main menu. initialize fills the lists and reads the present state;
 * after that, size and full screen are held as old and new values, and pending tells whether they
 * differ. While they do, both apply and back lead to a question, whose answer reaches YesNoResult:
 * 1 stores the choice and loads the first scene again, anything else restores the old values and
 * closes the panel. The frame lock skips all this and is applied on the click.
 */
#include "shell/menu/MainMenuOptions.hpp"

#include "engine/platform/application.hpp"
#include "engine/platform/input.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/menu/MainMenuController.hpp"
#include "shell/menu/MainMenuSlider.hpp"
#include "shell/menu/mm_YesNowWindow.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(MainMenuOptions)

static bool sameSize(DisplayMode a, DisplayMode b) { return a.width == b.width && a.height == b.height; }

/// 16:10 or 16:9
static bool isWide(DisplayMode mode) {
  // The comparison is exact: 1280x800 gives 1.6 and 1920x1080 gives 1.7777778, but 1366x768 gives
  // about 1.7786 and is left out.
  float shape = float(mode.width) / float(mode.height);
  return shape == 1.6f || shape == 1.7777778f;
}

/// The window's size; in full screen the one that it will get back.
static DisplayMode windowSize() {
  DisplayMode size = Display::windowed();
  // A stored width of 0 or less counts as no stored size, and the size from Display stands. The
  // refresh rate comes from Display in both cases.
  if (auto stored = Saves::settings; Display::fullScreen() && stored && stored->resolution_width > 0)
    size = {stored->resolution_width, stored->resolution_height, size.refreshRate};
  return size;
}

// --- preparing ----------------------------------------------------------------------------------------

void MainMenuOptions::initialize(MainMenuController* menu) {
  mainmenu_controller = menu;
  loadResolutions();
  loadFullscreen();
  loadFPS();
  // The language rows are spawned from the template set here, so this precedes loadLanguages.
  // loadResolutions prepares its own list.
  prepare(*popup_languages);
  popup_languages->loadLanguages();
  music_slider->setPositionBySound(Utilities::musicVol);
  sound_slider->setPositionBySound(Utilities::soundVol);
  button_apply->setEnabled(false);
}

void MainMenuOptions::prepare(MainMenuOptionsPopup& list) {
  // The null is the city's panel. With this one given, a size chosen in the list comes back to
  // setNewResolution here.
  list.initialize(this, nullptr);
  list.setRows(prefab_variant, {-19, -40, 0}, 42);
}

void MainMenuOptions::loadResolutions() {
  auto& list = *popup_resolutions;
  prepare(list);
  oldresolution = newresolution = windowSize();
  resolution_changed = false;
  // Modes with another refresh rate are skipped, so a size offered at both 60 and 144 gives one
  // row instead of two.
  for (auto& mode : Display::modes())
    if (mode.refreshRate == oldresolution.refreshRate && isWide(mode))
      list.addRow()->loadResolution(mode, sameSize(mode, oldresolution));
  list.current->initialize(sizeText(oldresolution));
  list.fitBackground();
}

// Drops a size that was chosen but not applied, and brings the heading and the marks of the rows
// back in line with oldresolution.
void MainMenuOptions::resetActiveResolution() {
  newresolution = oldresolution;
  resolution_changed = false;
  popup_resolutions->current->initialize(sizeText(oldresolution));
  for (auto& row : popup_resolutions->variants)
    sameSize(row->curresolution, oldresolution) ? row->setVariantAsActive() : row->setVaiantAsInactive();
}

void MainMenuOptions::showFullscreen(bool on) {
  fullscreen_check->setActive(on);
  resolutions_go->setActive(!on);
}

void MainMenuOptions::loadFullscreen() {
  oldfullscreen = newfullscreen = Display::fullScreen();
  showFullscreen(oldfullscreen);
}

void MainMenuOptions::loadFPS() {
  // Without settings the lock counts as on.
  newfps = !Saves::settings || Saves::settings->fpslock;
  fps_check->setActive(newfps);
}

// --- showing ------------------------------------------------------------------------------------------

void MainMenuOptions::show() {
  // Comes before the reset, which copies this size to newresolution and marks the row that fits
  // it.
  oldresolution = windowSize();  // the player may have pulled at the window
  resetActiveResolution();
  object->setActive(true);
  tween_alpha->finished.add(this, &MainMenuOptions::onTweenAlpha);
  tween_alpha->playForward();
}

void MainMenuOptions::hide() {
  SoundManager::playClickMM();
  tween_alpha->playReverse();
  mainmenu_controller->ShowMM();
}

void MainMenuOptions::onTweenAlpha() {
  // Called at both ends of the tween. The alpha equals `from` after fading out, and the panel is
  // switched off then; after fading in it differs, and the panel stays.
  if (tween_alpha->object->alpha() == tween_alpha->from) object->setActive(false);
}

void MainMenuOptions::hideAllPopups() {
  popup_resolutions->hide();
  popup_languages->hide();
}

void MainMenuOptions::toggle(MainMenuOptionsPopup& list) {
  // Read before hideAllPopups, which clears it. Read later it would be false, and a click on an
  // open list would open it again instead of closing it.
  bool wasShown = list.shown;
  hideAllPopups();
  if (!wasShown) list.show();
}

// --- choosing -----------------------------------------------------------------------------------------

void MainMenuOptions::setNewResolution(DisplayMode chosen) {
  // Picking the old size again counts as no change: going from 1280x720 to 1920x1080 and back
  // leaves nothing pending, unless full screen differs.
  resolution_changed = !sameSize(chosen, oldresolution);
  newresolution = resolution_changed ? chosen : oldresolution;
  button_apply->setEnabled(pending());
}

void MainMenuOptions::onFullscreenClick() {
  newfullscreen = !newfullscreen;
  showFullscreen(newfullscreen);
  // Full screen hides the choice of size, so a size picked before is dropped. This must precede
  // the test of pending, which would otherwise still count it.
  if (newfullscreen) resetActiveResolution();
  button_apply->setEnabled(pending());
}

void MainMenuOptions::onFPSClick() {
  newfps = !newfps;
  fps_check->setActive(newfps);
  // Takes effect even when there are no settings to save it in.
  Application::frameLock = newfps;
  if (!Saves::settings) return;
  Saves::settings->fpslock = newfps;
  Saves::saveSettings();
}

void MainMenuOptions::jump(MainMenuSlider& slider, Object& bar) {
  // The pointer goes from the screen through the menu's camera to the world, and from there into
  // the bar's own coordinates, which the slider takes.
  vec3 pointer = mainmenu_controller->menu_camera->toWorld(Input::pointer());
  slider.setFromLocalCoordinates(bar.toLocal(pointer));
}

void MainMenuOptions::onMusicSliderClick() { jump(*music_slider, *music_bar_parent); }
void MainMenuOptions::onSoundSliderClick() { jump(*sound_slider, *sound_bar_parent); }

// --- the question -------------------------------------------------------------------------------------

void MainMenuOptions::ask() {
  auto window = mainmenu_controller->yesnowindow;
  window->loadMessage("wyn_prefs");
  window->handler = {this, *this};
  window->show();
}

void MainMenuOptions::onApplyClick() {
  if (pending()) ask();
}

void MainMenuOptions::onBackClick() {
  // The panel stays open behind the question; YesNoResult decides what becomes of it.
  if (pending()) return ask();
  hideAllPopups();
  hide();
}

void MainMenuOptions::store() {
  auto settings = Saves::settings;
  if (!settings) return;
  // With full screen chosen, this is the size of the window and not of the screen, and windowSize
  // reads it back as the one to return to.
  settings->resolution_width = newresolution.width;
  settings->resolution_height = newresolution.height;
  settings->fullscreen = newfullscreen;
  Saves::saveSettings();
}

void MainMenuOptions::YesNoResult(int result) {
  if (result == 1) {
    // Stored before the restart, since these settings count from the next start.
    store();
    mainmenu_controller->loadFirstScene();
    return;
  }
  // Also reached when the question came from apply, so refusing there closes the panel too.
  newfullscreen = oldfullscreen;
  resetActiveResolution();
  showFullscreen(oldfullscreen);
  button_apply->setEnabled(false);
  hideAllPopups();
  hide();
}
