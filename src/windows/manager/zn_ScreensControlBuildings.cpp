// The windows of buildings, errands and new levels.
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/buildings/levelup/gui_windNewLevel.hpp"
#include "meta/buildings/upgrade/BuildingWorkWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/trains/TrainMission.hpp"
#include "worldmap/trains/select/gui_windCharacterSelect.hpp"

using Window = zn_ScreensControl::Window;

// Shared by building and upgrading. `loadInfoAndShow` takes over both the filling and the showing,
// `immediately` included, so there is no `put` here. The opening event is raised by hand
// afterwards, under the template's name, for example "buildwindow".
static Window showWork(const char* name, zn_Building* building, bool immediately) {
  auto window = zn_ScreensControl::self->open<BuildingWorkWindow>(name);
  window->loadInfoAndShow(building, immediately);
  zn_ScreensControl::self->callEventOnStartWindowOpening(name);
  return window;
}

Window zn_ScreensControl::showBuildWindow(zn_Building* building, bool immediately) {
  return showWork("buildwindow", building, immediately);
}

Window zn_ScreensControl::showUpgradeBuilding(zn_Building* building, bool immediately) {
  return showWork("upgradebuilding", building, immediately);
}

Window zn_ScreensControl::showCharacterSelect(TrainMission* offer, bool immediately) {
  auto window = open<gui_windCharacterSelect>("characterselect");
  // The window receives shared ownership made from the raw pointer, so the offer must already be
  // held by a shared pointer when this is called.
  window->loadMission(offer->shared_from_this());
  // Here `.zone` carries the id of the offer's save, not the number of a map zone.
  tellTutorial({.type = "btn_trainmiss", .zone = offer->save->id});
  return put(window, immediately);
}

void zn_ScreensControl::showFuelFactory() { showPlain("fuelfactory"); }

void zn_ScreensControl::showNewLevel(int reached) {
  auto window = open<gui_windNewLevel>("newlevel");
  window->loadLevelInfo(reached);
  put(window);
}
