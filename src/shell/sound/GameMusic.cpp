/*
 * Starts the looping music of the city and the battle through SoundManager. Radio and RadioGame
 * wait in frame until SoundManager::instance exists, then start their loop once, as initialized
 * records. GameMusic outlives its scene and is found through instance.
 */
#include "shell/sound/GameMusic.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/sound/SoundsLibrary.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(GameMusic)
REGISTER(Radio)
REGISTER(RadioGame)

void GameMusic::created() {
  log("GameMusic Awake");
  if (instance) world().destroy(instance->object);  // its battle never began
  world().keep(object);
}

void GameMusic::start() {
  log("GameMusic Start");
  // Not set in created, which must still find the older holder here.
  instance = this;
}

void Radio::playMusic() {
  SoundManager::instance->audioSrcMusic->volume = SoundManager::musicVolume();
  SoundManager::playLoop("map_music", 0.1f, true);
}

void Radio::frame() {
  if (!initialized) {
    if (!SoundManager::instance) return;
    initialized = true;
    return playMusic();
  }
  // While Hortense is thrown into a battle, the music fades.
  auto& windows = zn_ScreensControl::self;
  // Outside the throw the volume is set on every frame and so follows the settings; during it,
  // this would undo the fade of muteSmoothOnlyMusic.
  if (!windows || !windows->tower_throw_showed)
    SoundManager::instance->audioSrcMusic->volume = SoundManager::musicVolume();
}

void RadioGame::moveWaveTo() {
  auto* ambience = SoundManager::instance->audioLib->sounds.ambience();
  if (Main_Battle::self->background && ambience)
    SoundManager::playLoop(ambience->name, SoundManager::musicVolume(), true);
}

void RadioGame::frame() {
  if (initialized || !SoundManager::instance) return;
  initialized = true;
  moveWaveTo();
}
