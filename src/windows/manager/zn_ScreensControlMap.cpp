// Between city and map, and the windows that the map opens.
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// PENDING map
void zn_ScreensControl::showGlobalMap(bool) {}
void zn_ScreensControl::hideGlobalMap() {}
Window zn_ScreensControl::showZoneOpen(gm_ZoneButton*, bool) { return nullptr; }
void zn_ScreensControl::showFactoryWindow(gm_Factory*) {}
void zn_ScreensControl::showOpenTrainMission(TrainMission*) {}
