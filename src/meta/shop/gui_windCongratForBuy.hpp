/*
 * Declares the congratulation window, whose `loadInfo` chooses among pairs of a glow colour and a
 * picture.
 */
#pragma once
// Shows what a purchase or a gift has brought.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class descr_shopItem;

class gui_windCongratForBuy : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windCongratForBuy, gui_windInterfaceWindow)
  FIELD(Ref<Sprite>, icon);
  // Takes the place of `icon` when storage was bought.
  FIELD(Ref<Object>, storage_icon);
  FIELD(Ref<Label>, amount);
  FIELD(Ref<Visual>, glow);
  // Each colour belongs to the picture of the same kind below.
  FIELD(color, color_etherium);
  FIELD(color, color_gold);
  FIELD(color, color_cash);
  FIELD(color, color_fuel);
  FIELD(std::string, sprite_etherium) = "raweth_small";
  FIELD(std::string, sprite_gold) = "res_gld_1";
  FIELD(std::string, sprite_cash) = "Tier1";
  FIELD(std::string, sprite_fuel) = "FTier2";

  // `gained` is passed separately, because a fill-up's item value is not the amount.
  void loadInfo(const descr_shopItem&, int gained);
};
