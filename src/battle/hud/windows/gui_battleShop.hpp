#pragma once
// Gems, when something in battle costs more than the player has.
#include "battle/hud/windows/gui_battleScreen.hpp"

class gui_battleCashPlank;
class loc_DynamicText;

class gui_battleShop : public gui_battleScreen {
 public:
  CLASS(gui_battleShop, gui_battleScreen)
  FIELD(Ref<loc_DynamicText>, add_message);
  FIELD(Ref<gui_battleCashPlank>, cash_plank);
  STATE(bool, unPauseGameAfterClosing) = false;

  using gui_battleScreen::show;
  void show(bool unpause);

  void start() override;

 protected:
  void onHidden() override;
};
