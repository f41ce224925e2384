#pragma once
// Asks for a good word on the game's page in the store: now, in a week, or never.
#include "windows/gui_windInterfaceWindow.hpp"

class gui_windRateUs : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windRateUs, gui_windInterfaceWindow)
  void onRateUsClick();
  void onNeverClick();
  ACTION(onRateUsClick)
  ACTION(onNeverClick)

  void onClickClose() override;
};
