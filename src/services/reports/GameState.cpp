/*
 * Polls the social manager every frame and swaps the loading label for the invitation, post and
 * player's name.
 */
#include "services/reports/GameState.hpp"

REGISTER(GameState)

void GameState::frame() {
  bool loaded = SM() && SM()->IsLoaded;
  loading->object->setActive(!loaded);
  invite->setActive(loaded);
  post->setActive(loaded);
  auto player = loaded ? SM()->player(SM()->UserId) : nullptr;
  username->setText(player ? player->FormatName() : "");
}
