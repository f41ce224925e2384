/*
 * Passes straight on to zone1 as soon as the scene starts.
 */
#include "shell/start/GameToMainMenu.hpp"

#include "shell/loading/LoadingPanel.hpp"

REGISTER(GameToMainMenu)

void GameToMainMenu::start() {
  log("Loaded middle scene");
  LoadingPanel::self->loadLevel("zone1", "GameToMainMenu");
}
