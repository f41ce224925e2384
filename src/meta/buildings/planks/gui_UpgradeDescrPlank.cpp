/*
 * Fills the planks made of text alone, one from the next upgrade's id and one from the player's
 * storage and a shop item.
 */
#include "meta/buildings/planks/gui_UpgradeDescrPlank.hpp"

#include "engine/core/text.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/PlayerInfo.hpp"

REGISTER(gui_UpgradeDescrPlank)
REGISTER(gui_UpgradePlankTrainStation)
REGISTER(gui_UpgradePlankStorageAdditional)

void gui_UpgradePlankTrainStation::loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade* next) {
  // Needs a real next upgrade, as its id completes the text key: id 3 gives
  // "upgr_trstation_level3".
  regionname->initialize("upgr_trstation_level" + toText(next->id));
}

void gui_UpgradePlankStorageAdditional::loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) {
  current_storage_amount->setText(toText(PlayerInfo::self->warehousecells()));
  auto item = GameEnter::self->getShopItemByName("storage_add");
  // The current amount is set by now; without the item, the offer's texts stay untouched.
  if (!item) return;
  additional_storage_amount->setText("+" + toText(item->value));
  buy_text->say("stBuySpace", {toText(item->value), toText(item->price())});
}
