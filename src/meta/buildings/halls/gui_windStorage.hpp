/*
 * A window with one CapacityBar for each store, whose figures are read when it is shown or when
 * loadInfo is called.
 */
#pragma once
// Shows how full the four stores are.
#include "windows/gui_windInterfaceWindow.hpp"

class CapacityBar;

class gui_windStorage : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windStorage, gui_windInterfaceWindow)
  FIELD(Ref<CapacityBar>, goldBar);
  FIELD(Ref<CapacityBar>, coalBar);
  FIELD(Ref<CapacityBar>, etheriumBar);
  FIELD(Ref<CapacityBar>, blacEtheriumBar);

  void show() override;
  void loadInfo();
  void onUpgradeClick();
  ACTION(onUpgradeClick)
};
