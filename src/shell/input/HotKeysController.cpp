/*
 * Takes at most one shortcut key per frame and passes it on according to the scene. In the city
 * the top window comes first, then the world map if it is on screen, then the city itself; in a
 * battle the battle gets it. In other scenes the key is taken and dropped.
 */
#include "shell/input/HotKeysController.hpp"

#include "battle/rules/Main_Battle.hpp"
#include "city/zn_Level.hpp"
#include "engine/platform/input.hpp"
#include "shell/start/Kept.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(HotKeysController)

const std::vector<HotKey> HotKeysController::hotkeys = {{"return", KeyEscape}, {"globalmap", KeyTab},
                                                        {"space", KeySpace},   {"victor", 'q'},
                                                        {"elizabeth", 'w'},    {"vor", 'e'}};

void HotKeysController::created() { keepFirst(self, this); }

void HotKeysController::frame() {
  // The order of hotkeys decides: if Escape and q arrive in one frame, only "return" is handled.
  for (auto& key : hotkeys)
    if (Input::take(key.keycode)) return handleKeyStart(key);
}

void HotKeysController::handleKeyStart(const HotKey& key) {
  const std::string& scene = world().scene;
  if (scene == "zone1") handleZone1Keys(key);
  if (scene == "game" || scene == "game_with_fon") handleGameKeys(key);
}

void HotKeysController::handleZone1Keys(const HotKey& key) {
  auto city = zn_Level::self;
  // Checked before the windows, so during the tutorial or a block even an open window gets no
  // keys.
  if (!city || !city->started || zn_Level::TUTORIAL_MODE || city->blocked_interactions()) return;
  auto windows = zn_ScreensControl::self;
  if (windows && windows->tower_throw_showed) return;
  if (auto top = windows ? windows->getTopWindow() : nullptr) {
    log("topwindow " + top->object->name);
    top->handleHotKey(key);
  } else if (gm_Main::self && gm_Main::self->onScreen) {
    gm_Main::self->handleHotKey(key);
  } else {
    city->handleHotKey(key);
  }
}

void HotKeysController::handleGameKeys(const HotKey& key) {
  auto battle = Main_Battle::self;
  // Keys are dropped until the battle has set first_update.
  if (battle && battle->first_update && !battle->blocked_interactions()) battle->handleHotKeys(key);
}
