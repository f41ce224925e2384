/*
 * Asks SoundManager for the looping map music (Radio) and for a battle's ambient sound
 * (RadioGame). Both wait in frame until SoundManager is there and then ask once, while Radio goes
 * on setting the music's volume. GameMusic lets a new object replace the one before it.
 */
#include "shell/GameMusic.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "battle/views/Background.hpp"
#include "gamedata/Constants.hpp"
#include "shell/SoundManager.hpp"
#include "shell/Utilities.hpp"
#include "windows/zn_ScreensControl.hpp"

REGISTER(GameMusic)
REGISTER(Radio)
REGISTER(RadioGame)

static float volume() { return Utilities::musicVol * Constants::GLOBAL_MUSIC_VOLUME_MULTIPLIER; }

void GameMusic::created() {
  log("GameMusic Awake");
  // instance is set in start and not here, so it still means the earlier object; set sooner, the
  // new one would destroy itself.
  if (instance) world().destroy(instance->object);  // its battle never began
  world().keep(object);
}

void GameMusic::start() {
  log("GameMusic Start");
  instance = this;
}

void Radio::playMusic() {
  SoundManager::instance->audioSrcMusic->volume = volume();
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
  // During the throw the volume is left alone, as setting it here would undo the fade on each
  // frame.
  if (!windows || !windows->tower_throw_showed) SoundManager::instance->audioSrcMusic->volume = volume();
}

void RadioGame::moveWaveTo() {
  auto& background = Main_Battle::self->background;
  if (background && background->ambient_sound)
    SoundManager::playLoop(background->ambient_sound->name, volume(), true);
}

void RadioGame::frame() {
  if (initialized || !SoundManager::instance) return;
  initialized = true;
  moveWaveTo();
}
