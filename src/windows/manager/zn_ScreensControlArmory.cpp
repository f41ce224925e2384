// The windows of the guns and of Hortense.
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "meta/armory/gunroom/gui_windDisassemblingTurret.hpp"
#include "meta/armory/gunroom/gui_windGunShop.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// The same window object serves each showing, so `initialize` runs again here instead of a new
// window being made from a template.
Window zn_ScreensControl::showCarrierArmory() {
  armory_carrier_window->initialize();
  return put(armory_carrier_window);
}

Window zn_ScreensControl::showCarrierArmoryImmediately() {
  armory_carrier_window->initialize();
  return put(armory_carrier_window, true);
}

// Does not go through `put` as its neighbours do: after `initialize`, a call on the window itself
// with the gun's id takes that place.
Window zn_ScreensControl::showCarrierArmoryImmediatelyTech(int cannonId) {
  armory_carrier_window->initialize();
  armory_carrier_window->showImmediatelyTechScreen(cannonId);
  return armory_carrier_window;
}

Window zn_ScreensControl::showCarrierWindow(bool immediately) { return showPlain("carrier", immediately); }

Window zn_ScreensControl::showDisassemblingTurret(bool immediately, const Ptr<pi_CannonGlobal>& cannon) {
  auto window = open<gui_windDisassemblingTurret>("disassemblingTurret");
  // `open` has already initialized the window, and the gun is loaded before `put` brings it on
  // screen.
  window->loadResult(cannon);
  return put(window, immediately);
}

Window zn_ScreensControl::showGunShop(bool immediately) {
  auto window = open<gui_windGunShop>("gunShop");
  window->loadShopItems();
  return put(window, immediately);
}
