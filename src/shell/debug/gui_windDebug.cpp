/*
 * Shows the measures of the device and lets testers add resources, unlock buildings and shorten
 * waits. Text takes a detour: setMainText puts lines into a static queue, and frame moves them to
 * the label once a window exists. The actions work directly on the player, the game data and the
 * current profile; of them, only fullFuel and gotoTime save the profile themselves.
 */
#include "shell/debug/gui_windDebug.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Action.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/DeviceMetrics.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"

REGISTER(gui_windDebug)

void gui_windDebug::initialize() {
  // exchange returns the old value, so the rest is done once; a repeated call would otherwise
  // queue the line about the dates again.
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  using Screen = DisplayMetricsAndroid;
  deviceinfo->setText("XDPI " + toText(Screen::XDPI()) + " xsize " + std::to_string(Screen::WidthPixels()) +
                      " ysize " + std::to_string(Screen::HeightPixels()) + " ydpi " + toText(Screen::YDPI()) +
                      " Density " + toText(Screen::Density()) + "(" + std::to_string(Screen::DensityDPI()) +
                      ")");
  self = this;
  double day = GameEnter::self->curdate_day, last = Saves::curSaves->last_daily_pickup;
  setMainText("diff between curdate and last piclup is " + toText(day - last) + " (cd=" + toText(day) +
              ", lp=" + toText(last) + ")");
}

void gui_windDebug::frame() {
  // The queue is emptied before its lines are written, so none appears twice.
  for (auto& line : std::exchange(queue, {})) setText(line);
}

// --- more of everything -------------------------------------------------------------------------------

void gui_windDebug::fullFuel() {
  PlayerInfo::self->addEnergy(100, false);
  Saves::save();
}
void gui_windDebug::addCoal() { PlayerInfo::self->addCoal(1000, false); }
void gui_windDebug::addCash() { PlayerInfo::self->addFreeCash(100); }
void gui_windDebug::addGold() { PlayerInfo::self->addMoney(5000, false); }

void gui_windDebug::addDetails() {
  auto item = GameEnter::self->getItemByName("Metall_8");
  for (int i = 0; i < 10; ++i) PlayerInfo::self->addInventoryItem(*item);
  zn_ScreensControl::self->callEventDelegateItemsTableUpdated();
}

void gui_windDebug::addAllUniqueDetails() {
  for (auto& item : GameEnter::self->items)
    if (item->type == 0) PlayerInfo::self->addBigDetail(*item);
}

void gui_windDebug::unlock_buildings() {
  for (auto& building : GameEnter::self->buildings) building->unlockBuildingImmediately();
}

void gui_windDebug::addActionsToActive() {
  // A name that getActionByName doesn't find is skipped, and the others are still added.
  for (auto* name :
       {"starterpack", "goldaction", "etheraction", "detailaction", "gemsaction", "gunspack", "ultrapack"})
    if (auto offer = GameEnter::self->getActionByName(name)) Saves::curSaves->addAction(*offer);
}

// --- less waiting -------------------------------------------------------------------------------------

void gui_windDebug::gotoTime(int minutes) {
  // The clock itself isn't touched. Stored times are moved into the past instead: a jump of 5
  // minutes turns a stamp of 1000 into 700, so at 1100 not 100 but 400 seconds have gone by. A new
  // kind of wait has to be added here, or the jump passes it by.
  SavesProfile& profile = *Saves::curSaves;
  double seconds = minutes * 60;
  auto back = [&](double& stamp) { stamp -= seconds; };
  auto backTrip = [&](double& stamp) {  // those at home stay there
    // tripFinished is a marker and not a time; moved back, it would no longer compare equal and
    // the trip would look unfinished.
    if (stamp != tripFinished) back(stamp);
  };

  back(profile.lastFuelHarvesting);
  if (profile.techwork) back(profile.techwork->time);
  for (auto& trip : profile.trainworks) backTrip(trip->time);
  for (auto& trip : profile.plant_trains) backTrip(trip->time);
  for (auto& factory : profile.factories) back(factory->t);
  if (profile.buildwork) back(profile.buildwork->time);
  for (auto& quarter : {profile.highGold, profile.railGold, profile.middleGold})
    if (quarter) back(quarter->t);
  for (auto& character : {profile.victor, profile.elizabeth, profile.vor})
    if (character) back(character->time);
  back(profile.last_gems_time);
  back(profile.last_starterpack_time);
  back(profile.last_ultrapack_time);
  // Only entries 0, 2 and 4 are moved; those between them keep their values.
  for (size_t endOfSale : {0, 2, 4}) back(profile.last_ged_action[endOfSale]);
  back(profile.last_wheel_pickup);
  for (auto& zone : profile.global_zones) {
    if (!zone) continue;
    back(zone->lrg);
    if (zone->trmission) back(zone->trmission->gt);
  }
  back(profile.lrg);
  // The statistics window subtracts this from the current time, so the total time shown there
  // grows by the jump as well.
  back(Saves::statistics->timeStartedGame);
  // Has to follow the loop over plant_trains, so that the stamps have already moved when the map
  // reloads its trains.
  if (auto map = gm_Main::self; map && map->trainpool) map->trainpool->reloadPlantTrains();
  Saves::save();
  setMainText("Jumped on " + toText(seconds) + " seconds ");
}
