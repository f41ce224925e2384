/*
 * Builds the global map once, steps it each frame and moves it in and out of sight. `initialize`
 * must run before `show`, which needs `zeroNode`. `gm_Update` keeps zones, raids and trains going
 * while the map is hidden, but steps the view only on screen. The profile carries the view from
 * one showing to the next: `hide` and `leadToFactory` write the target there, and `show` reads it.
 */
#include "worldmap/gm_Main.hpp"

#include "city/zn_Level.hpp"
#include "city/zone1Camera.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/layout/MapBuilder.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/roads/gm_roadController.hpp"
#include "worldmap/scenery/gmGlobalEvent.hpp"
#include "worldmap/scenery/gm_AdditionalGraphicController.hpp"
#include "worldmap/scenery/gm_Carrier.hpp"
#include "worldmap/scenery/gm_Snake.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gm_Main)

static constexpr float hiddenMapY = 30000;  // out of every camera's sight

// Later calls return at once. On the desktop `lrg` is set back from now by the progress kept in
// `dlrg`, so the raid clock resumes where it stood: at 1000 with 40 gathered it becomes 960.
void gm_Main::initialize() {
  if (std::exchange(initialized, true)) return;
  auto& profile = *Saves::curSaves;
  auto city = zn_Level::self;
  // On the desktop no raids gather while the game is closed.
  if (Utilities::isPC() && !(city && city->LOADED_FROM_BATTLE))
    profile.lrg = GameEnter::self->curdate - profile.dlrg;

  layout = MapLayout::load();
  buildMap(*this);
  road_controller->initialize();  // first: its nodes make the towns known to their zones
  zeroNode = road_controller->nodes[0];
  for (auto& zone : zones) zone->initialize();
  additional_graphics_controller->setTitlesForUnbindedCities(zones.back()->isOpened);

  // The zero vector stands for having no remembered view.
  if (profile.gm_targetpos == vec3{}) profile.gm_targetpos = layout.firstView;
  if (city) cam = city->cameraGlobalMap;
  updateMapCameraSettings();
  for (auto& event : {event_lvov, event_wall, event_laser}) event->initialize();
  carrier->initialize();
  snake->initialize();
}

void gm_Main::gm_Update() {
  // `lastStep_` starts at infinity, so the first step makes this call whatever the time is. Later
  // ones do so only when the clock ran backwards, say from 100 to 90.
  if (double now = GameEnter::self->curdate; now < std::exchange(lastStep_, now))
    Saves::curSaves->pullStampsOutOfTheFuture();
  bool offered = false;
  // `|=` doesn't stop at the first true, so each zone gets its update even after another has
  // offered something.
  for (auto& zone : zones) offered |= zone->zbUpdate();
  if (offered) Saves::save();
  updateMissionGeneration();
  trainpool->gUpdate();
  if (onScreen && !zn_Level::self->blocked_interactions()) stepView();
}

void gm_Main::onFocus(bool focused) {
  if (focused && initialized) trainpool->reCalculateTrainsPositions();
}

// --- coming and going -------------------------------------------------------------------------------

void gm_Main::show() {
  constexpr float maudsChance = 55;
  auto& profile = *Saves::curSaves;
  carrier->setInGlobalCoordinates(zeroNode->object->pos());
  object->setLocalPos({0, 0, object->localPos().z});
  updateMapCameraSettingsForZoom();  // the window may have another shape by now
  // Both ways clamp the target to the bounds just measured. `GoToPosition` also clears the flag,
  // so one request gives one smooth move.
  if (profile.gm_smoothmoving)
    GoToPosition(profile.gm_targetpos);
  else
    jumpToPosition(profile.gm_targetpos);
  // This also lifts `Blocked`, which `GoToPosition` leaves in place.
  scrollstate = Idle;
  if (Utilities::randomNumber(0, 100) < maudsChance)
    snake->show_snake = true;
  else
    snake->hideSnakes();
  onScreen = true;
}

void gm_Main::hide() {
  rememberView();
  // Only the map's own position changes; the pan of `backImg` below it stays as it was.
  object->setLocalPos({0, hiddenMapY, object->localPos().z});
  onScreen = false;
  snake->hideSnakes();
}

void gm_Main::handleHotKey(const HotKey& key) {
  if (TUTORIAL_SCROLL_BLOCK || forcedMoving || forcedScaling || !onScreen || runningEvent()) return;
  if (key.action == "globalmap" || key.action == "return") zn_ScreensControl::self->hideGlobalMap();
}

// The first due event in this order wins, so no two of them run at once. While one is due, hot
// keys and the player's panning and zooming are ignored.
Ref<gmGlobalEvent> gm_Main::runningEvent() const {
  for (auto& event : {event_wall, event_laser, event_lvov})
    if (event->isDue()) return event;
  return nullptr;
}

// Called at the end of each forced move or jump. While `buildwork` matches `train_station`, the
// flag stays set and the rails wait for a later move.
void gm_Main::layNewRails() {
  auto& profile = *Saves::curSaves;
  if (!profile.flag_rails || (profile.buildwork && profile.buildwork->n == profile.train_station->n)) return;
  road_controller->prepareNodesToConstruction();
  zeroNode->BuildRoadGrid(profile.train_station->l - 1);
  profile.flag_rails = false;
  Saves::save();
}

// --- zones ------------------------------------------------------------------------------------------

Ref<gm_ZoneButton> gm_Main::getZoneFromId(int id) {
  // The cast turns a negative id into a huge number, so one comparison refuses both -1 and an id
  // past the end. Null also comes back before the map exists or has its zones.
  return self && size_t(id) < self->zones.size() ? self->zones[size_t(id)] : nullptr;
}

void gm_Main::enterZone(int id) {
  auto zone = getZoneFromId(id);
  // Only a saved state of 0 leads on to `openZone`, so entering a zone twice in a row opens it
  // once.
  if (!zone || std::exchange(zone->save->state, 1) != 0) return;
  zone->openZone();
  if (id == gm_ZoneButton::theRim) additional_graphics_controller->setTitlesForUnbindedCities(true);
}

// The last is the one with the highest number, not the latest in time. With none open, zone 0 is
// returned although it is closed.
Ref<gm_ZoneButton> gm_Main::getLastOpenedZone() const {
  auto last = std::find_if(zones.rbegin(), zones.rend(), [](auto& zone) { return zone->isOpened; });
  return last == zones.rend() ? getZoneFromId(0) : *last;
}

// The rim doesn't count. Any other zone must be open and have a won raid at each of its factory
// missions; points of other kinds are passed over.
bool gm_Main::isAllFactoriesLiberated() const {
  return std::ranges::all_of(zones, [](auto& zone) {
    auto isLiberated = [&](auto& point) {
      return !point->isFactoryMission() || zone->hasWonRaidAt(point->levelId);
    };
    return zone->zoneNumber == gm_ZoneButton::theRim ||
           (zone->isOpened && std::ranges::all_of(zone->randomMissionPoints, isLiberated));
  });
}

// --- factories --------------------------------------------------------------------------------------

Ref<gm_Factory> gm_Main::getFactoryByDescription(const Ptr<descr_Plant>& plant) const {
  for (auto& zone : zones)
    for (auto& factory : zone->factoryPoints)
      if (factory->description == plant) return factory;
  return nullptr;
}

void gm_Main::goToFactoryOf(const std::string& detail, gui_windInterfaceWindow& from) {
  auto plant = GameEnter::self->getPlantDescriptionByDetailName(detail);
  if (!plant) return logError("Couldn't find plant description");
  auto factory = getFactoryByDescription(plant);
  if (!factory) return logError("Couldn't find factory on map");
  // The target must be in the profile before the map is shown, since `show` reads it there. After
  // either error above, the window stays open.
  leadToFactory(*factory);
  from.hide();
  zn_ScreensControl::self->showGlobalMap();
}

void gm_Main::leadToFactory(gm_Factory& factory) {
  Saves::curSaves->gm_targetpos = mapCoordinates(*factory.object);
  Saves::curSaves->gm_smoothmoving = true;
  showingtooltip = {factory.object, factory.item->sprite, true, &factory};
  // The bounce has to wait for the end of the move, or it would play while the factory is still
  // out of view.
  onMapMoved.addOnce(this, &gm_Main::onShowingFactoryToolTip);
}

void gm_Main::onShowingFactoryToolTip(Component*) {
  onMapMoved.remove(this, &gm_Main::onShowingFactoryToolTip);
  // The flag is cleared as it is read, so later moves don't bounce the same factory again.
  if (std::exchange(showingtooltip.initialized, false)) showingtooltip.factory->showAdditionalScaleEffect();
}

// --- the carrier ------------------------------------------------------------------------------------

void gm_Main::putCarrierInGlobalPos(vec3 place) { carrier->setInGlobalCoordinates(place); }
void gm_Main::gotoCarrier(vec3 place, bool slow) { carrier->goTo(place, slow); }
void gm_Main::gotoZeroNodeCarrier(bool slow) { carrier->goTo(zeroNode->object->pos(), slow); }
