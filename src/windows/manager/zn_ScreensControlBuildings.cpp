// The windows of buildings, errands and new levels.
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// PENDING trains
Window zn_ScreensControl::showBuildWindow(zn_Building*, bool) { return nullptr; }
Window zn_ScreensControl::showUpgradeBuilding(zn_Building*, bool) { return nullptr; }
Window zn_ScreensControl::showCharacterSelect(TrainMission*, bool) { return nullptr; }
void zn_ScreensControl::showFuelFactory() {}
void zn_ScreensControl::showNewLevel(int) {}
