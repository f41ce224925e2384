/*
 * Goes straight on from the middle scene to "zone1" through LoadingPanel.
 */
#include "shell/GameToMainMenu.hpp"

#include "shell/LoadingPanel.hpp"

REGISTER(GameToMainMenu)

void GameToMainMenu::start() {
  log("Loaded middle scene");
  LoadingPanel::self->loadLevel("zone1", "GameToMainMenu");
}
