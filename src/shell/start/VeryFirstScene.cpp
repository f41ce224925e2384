#include "shell/start/VeryFirstScene.hpp"

#include "engine/platform/application.hpp"
#include "engine/platform/display.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/KestServer.hpp"
#include "shell/Utilities.hpp"

REGISTER(VeryFirstScene)

static void applySettings(const sav_Settings& settings) {
  // Without a size nothing was ever chosen, and the window stays as it opened.
  if (settings.resolution_width > 0 && settings.resolution_height > 0)
    Display::set(settings.resolution_width, settings.resolution_height, settings.fullscreen);
  Application::frameLock = settings.fpslock;
}

/// The size that the player gave the window by hand counts like one chosen in the options.
static void keepWindowSize(DisplayMode size) {
  if (!Saves::settings) return;
  Saves::settings->resolution_width = size.width;
  Saves::settings->resolution_height = size.height;
  Saves::settings->fullscreen = 0;
  Saves::saveSettings();
}

void VeryFirstScene::created() {
  loading = false;
  self = this;
  if (auto server = world().first<KestServer>()) server->Init();
  Utilities::initialize();
  GameEnter::initialize(true);
  Display::onResizedByHand = keepWindowSize;
  if (Saves::loadSettings() == Saves::NoSettings)
    log("Failed to load settings");
  else
    applySettings(*Saves::settings);
}

void VeryFirstScene::frame() {
  if (std::exchange(loading, true)) return;
  world().loadScene("firstScene");
}
