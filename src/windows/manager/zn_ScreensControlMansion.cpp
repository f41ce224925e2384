// The Keeper's House.
#include "meta/buildings/mansion/gui_windMansion.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

void zn_ScreensControl::showMansion(int starttab) {
  auto window = open<gui_windMansion>("mansion");
  window->loadInfo();
  // The tab is picked after `loadInfo` and before the window is on screen.
  window->setTab(starttab);
  put(window);
}
