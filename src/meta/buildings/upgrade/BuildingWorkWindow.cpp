/*
 * Shows what a building's next level costs and starts the construction. loadInfoAndShow stores the
 * building, showNeeds draws it, and frame draws again when its level or the player's means change.
 * startWork checks every need before it changes anything, then records the work, pays, reports,
 * saves and closes the windows.
 */
#include "meta/buildings/upgrade/BuildingWorkWindow.hpp"

#include "city/buildings/zn_Building.hpp"
#include "engine/core/text.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/buildings/upgrade/HousePicture.hpp"
#include "meta/buildings/upgrade/gui_UpgradeResourcePlank.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"

REGISTER(BuildingWorkWindow)

// --- showing ----------------------------------------------------------------------------------------

static std::array<float, 5> playersMeans() {
  // One array of everything the needs depend on, so frame can find a change with a single
  // comparison.
  auto& player = *PlayerInfo::self;
  return {player.resources[0], player.resources[1], player.resources[2], float(player.level),
          float(Saves::curSaves->industrial_center->l)};
}

void BuildingWorkWindow::loadInfoAndShow(zn_Building* shown, bool immediately) {
  building = shown;
  description->initialize("descr_" + building->description->name);
  showNeeds();
  immediately ? showImmediately() : show();
}

int BuildingWorkWindow::levelPictured() const { return building->level; }

void BuildingWorkWindow::showNeeds() {
  // Both sets are hidden first, so that at most one plank, the one picked below, stays visible.
  for (auto* planks : {&resources, &resources_steam})
    for (auto& plank : *planks) plank->object->setActive(false);
  curresources = nullptr;
  auto next = building->description->getNextUpdate(building->level);
  if (next) {
    auto& planks = Utilities::isMobile() ? resources : resources_steam;
    // The count starts at 1 and the index at 0: three resources shown pick planks[2].
    curresources = planks.at(size_t(gui_UpgradeResourcePlank::resourcesShown() - 1));
    curresources->object->setActive(true);
    curresources->show(*next);
  }
  // exchange stores the new level and returns the old one, so the picture and the details are
  // rebuilt only when the level differs, not each time a resource changes. At the last level fill
  // receives a null pointer.
  if (std::exchange(shownLevel_, building->level) != building->level) {
    house->show(building->object->name, levelPictured());
    fill(next.get());
  }
  // Remembered last, as the state that frame compares with.
  shownMeans_ = playersMeans();
}

void BuildingWorkWindow::frame() {
  // The building is tested first because frame may run before loadInfoAndShow has set one.
  if (building && mayAct() && (building->level != shownLevel_ || playersMeans() != shownMeans_)) showNeeds();
}

void BuildingWorkWindow::initializeButtonView() { setBigButtonLook(*button_build, "s4"); }

void BuildingWorkWindow::expandTutorialStep(TutorialStep* step) {
  TUTORIAL_CLOSE = true;
  step->pointAt({.arrow = button_build->object});
}

// --- starting the work ------------------------------------------------------------------------------

static std::array<Price, 3> pricesOf(const descr_BuildingUpgrade& next) {
  // The casts cut fractions, so 12.7 coal counts as 12. Checking and paying both use this list and
  // therefore agree on the amounts.
  return {Price{Price::Coal, int(next.price_coal)}, Price{Price::Etherium, int(next.price_etherium)},
          Price{Price::BlackEtherium, int(next.price_blacketherium)}};
}

/// False when something is missing; the player is told the first such thing.
bool BuildingWorkWindow::demandNeeds(const descr_BuildingUpgrade& next) const {
  auto refuse = [](const char* why) {
    zn_ScreensControl::self->showMessage(why);
    return false;
  };
  auto& profile = *Saves::curSaves;
  // The profile has room for one work only, so a second one is refused while the first is there.
  if (profile.buildwork) return refuse("msgTwoBuildingAtTime");
  // All three prices are checked before the levels, and the loop stops at the first one not met,
  // so the player gets a single message.
  for (Price price : pricesOf(next))
    if (!price.demand("msgNotEnoughEtherium")) return false;
  if (profile.player->level < next.user_level) return refuse("msgNotEnoughUserLevel");
  if (profile.industrial_center->l < next.industrial_zone_level) return refuse("msgNotEnoughIndustrialLevel");
  return true;
}

void BuildingWorkWindow::startWork() {
  auto next = building->description->getNextUpdate(building->level);
  // next is tested before it is dereferenced, as there is none at the last level.
  if (!mayAct() || !next || !demandNeeds(*next)) return;
  markActed();

  // The work first: a quest that hears of the payment may save.
  const std::string& name = building->description->name;
  Saves::curSaves->buildwork = make<sav_BuildWork>(name, GameEnter::self->curdate);
  building->save->s = 0;
  // None of these payments should fall short, since demandNeeds has just checked the same prices.
  for (Price price : pricesOf(*next)) price.pay();
  building->startConstruction();
  SoundManager::playConstruction();

  reportEvent("building_build", {{"name", name}, {"b_level", building->level + 1}});
  reportSpent(AnalyticsControl::GA_ETHERIUM, int(next->price_coal), AnalyticsControl::GA_RES_ITEM_BUILDING,
              name + toText(next->id));
  tellTutorial({tutorialEvent()});
  // Stores the work, the payment and the building's changed state together, before the windows
  // close.
  Saves::save();
  zn_ScreensControl::self->closeAllWindows();
}
