/*
 * Shows the consent window if the save holds no consent yet, then asks for the next level once,
 * when both the consent and the loading panel are there.
 */
#include "shell/start/FirstScene.hpp"

#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/start/gui_GDRPAgreeWindow.hpp"

REGISTER(FirstScene)

void FirstScene::start() {
  called = false;
  if (Saves::curSaves->GDRP_SHOWN) return;
  if (auto window = world().first<gui_GDRPAgreeWindow>()) window->show();
}

void FirstScene::frame() {
  // Polled each frame, since the window's OK click only sets the flag in the save.
  if (called || !Saves::curSaves->GDRP_SHOWN || !LoadingPanel::self) return;
  LoadingPanel::self->loadLevel(Utilities::isPC() ? "mainmenu_pc" : "zone1");
  called = true;
}
