/*
 * Sets up the train station's window a single time; later calls of initialize return at once.
 */
#include "meta/buildings/halls/gui_windTrainStation.hpp"

REGISTER(gui_windTrainStation)
REGISTER(gui_windIndustrialCenter)

void gui_windTrainStation::initialize() {
  if (std::exchange(initialized, true)) return;
  self = this;
  progress_bar->setWidth(0);
  gui_windInterfaceWindow::initialize();
}
