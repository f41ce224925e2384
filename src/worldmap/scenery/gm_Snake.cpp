/*
 * Shows one snake, picked at random, each time show_snake is set, and counts a click on it towards
 * an achievement.
 */
#include "worldmap/scenery/gm_Snake.hpp"

#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

REGISTER(gm_Snake)

void gm_Snake::initialize() {
  for (auto& snake : snakes) snake->onClick.addOnce(this, &gm_Snake::onSnakeClick);
  hideSnakes();
}

void gm_Snake::hideSnakes() {
  show_snake = false;
  for (auto& snake : snakes) snake->object->setActive(false);
}

void gm_Snake::onSnakeClick(MouseInteractive*) {
  Saves::curSaves->updateAchievement(Medal::MaudGreeted, 0);
  log("OnSnake click");
}

void gm_Snake::frame() {
  if (!show_snake || snakes.empty()) return;
  log("Showing snake");
  // This also clears show_snake, so one request makes one pick, and it must come before the new
  // snake is switched on.
  hideSnakes();
  Utilities::anyOf(snakes)->object->setActive(true);
}
