/*
 * Turns a prize's name and amount into goods for the player. The four resources are added directly
 * and then congratulated with a shop item's picture, while other known items go into a shop box
 * that is opened at once.
 */
#include "meta/shop/gifts/Prize.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

Ptr<descr_Item> Prize::item() const { return GameEnter::self->getItemByName(name); }

// ignore_max matters only for gold, etherium and fuel. A name that is neither a resource nor a
// known item gives nothing beyond the sound.
void Prize::grant(bool ignore_max) const {
  PlayerInfo& player = *PlayerInfo::self;
  auto congratulateAs = [this](const char* goods) {
    zn_ScreensControl::self->showCongratulationForBuy(GameEnter::self->getShopItemByName(goods), amount);
  };
  SoundManager::playTakeCoin();
  if (name == "Gold") {
    player.addMoney(amount, ignore_max);
    congratulateAs("gold1");
  } else if (name == "Etherium") {
    // Etherium is kept in the player's coal.
    player.addCoal(float(amount), ignore_max);
    congratulateAs("etherium1");
  } else if (name == "Fuel") {
    player.addEnergy(amount, ignore_max);
    congratulateAs("shop_fuel1");
  } else if (name == "Cash") {
    player.addFreeCash(amount);
    congratulateAs("cash1");
  } else if (item()) {
    SavesProfile& profile = *Saves::curSaves;
    zn_ScreensControl::self->openShopBox(profile.getShopBoxById(profile.addShopBox(name, amount)));
  }
}
