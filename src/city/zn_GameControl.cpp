/*
 * Looks after the city's buildings, the pointer state shared with the map and the interface, and
 * the departures of trains. initialize must run before update, which uses the stored level and
 * gives the clickable buildings their icons on its first call. Each update then blocks scrolling
 * while a window is open, copies the state to the interface and counts down to the next train that
 * addTrainToSchedule has put in line.
 */
#include "city/zn_GameControl.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/gm_Train.hpp"

REGISTER(zn_GameControl)

using Buildings = std::vector<Ref<zn_Building>>;

static Buildings joined(std::initializer_list<Buildings> lists) {
  Buildings all;
  for (auto& list : lists) all.insert(all.end(), list.begin(), list.end());
  return all;
}

// --- buildings --------------------------------------------------------------------------------------

Buildings zn_GameControl::clickable() const {
  return joined(
      {{industrial_plant, storage, armory, carrier, trainstation, fuelfactory}, goldquartals, minorlabs});
}

void zn_GameControl::initialize(zn_Level* lvl) {
  level = lvl;
  for (auto& building : joined({clickable(), city_low_decors, {road, hightown, mansion}}))
    building->initialize();
}

void zn_GameControl::initializeIcons() {
  icons_initialized = true;
  for (auto& building : clickable()) building->initializeIcon();
}

Ref<zn_Building> zn_GameControl::getBuildingByName(std::string_view name) const {
  if (name == "decor_city_low") return city_low_decors.at(0);
  if (name == "decor_city_low_1") return industrial_plant;  // its object's name, not its record's
  for (auto& building : joined({{hightown, storage, road, armory, trainstation, fuelfactory},
                                city_low_decors,
                                minorlabs,
                                goldquartals}))
    if (building && building->object->name == name) return building;
  return industrial_plant;
}

void zn_GameControl::setTutorialBlockOnBuildings(bool value) {
  for (auto& building : clickable()) building->TUTORIAL_BLOCK = value;
}

// The fuel factory counts only on mobile, armory and carrier not at all, and a building that is
// not set leaves the city unfinished.
bool zn_GameControl::checkCityFullyUpgraded() const {
  auto counted = joined({{industrial_plant, trainstation, storage}, minorlabs, goldquartals});
  if (Utilities::isMobile()) counted.push_back(fuelfactory);
  return std::ranges::all_of(counted, [](auto& building) { return building && building->isLastLevel(); });
}

void zn_GameControl::deselect(bool noAnimation) {
  if (auto lit = std::exchange(selected, nullptr)) lit->deUp(noAnimation);
}

// --- every frame ------------------------------------------------------------------------------------

void zn_GameControl::update() {
  if (!icons_initialized) initializeIcons();
  // The former value reveals the frame in which a window opens: presses on town and map are ended
  // then, before their states become Blocked.
  bool wasOpened = std::exchange(GUIOpened, level->screenscontrol->hasWindowsOnScreen());
  if (GUIOpened && !wasOpened) {
    level->letGo(true);
    gm_Main::self->letGo();
  }
  for (int* state : {&scrollstate, &gm_Main::self->scrollstate})
    if (GUIOpened)
      *state = Blocked;
    else if (*state == Blocked)
      *state = Idle;
  auto& ui = *level->uicontrol;
  ui.GUIOPENED = GUIOpened;
  ui.GUICLICKED = GUIClicked;
  ui.scrollstate = scrollstate;
  ui.gamestate = gamestate;

  if (train_cooldown > 0) train_cooldown -= world().dt;
  if (train_cooldown <= 0 && !trmissions_schedule.empty()) sendNextTrain();
}

// --- departures -------------------------------------------------------------------------------------

void zn_GameControl::addTrainToSchedule(const Ref<gm_Train>& train) {
  trmissions_schedule.push_back(train);
  std::ranges::stable_sort(trmissions_schedule, {}, [](auto& waiting) { return waiting->start_time; });
  // With the first start at 130 and the clock at 100 the wait becomes 30 seconds. A start that is
  // already due leaves the running cooldown alone, so the gap after the last departure is kept.
  double untilFirst = trmissions_schedule.front()->start_time - GameEnter::self->curdate;
  if (untilFirst > 0) train_cooldown = float(untilFirst);
}

void zn_GameControl::sendNextTrain() {
  // A copy, because the erase below moves the list's elements.
  auto first = trmissions_schedule.front();
  std::erase(trmissions_schedule, first);
  first->startAfterCooldown();
  // Whole numbers throughout: a speed of 30 gives pace 3, and 25 / 3 gives 8 seconds. A speed
  // below 10 gives pace 0 and no wait.
  int pace = Constants::TRAIN_SPEED / 10;
  int wholeSeconds = pace > 0 ? 25 / pace : 0;
  train_cooldown = float(wholeSeconds);
  // Those still in line are held up by this departure, so their saved times grow by the same gap,
  // 8 seconds in the example.
  for (auto& waiting : trmissions_schedule) waiting->trainwork_save->time += double(train_cooldown);
  Saves::save();
}
