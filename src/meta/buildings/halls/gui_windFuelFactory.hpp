#pragma once
// Turns coal into fuel, one order at a time. The profile's timed progress pays a finished order.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class CapacityBar;

/// One of the five orders.
class gui_FuelOption : public Component {
 public:
  CLASS(gui_FuelOption, Component)
  FIELD(Ref<Label>, amount);
  FIELD(Ref<Label>, time);
  FIELD(Ref<Label>, price);
  void load(size_t option);
};

class gui_windFuelFactory : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windFuelFactory, gui_windInterfaceWindow)
  STATIC(Ref<gui_windFuelFactory>, self);
  FIELD(std::vector<Ref<gui_FuelOption>>, cells);
  FIELD(Ref<Object>, inWorkScreenCover);  ///< lies over them while an order runs, and holds its bar
  FIELD(Ref<Sprite>, bar);
  FIELD(Ref<Label>, bar_txt);
  FIELD(Ref<Label>, leveltxt);
  FIELD(Ref<CapacityBar>, upgrade_bar);

  void initialize() override;
  void show() override;
  void startWork(int option);
  void finishWork();
  void onUpgradeClick();
  ACTION(startWork)
  ACTION(onUpgradeClick)

  void frame() override;

 private:
  void showWork();
  float bar_max = 0;
};
