#include "shell/start/VeryFirstScene.hpp"

#include "engine/platform/display.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/KestServer.hpp"
#include "shell/Utilities.hpp"

REGISTER(VeryFirstScene)

static void applySettings(const sav_Settings& settings) {
  // Without a size nothing was ever chosen, and the window stays as it opened.
  if (settings.resolution_width > 0 && settings.resolution_height > 0)
    Display::set(settings.resolution_width, settings.resolution_height, settings.fullscreen);
  Display::setVsync(!settings.fpslock);  // locked, the game keeps its own pace
}

void VeryFirstScene::created() {
  loading = false;
  self = this;
  if (auto server = world().first<KestServer>()) server->Init();
  Utilities::initialize();
  GameEnter::initialize(true);
  if (Saves::loadSettings() == Saves::NoSettings)
    log("Failed to load settings");
  else
    applySettings(*Saves::settings);
}

void VeryFirstScene::frame() {
  if (std::exchange(loading, true)) return;
  world().loadScene("firstScene");
}
