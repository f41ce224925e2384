/*
 * Closes the map on a click, unless the level blocks interactions or the tutorial has locked zone
 * 0.
 */
#include "worldmap/scenery/gm_UserBase.hpp"

#include "city/zn_Level.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gm_UserBase)

void gm_UserBase::onClickBase(MouseInteractive*) {
  if (zn_Level::self->blocked_interactions() || gm_Main::getZoneFromId(0)->TUTORIAL_BLOCKED) return;
  zn_ScreensControl::self->hideGlobalMap();
}
