/*
 * Fits the shared work window to a first construction: the building's name becomes the title, the
 * picture is one level ahead, and starting does nothing while both tutorial flags are set.
 */
#include "meta/buildings/upgrade/gui_windBuildWindow.hpp"

#include "city/buildings/zn_Building.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/documents/descr_Building.hpp"

REGISTER(gui_windBuildWindow)

void gui_windBuildWindow::fill(const descr_BuildingUpgrade*) {
  windowtitle->initialize(building->description->name);
}

int gui_windBuildWindow::levelPictured() const { return building->level + 1; }

void gui_windBuildWindow::startWork() {
  if (!(zn_Level::TUTORIAL_MODE && TUTORIAL_BUILD)) BuildingWorkWindow::startWork();
}
