// The Keeper's House.
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// PENDING mansion
void zn_ScreensControl::showMansion(int) {}
