/*
 * Turns the player's gold into tower health, in full or in part, and saves.
 */
#include "meta/armory/tower/repair.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/money/Price.hpp"

bool repairTower(int fullPrice) {
  // Asks for one gold piece, not the full price, so that a partial repair can pass.
  if (fullPrice <= 0 || !Price::gold(1).demand("ms_nogold_for_repair")) return false;
  // With a price of 500 and 200 gold, 200 is paid and divided by the price of health; with 500 or
  // more, fullRepair is passed instead.
  int paid = std::min(PlayerInfo::self->money, fullPrice);
  // The health comes first: whoever hears of the payment may save.
  GameEnter::self->tower->restoreHealth(paid == fullPrice ? pi_TowerGlobal::fullRepair
                                                          : paid / Constants::TOWER_LIFE_REPAIR_PRICE);
  Price::gold(paid).pay();
  GeneralStatistics::self->goldforrepair += paid;
  SoundManager::playClickRepair();
  Saves::save();
  return true;
}
