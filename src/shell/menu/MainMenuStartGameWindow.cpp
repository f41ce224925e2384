/*
 * Shows the save slots, one plank each, and loads or deletes the game in one. start fills the
 * planks from Saves; showProfiles and hideProfiles run the fade, and onTweenEnd completes it by
 * unlocking the planks or switching the window off. Clicks on a plank go to the window, which asks
 * the controller whether interactions are allowed. A deletion passes through the yes/no window,
 * whose answer comes back to the plank's YesNoResult before the slot is cleared.
 */
#include "shell/menu/MainMenuStartGameWindow.hpp"

#include "gamedata/saves/Saves.hpp"
#include "shell/menu/MainMenuController.hpp"
#include "shell/menu/mm_YesNowWindow.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(MainMenuProfilePlank)
REGISTER(MainMenuStartGameWindow)

// --- a slot -------------------------------------------------------------------------------------------

static uint32_t language() {
  // Until LocalizationControl exists, this number is kept with the caption; once the language
  // number differs from it, frame sets the caption again.
  return LocalizationControl::self ? LocalizationControl::self->curlang_int : 100000;
}

void MainMenuProfilePlank::caption(const char* textid, color tint) {
  top_text->setColor(tint);
  top_text->initialize(textid);
  curlang_int_ = language();
}

void MainMenuProfilePlank::loadSavesInfo(const Ptr<SavesProfile>& profile) {
  // The limit itself is included: version 3 is outdated, 4 is not. An empty slot is not outdated,
  // so it gets the caption for empty ones.
  outdated = profile && profile->saveVersion <= lastOutdatedVersion;
  if (profile) level_text->setText(std::to_string(profile->player->level));
  deleteSaveObject->setActive(bool(profile));
  Icon->setActive(bool(profile));
  if (outdated)
    caption("stMMOutdated", {1, 0, 0});
  else
    caption(profile ? "stMMLoadSave" : "stMMEmptySave", {});
}

void MainMenuProfilePlank::frame() {
  // The id is copied first, because initialize may rewrite the text's own curtextid while still
  // reading from it. The tint is passed on, so a red warning stays red in the new language.
  if (curlang_int_ != language()) caption(std::string(top_text->curtextid).c_str(), top_text->label->tint);
}

void MainMenuProfilePlank::onProfileClick() {
  if (deactivated) return;
  SoundManager::playClickMM();
  gamewindow->callLoadSaveGame(*this);
}

void MainMenuProfilePlank::onDeleteSaveClick() {
  SoundManager::playClickMM();
  gamewindow->onDeletePlankClicked(*this);
}

void MainMenuProfilePlank::YesNoResult(int result) {
  if (result == 1) gamewindow->deletePlank(*this);
}

// --- the list -----------------------------------------------------------------------------------------

/// The start of the program makes a profile before the player has chosen a slot; as long as nobody has set
/// foot in its city, there is no game to go on with.
static bool isUntouched(const SavesProfile& profile) {
  // A profile of another version, or one without a first zone, counts as played and stays on its
  // plank.
  auto& first = profile.global_zones[0];
  return profile.saveVersion == SavesProfile::currentVersion && first && first->state == 0;
}

void MainMenuStartGameWindow::start() {
  for (auto& plank : profile_planks) {
    auto profile = Saves::getSavesFromSlot(plank->profile_number);
    plank->loadSavesInfo(profile && !isUntouched(*profile) ? profile : nullptr);
  }
}

void MainMenuStartGameWindow::play(bool show) {
  shown = show;
  tween->finished.add(this, &MainMenuStartGameWindow::onTweenEnd);
  shown ? tween->playForward() : tween->playReverse();
}

void MainMenuStartGameWindow::showProfiles() {
  object->setActive(true);
  play(true);
}

void MainMenuStartGameWindow::hideProfiles() {
  if (!mainmenu_controller->allow_interactions()) return;
  SoundManager::playClickMM();
  // Locked before the fade begins, so that a click on a fading plank loads nothing; onTweenEnd
  // unlocks them after the next fade in.
  for (auto& plank : profile_planks) plank->deactivated = true;
  play(false);
  mainmenu_controller->ShowMM();
}

void MainMenuStartGameWindow::onTweenEnd() {
  tween->finished.remove(this, &MainMenuStartGameWindow::onTweenEnd);
  if (shown) {
    for (auto& plank : profile_planks) plank->deactivated = false;
  } else {
    object->setActive(false);
    mainmenu_controller->mainmenuwindow->setActive(true);
  }
}

void MainMenuStartGameWindow::callLoadSaveGame(MainMenuProfilePlank& plank) {
  if (!mainmenu_controller->allow_interactions()) return;
  if (plank.outdated) {
    if (Saves::clearSaveSlot(plank.profile_number))
      log("Delete succeded");
    else
      logError("Can't delete profile");
  }
  mainmenu_controller->loadGame(plank.profile_number);
}

void MainMenuStartGameWindow::onDeletePlankClicked(MainMenuProfilePlank& plank) {
  if (!mainmenu_controller->allow_interactions()) return;
  auto window = mainmenu_controller->yesnowindow;
  window->loadMessage("mm_deleteprofile");
  window->handler = {&plank, plank};
  window->show();
}

void MainMenuStartGameWindow::deletePlank(MainMenuProfilePlank& plank) {
  // The plank turns empty only once the slot is cleared; after a failure it goes on showing its
  // game.
  if (!Saves::clearSaveSlot(plank.profile_number)) return;
  log("Delete succeded");
  plank.loadSavesInfo(nullptr);
}
