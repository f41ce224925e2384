/*
 * Opens the window for a bought box and puts that box's shop picture on it, found by `box_type`.
 */
#include "meta/shop/gui_windShopBox.hpp"

#include "engine/draw/sprite.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"

REGISTER(gui_ShopBoxChest)
REGISTER(gui_windShopBox)

void gui_windShopBox::initialize() {
  if (std::exchange(initialized, true)) return;
  gui_windRewards::initialize();
  // An unknown name leaves the picture as it was.
  if (auto sold = GameEnter::self->getShopItemByName(box_type)) box_head->set(sold->icon);
}
