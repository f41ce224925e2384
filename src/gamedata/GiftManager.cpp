/*
 * Keeps the current save's gifts as a queue: new ones join the end and removeTopGift takes the one
 * in front. Only type 0 has an effect here: a cannon, found by its name, goes to the player's
 * warehouse and is then shown in the city, if there is one.
 */
#include "gamedata/GiftManager.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/Saves.hpp"
#include "gamedata/descr_Cannon.hpp"
#include "meta/armory/gui_windArmoryCarrier.hpp"
#include "windows/zn_ScreensControl.hpp"
#include "windows/zn_UIControl.hpp"

void GiftManager::addNewGift(int type, std::string name) {
  Saves::curSaves->gifts.push_back(make<sav_Gift>(type, std::move(name)));
}

bool GiftManager::hasGifts() { return !Saves::curSaves->gifts.empty(); }

/// The city shows what arrived: a bubble over the train station, and the armory's new cannon.
static void showArrival(const Ptr<descr_Cannon>& cannon) {
  auto city = zn_Level::self;
  if (!city) return;
  if (auto station = city->gamecontrol ? city->gamecontrol->trainstation : nullptr;
      station && city->uicontrol) {
    vec3 from = station->icon_guns->pos();
    city->uicontrol->addTrainstationGunBubble(from.x, from.y, from.z, station->icon_guns, cannon);
  }
  if (city->screenscontrol && city->screenscontrol->armory_carrier_window)
    city->screenscontrol->armory_carrier_window->UpdateTurretsCover();
}

void GiftManager::removeTopGift() {
  if (!hasGifts()) return;
  auto& gifts = Saves::curSaves->gifts;
  // Holds the gift beyond the erase. It leaves the queue before its type and name are looked at,
  // so one of another type or with an unknown name is used up too.
  Ptr<sav_Gift> gift = gifts.front();
  gifts.erase(gifts.begin());
  if (gift->tp != 0) return;
  auto cannon = GameEnter::self->getCannonDescriptionFromName(gift->nm);
  if (!cannon) return logError("there is no cannon '" + gift->nm + "' to give");
  ++PlayerInfo::self->free_warehouse_cells;  // it always has a place
  PlayerInfo::self->addCannon(cannon);
  showArrival(cannon);
}
