/*
 * Keeps the queue of gifts in the current save: new ones join at the back, and removeTopGift takes
 * the front one and hands over its cannon.
 */
#include "gamedata/player/GiftManager.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"

void GiftManager::addNewGift(int type, std::string name) {
  Saves::curSaves->gifts.push_back(make<sav_Gift>(type, std::move(name)));
}

bool GiftManager::hasGifts() { return !Saves::curSaves->gifts.empty(); }

void GiftManager::removeTopGift() {
  if (!hasGifts()) return;
  auto& gifts = Saves::curSaves->gifts;
  // This copy keeps the gift alive after its entry is erased.
  Ptr<sav_Gift> gift = gifts.front();
  gifts.erase(gifts.begin());
  // Gifts of other types just leave the queue.
  if (gift->tp != 0) return;
  auto cannon = GameEnter::self->getCannonDescriptionFromName(gift->nm);
  if (!cannon) return logError("there is no cannon '" + gift->nm + "' to give");
  ++PlayerInfo::self->free_warehouse_cells;  // it always has a place
  PlayerInfo::self->addCannon(cannon);
  upstairs::showGunArriving(cannon);
}
