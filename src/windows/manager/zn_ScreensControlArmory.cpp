// The windows of the guns and of Hortense.
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// PENDING lab
Window zn_ScreensControl::showCarrierArmory() { return nullptr; }
Window zn_ScreensControl::showCarrierArmoryImmediately() { return nullptr; }
Window zn_ScreensControl::showCarrierArmoryImmediatelyTech(int) { return nullptr; }
Window zn_ScreensControl::showCarrierWindow(bool) { return nullptr; }
Window zn_ScreensControl::showDisassemblingTurret(bool, const Ptr<pi_CannonGlobal>&) { return nullptr; }
Window zn_ScreensControl::showGunShop(bool) { return nullptr; }
