// What a step points at in the city and on the map, and what it blocks meanwhile.
#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/gui_QuestPlank.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "guidance/tutorial/overlay/gui_tutPanel.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/interface/tooltips/gui_ToolTipSpeedUp.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"
#include "worldmap/zones/gm_Factory.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

namespace {

zn_Level& town() { return *zn_Level::self; }
zn_UIControl& hud() { return *zn_Level::self->uicontrol; }
zn_TrainStation& station() { return *zn_GameControl::self->trainstation; }
gm_Main& theMap() { return *gm_Main::self; }

// --- blocks -------------------------------------------------------------------------------------------

void blockTown(bool on) {
  // The quest plank is shared with holdMap, so of the two the later call decides about it.
  hud().btnGlobalMap->TUTORIAL_BLOCKED = hud().questPlank->TUTORIAL_BLOCKED = on;
  town().TUTORIAL_SCROLL_BLOCK = town().TUTORIAL_MOVING_BLOCK = hud().TUTORIAL_BLOCK = on;
}

/// The map can be neither left nor moved.
void holdMap(bool on) {
  hud().btnCloseGlobalMap->TUTORIAL_BLOCKED = hud().questPlank->TUTORIAL_BLOCKED = on;
  theMap().TUTORIAL_SCROLL_BLOCK = on;
}

// With null every zone is blocked.
void blockZonesBut(const gm_ZoneButton* open) {
  for (auto& zone : theMap().zones) zone->TUTORIAL_BLOCKED = zone != open;
}

// Clears each block that the steps here set, whichever step it was, except the tooltips' own,
// which clearStep lifts. A new kind of block has to be lifted here, too, or it outlives its step.
void liftAllBlocks() {
  blockTown(false);
  holdMap(false);
  zn_GameControl::self->setTutorialBlockOnBuildings(false);
  for (auto& zone : theMap().zones) {
    zone->TUTORIAL_BLOCKED = zone->TUTORIAL_BLOCKED_EXCEPT_LOCK = zone->TUTORIAL_BLOCK_EXCEPT_TRAINS = false;
    for (auto& point : zone->storyMissionPoints) point->button->TUTORIAL_BLOCKED = false;
    for (auto& point : zone->randomMissionPoints) point->button->TUTORIAL_BLOCKED = false;
    for (auto& factory : zone->factoryPoints) factory->TUTORIAL_BLOCK = false;
  }
}

// --- targets; none where there is none ------------------------------------------------------------------

void setMapTarget(const Object* target) {
  // Without a target the position saved earlier stays as it is.
  if (!target) return;
  Saves::curSaves->gm_targetpos = theMap().mapCoordinates(*target);
  Saves::curSaves->gm_smoothmoving = true;
}

// Null when the zone has no such mission or no town for the pid in its save.
Object* errandTown(const gm_ZoneButton& zone) {
  auto town = zone.trmission ? zone.getTrMissionCityById(zone.trmission->save->pid) : nullptr;
  return town ? town->object : nullptr;
}

Object* trainIcon(bool ofFactory) {
  auto& pool = *theMap().trainpool;
  pool.checkTrainsAmount();
  auto train = ofFactory ? pool.getActiveTrainForPlantWork(Saves::curSaves->getPlantTripUnderWay())
                         : pool.getActiveTrainForCharacter(0);
  return train ? train->character->object : nullptr;
}

Ref<zn_Building> buildingCalled(const std::string& name) {
  auto& city = *zn_GameControl::self;
  // These two are held in fields of their own, the others are looked up by name.
  return name == "Carrier" ? city.carrier : name == "armory" ? city.armory : city.getBuildingByName(name);
}

}  // namespace

// --- the overlay --------------------------------------------------------------------------------------

void TutorialStep::pointAt(const Targets& at) const {
  auto& overlay = *gui_tutPanel::self;
  // The cover goes around the hole's target, or the arrow's if there is no hole. It darkens only
  // with a hole, even if the step asks for a black screen.
  overlay.cover->loadAndPosition(at.hole ? at.hole : at.arrow, at.holeScale, createBlackScreen && at.hole,
                                 at.word);
  // An angle of 0 still draws an arrow, the default of -100 doesn't.
  if (at.arrow && arrow_angle >= 0) overlay.arrow->placeToPosition(at.arrow, arrow_angle);
  if (at.text && !text.empty()) overlay.chartext->placeToPosition(at.text, character, text, shifts);
  if (at.hand) overlay.hand_details->placeToPosition(at.hand);
}

void TutorialStep::answer(std::initializer_list<std::pair<std::string_view, Targets>> table) const {
  // A type without a row leaves the overlay untouched.
  for (auto& [stepType, targets] : table)
    if (stepType == type) pointAt(targets);
}

void hideTutorialHand() {
  // A window may be cleared when there is no overlay.
  if (gui_tutPanel::self) gui_tutPanel::self->hand_details->HideAndClear();
}

// --- showing ------------------------------------------------------------------------------------------

void TutorialStep::expandStep() {
  // Only a Ready step is shown, so a second call does nothing.
  if (state != Ready) return;
  // Set before anything is shown, because the next line can already move the tutorial on or finish
  // it.
  state = Shown;
  comesTooLate() ? tutorial->passOverGroup() : expandByType();
}

/// The player has built, or sent for, what this step leads to.
bool TutorialStep::comesTooLate() const {
  // The following step tells what this one leads to. Before "build_ok" a building of level 2 makes
  // it late, before "upgrade_ok" it takes level 3.
  std::string_view next = tutorial->typeAt(index + 1);
  if (next == "build_ok") return buildingCalled(name)->level >= 2;
  if (next == "upgrade_ok") return buildingCalled(name)->level >= 3;
  if (next == "factory_claim") {
    auto point = gm_Main::getZoneFromId(zone)->getRandomPointFromId(count);
    return point && point->factory && point->factory->isWorking();
  }
  // With no plant train left there is no reward to fetch.
  return next == "get_trp_reward" && Saves::curSaves->plant_trains.empty();
}

void TutorialStep::expandStepWindow(gui_windInterfaceWindow* window) {
  if (state != Ready || !window) return;
  state = Shown;
  window->expandTutorialStep(this);
  // The step reports its own event, as if the player had done it. It has to be Shown by then,
  // since checkStep turns only a Shown step into Done. The window goes along because the next step
  // may show in it.
  if (type.ends_with("_detail") && !canFitADetail()) tellTutorial({type}, window);  // on to the research
}

void TutorialStep::expandByType() {
  // Types without a branch, such as "chestClicked", show nothing here and get their targets from a
  // window or a tooltip.
  if (type == "btn_globalmap" || type == "btn_globalmapback") {
    expandOnMapButton(type == "btn_globalmap");
  } else if (type == "gmap_moving") {
    moveMap();
  } else if (type == "cmap_moving") {
    moveTown();
  } else if (type == "waitForTrain") {
    blockTown(true);
  } else if (type == "click_building" || type == "get_trm_reward" || type == "get_trp_reward") {
    expandOnBuilding(false);
  } else if (type == "speedup_start") {
    expandOnBuilding(true);
  } else if (type == "btn_missionbattle" || type == "btn_missionrandom" || type == "btn_factory") {
    expandBattle();
  } else if (type == "click_zone" || type == "btn_trainmiss") {
    expandOnZone(type == "click_zone");
  } else if (type == "speedup_start_trmission" || type == "speedup_start_trpmission") {
    theMap().TUTORIAL_SCROLL_BLOCK = hud().TUTORIAL_BLOCK = true;
    blockZonesBut(nullptr);
    pointOnMap(trainIcon(type == "speedup_start_trpmission"));
  }
}

bool TutorialStep::isWaitOver() const {
  if (type != "waitForTrain") return false;
  bool ofFactory = name == "Details";
  // "Details" waits for the factory's train, any other name for the errand's. Until that one has
  // arrived the wait goes on.
  if (!(ofFactory ? station().plantwork_train : station().trmis_train)->arrived) return false;
  log(ofFactory ? "Skipped Wait For Train for Plants" : "Skipped Wait For Train");
  return true;
}

/// What it would ask for is so already.
void TutorialStep::skip() {
  tutorial->goTo(index + 1);
  // Moving on may have ended the tutorial, and then there is no next step to show.
  if (tutorial->state == Tutorial::Ended) return TutorialControl::self->finishCurrentTutorial();
  tutorial->nextStep();
}

void TutorialStep::expandOnMapButton(bool opens) {
  bool isOpen = zn_GameControl::self->gamestate == zn_GameControl::GlobalMap;
  if (opens && isOpen) log("Globalmap already opened");
  // Covers both directions: opening a map that is open and closing one that is closed.
  if (opens == isOpen) return skip();
  createBlackScreen = true;
  auto& button = *(opens ? hud().btnGlobalMap : hud().btnCloseGlobalMap);
  Object* face = button.sprite->object;
  // The label isn't part of the sprite, so it is named as the word to get into the hole as well.
  pointAt({.arrow = face, .hole = face, .text = face, .word = button.object->getBelow<Label>()->object});
}

void TutorialStep::moveTown() const {
  blockTown(true);
  SavesProfile& profile = *Saves::curSaves;
  profile.cm_smoothmoving = true;
  // The map's own shift is taken out: a building at x 300 with backMap at -50 gives 350.
  profile.cm_targetpos = buildingCalled(name)->object->pos() - town().backMap->localPos();
  // While the world map is on screen the town stays put and only the saved target changes.
  if (!theMap().onScreen) town().goToPosition(profile.cm_targetpos);
}

void TutorialStep::moveMap() {
  holdMap(true);
  town().TUTORIAL_MOVING_BLOCK = hud().TUTORIAL_BLOCK = true;
  auto there = gm_Main::getZoneFromId(zone);
  // With the zone open there is no lock left to point at. The blocks set just above are taken
  // back, the tutorial ends, and the map moves to the zone's first story mission instead.
  if (name == "zonelock" && there->isOpened) {
    clearStep();
    TutorialControl::self->finishCurrentTutorial();
    setMapTarget(there->storyMissionPoints.at(0)->object);
    return theMap().GoToPosition(Saves::curSaves->gm_targetpos);
  }
  if (name == "zonelock") setMapTarget(there->zonelock->lock_sprite->object);
  if (name == "trmission") setMapTarget(errandTown(*there));
  // Here count is a position in the list, so 2 means the third point. In expandBattle it is
  // compared with levelId instead.
  if (name == "random") setMapTarget(there->randomMissionPoints.at(size_t(count))->object);
  if (name == "story") setMapTarget(there->storyMissionPoints.at(size_t(count))->object);
  if (name == "train" || name == "trainp") setMapTarget(trainIcon(name == "trainp"));
  // Off screen the target is only saved.
  if (theMap().onScreen) theMap().GoToPosition(Saves::curSaves->gm_targetpos);
}

void TutorialStep::expandOnBuilding(bool yard) {
  town().TUTORIAL_SCROLL_BLOCK = true;
  createBlackScreen = true;
  if (type == "get_trm_reward" || type == "get_trp_reward") {
    // The rewards lie at the station, so the buildings are blocked meanwhile.
    zn_GameControl::self->setTutorialBlockOnBuildings(true);
    return pointAt(type == "get_trm_reward" ? station().icon_victor->object
                                            : station().details_on_box->object);
  }
  auto building = buildingCalled(name);
  // For a speed-up the hole goes around the yard, but the plate still comes from the building
  // itself.
  auto seen = yard ? Ref<zn_Building>(building->building_yard) : building;
  // Without a view nothing is pointed at, though the scroll block set above stays until clearStep.
  if (!seen || !seen->view) return;
  Object* view = seen->view->object;
  pointAt({.arrow = view, .hole = view, .text = view, .word = building->plate()});
}

/// The hole around something on the map is twice its size, unless said.
void TutorialStep::pointOnMap(Object* target, float holeScale) const {
  // Saving comes first, so the map also knows where to go. A null target neither changes that
  // position nor draws anything.
  setMapTarget(target);
  if (target) pointAt(target, holeScale);
}

void TutorialStep::expandOnZone(bool atLock) const {
  auto there = gm_Main::getZoneFromId(zone);
  holdMap(true);
  blockZonesBut(there);
  (atLock ? there->TUTORIAL_BLOCKED_EXCEPT_LOCK : there->TUTORIAL_BLOCK_EXCEPT_TRAINS) = true;
  // The lock gets a hole of its own size, the errand's town the default of twice its size.
  atLock ? pointOnMap(there->zonelock->object, 1) : pointOnMap(errandTown(*there));
}

void TutorialStep::expandBattle() const {
  auto there = gm_Main::getZoneFromId(zone);
  holdMap(true);
  blockZonesBut(there);
  Object* target = nullptr;
  for (auto& point : there->randomMissionPoints) {
    // Only "btn_missionrandom" leaves these buttons open, and only where a mission is ready. If
    // several are, the last one in the list becomes the target.
    bool raid = type == "btn_missionrandom" && point->isReadyForRandomMission();
    point->button->TUTORIAL_BLOCKED = !raid;
    if (raid) target = point->factory ? point->factory->object : point->button->object;
    if (type != "btn_factory" || !point->factory) continue;
    // Of the zone's factories only the one whose levelId equals count can be tapped.
    point->factory->TUTORIAL_BLOCK = point->levelId != count;
    if (point->levelId != count) continue;
    target = point->factory->object;
    if (point->factory->isConquered())
      there->withdrawRaid(count);  // it would ask for a battle, not for an order
  }
  for (auto& point : there->storyMissionPoints) {
    // Every story button is blocked unless this is a "btn_missionbattle" step and the level is the
    // one asked for. With count 4, level 4 stays open and level 5 is blocked.
    point->button->TUTORIAL_BLOCKED = type != "btn_missionbattle" || point->levelId != count;
    if (!point->button->TUTORIAL_BLOCKED) target = point->button->object;
  }
  // If no point fitted, target is null and the map is held without anything being pointed at.
  pointOnMap(target);
}

void TutorialStep::expandToolTip(gui_ToolTip* tooltip) {
  // Unlike the other two ways to show a step, this one doesn't ask for Ready, so the caller must
  // pick the right step.
  state = Shown;
  tooltip->TUTORIAL_CLOSE = hud().TUTORIAL_BLOCK = true;
  Object* button = tooltip->object->get<gui_ToolTipSpeedUp>()->button_ok;
  // "speedup_confirm" belongs to the town and holds its scrolling. The other confirmations belong
  // to the map, where all zones are blocked as well.
  if (type == "speedup_confirm") {
    town().TUTORIAL_SCROLL_BLOCK = createBlackScreen = true;
  } else {
    theMap().TUTORIAL_SCROLL_BLOCK = true;
    blockZonesBut(nullptr);
  }
  // The arrow points at the button, while the hole leaves the whole tooltip visible.
  pointAt({.arrow = button, .hole = tooltip->boundsback->object});
}

// --- clearing -----------------------------------------------------------------------------------------

void TutorialStep::clearStep() {
  // Takes down what is shown but leaves state alone, so the step doesn't become Done by this. The
  // overlay must exist.
  gui_tutPanel::self->clear();
  liftAllBlocks();
  for (auto& tooltip : hud().tooltips)
    if (tooltip) tooltip->TUTORIAL_CLOSE = false;
  // Runs over a copy, so the loop holds even if a window leaves the list while it is being
  // cleared.
  for (auto& window : std::vector(zn_ScreensControl::self->openedWindows)) window->clearFromTutorial();
}
