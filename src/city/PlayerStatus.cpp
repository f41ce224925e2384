/*
 * Copies the player's figures into the labels on every frame, so nobody has to report a change.
 */
#include "city/PlayerStatus.hpp"

#include "gamedata/player/PlayerInfo.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(PlayerStatus)

void PlayerStatus::frame() {
  auto& player = *PlayerInfo::self;
  level->setVars({std::to_string(player.level)});
  level->initialize("levelGenParam");
  gold->setText(std::to_string(player.money));
  // The cast cuts off fractions: a store of 9.9 would show as 9.
  etherium->setText(std::to_string(int(player.resources[0])));
  gems->setText(std::to_string(player.cashTotal()));
  fuel->setText(std::to_string(int(player.energy)) + " / " + std::to_string(int(player.energyMax())));
}
