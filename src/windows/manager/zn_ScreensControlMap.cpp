// Between city and map, and the windows that the map opens.
#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/buildings/map/gui_windGMFactory.hpp"
#include "meta/buildings/map/gui_windOpenTrainSpot.hpp"
#include "meta/buildings/map/gui_windOpenZone.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

using Window = zn_ScreensControl::Window;

// Only the height changes: x is set to 0 and z keeps its present value.
static void moveTownTo(Object& town, float y) { town.setLocalPos({0, y, town.localPos().z}); }

// A button blocked by the tutorial stops this call too when it comes from code. `byPlayer` decides
// nothing but the click sound.
void zn_ScreensControl::showGlobalMap(bool byPlayer) {
  auto& ui = *level->uicontrol;
  if (ui.btnGlobalMap->TUTORIAL_BLOCKED) return;
  level->letGo(true);
  // The city is moved out of view and not switched off here; `hideGlobalMap` brings it back by
  // setting the height to 0.
  moveTownTo(*level->backMap, zn_Level::offStage);
  level->gamecontrol->gamestate = zn_GameControl::GlobalMap;
  ui.showGlobalMapInterface();
  tellTutorial({"btn_globalmap"});
  if (byPlayer) SoundManager::playClickMap();
  gm_Main::self->show();
}

// The way back from `showGlobalMap`, held up by the tutorial's block on the closing button in the
// same manner. The city is active and in its place again before the camera is sent to it.
void zn_ScreensControl::hideGlobalMap() {
  auto& ui = *level->uicontrol;
  auto& profile = *Saves::curSaves;
  if (ui.btnCloseGlobalMap->TUTORIAL_BLOCKED) return;
  level->backMap->setActive(true);
  level->gamecontrol->gamestate = zn_GameControl::City;
  moveTownTo(*level->backMap, 0);
  SoundManager::playClickMap();
  gm_Main::self->hide();
  tellTutorial({"btn_globalmapback"});
  // The camera returns to the target kept in the profile, gliding there or jumping at once as the
  // profile's flag says.
  if (profile.cm_smoothmoving)
    level->goToPosition(profile.cm_targetpos);
  else
    level->jumpToPosition(profile.cm_targetpos);
  ui.hideGlobalMapInterface();
}

Window zn_ScreensControl::showZoneOpen(gm_ZoneButton* zone, bool immediately) {
  auto window = open<gui_windOpenZone>("openzoneWindow");
  window->loadLevelInfo(zone);
  // The tutorial hears of the click before the window is put on screen.
  tellTutorial({.type = "click_zone", .zone = zone->zoneNumber});
  return put(window, immediately);
}

void zn_ScreensControl::showFactoryWindow(gm_Factory* factory) {
  auto window = open<gui_windGMFactory>("factorywindow");
  window->loadFactory(factory);
  put(window);
}

void zn_ScreensControl::showOpenTrainMission(gm_TrainMission* town) {
  auto window = open<gui_windOpenTrainSpot>("opentrainmissionspot");
  window->loadTrain(town);
  put(window);
}
