#pragma once
// The halls that have nothing to offer: errands are taken on the map, ages in the upgrade window.
#include "engine/draw/sprite.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class gui_windTrainStation : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windTrainStation, gui_windInterfaceWindow)
  STATIC(Ref<gui_windTrainStation>, self);
  FIELD(Ref<Sprite>, progress_bar);

  void initialize() override;
};

/// No scene uses it today.
class gui_windIndustrialCenter : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windIndustrialCenter, gui_windInterfaceWindow)
};
