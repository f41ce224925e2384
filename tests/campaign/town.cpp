/*
 * Does one town chore per call by tapping as a player would: a deed finds the first case it can
 * serve, taps it, insists on the visible result and returns true. It returns false before any tap
 * when there is nothing to do. Building takes more thought: plans() turns quests, zones and wishes
 * into candidates, firstStepTo() replaces each by whatever must grow before it, and build() picks
 * the lowest price for its worth. Nothing is remembered between calls, so each call judges the
 * town afresh.
 */
#include "campaign/town.hpp"

#include "campaign/wishes.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/quests/gui_QuestPlank.hpp"
#include "guidance/quests/gui_questTask.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "worldmap/scenery/gm_Snake.hpp"

namespace keeper {

bool collectGold() {
  for (auto& building : town().goldquartals) {
    auto quarter = building->object->get<zn_GoldQuartal>();
    // A quarter is emptied once at least half its load fits. With room for 1000 and 950 in store,
    // a load of 100 is still taken (950 + 50 is not above 1000), but at 951 it is left.
    if (!quarter->icon_money->shown() || player().money + quarter->money / 2 > player().moneyMax()) continue;
    tapInTown(*quarter->icon_money->object);
    insist(!quarter->icon_money->shown(), quarter->object->name + " has not paid");
    return true;
  }
  return false;
}

bool spinTheWheel() {
  if (data().curdate - profile().last_wheel_pickup < Constants::wheel_wait_time) return false;
  showMap(false);
  play("tap wheel/main_icon");
  awaitWindow("wheelOfHappines");
  play(
      "tap @top/spin_button\nwait-until wheelOfHappines/gui_windWheelOfHappiness.isSpinning=false\n"
      "wait-for get_button\ntap get_button");
  return true;
}

bool greetMaud() {
  // The map has to be on screen already, as this deed does not open it; the medal makes it a deed
  // done once.
  if (!worldMap().onScreen || hasEarned(Medal::MaudGreeted)) return false;
  for (auto& place : worldMap().snake->snakes) {
    if (!place->live()) continue;
    tapOnMap(*place->object);
    insist(hasEarned(Medal::MaudGreeted), "Maud took no notice");
    return true;
  }
  return false;
}

bool handIn() {
  for (auto& task : openTasks()) {
    // Gold is measured by goldToSpend(), so a quest cannot eat the reserve for repairs. Etherium
    // is cut to a whole number: 49.9 does not meet a count of 50.
    if (!task->gathers() || (task->gathersGold() ? goldToSpend() : int(etherium())) < task->count) continue;
    for (auto& button : gui_QuestPlank::self->questsbuttons)
      if (button->quest.get() == task->quest.get()) tapInTown(*button->quest_button->object);
    awaitWindow("questWindow");
    // The window may list several tasks of the quest, so only the row that holds this very task is
    // tapped.
    for (auto* row : screens().getTopWindow()->object->all<gui_questTask>())
      if (row->task == task) tap(*row->button_help->object);
    // openTasks() drops a gathering task once it is reserved, so this also ensures that the next
    // call does not pick it again.
    insist(task->isReserved(), task->textId() + " was not handed in");
    return true;
  }
  return false;
}

// --- building ---------------------------------------------------------------------------------------

std::vector<Ref<zn_Building>> growingBuildings() {
  std::vector<Ref<zn_Building>> all = {town().storage, town().industrial_plant, town().trainstation,
                                       town().fuelfactory};
  for (auto* group : {&town().goldquartals, &town().minorlabs})
    all.insert(all.end(), group->begin(), group->end());
  return all;
}

static Ptr<descr_BuildingUpgrade> nextLevelOf(const zn_Building& building) {
  return building.description->getNextUpdate(building.level);
}

/// Itself, or what has to grow before it can; none while that takes a higher player level or a quest.
static zn_Building* firstStepTo(zn_Building& building) {
  auto next = nextLevelOf(building);
  // At the top level there is no next upgrade, and the null ends the search here.
  if (!next || player().level < next->user_level) return nullptr;
  // The zone level is settled before the price. A workshop that needs zone level 3 while the great
  // works stand at 2 yields the works; if their own next price exceeds what the store can hold,
  // the answer becomes the store.
  if (town().industrial_plant->level < next->industrial_zone_level)
    return firstStepTo(*town().industrial_plant);
  if (player().coalMax() < next->price_coal) return firstStepTo(*town().storage);
  // A station with a finished mission hides its icon only until the load is fetched, so it stays a
  // candidate and build() waits for it. With a full store the load cannot be fetched, and waiting
  // would block everything else.
  bool isOnlyBusy = &building == town().trainstation && town().trainstation->finishedMission() &&
                    !player().isCoalFull();  // then something else has to make room for its load
  return building.building_icon->shown() || isOnlyBusy ? &building : nullptr;
}

struct Plan {
  zn_Building* building;
  float worth;  ///< against its price
};

static std::vector<Plan> plans() {
  // These divide the price in build(): a story building for 5000 counts as 50 and so goes before
  // one for later that costs 60.
  constexpr float forTheStory = 100, forTheZone = 4, forLater = 1;
  std::vector<Plan> all;
  auto plan = [&](zn_Building* building, float worth, bool wanted = true) {
    // Several plans may end in the same building with different worth; build() takes the minimum,
    // so the duplicates do no harm.
    if (auto* step = wanted ? firstStepTo(*building) : nullptr) all.push_back({step, worth});
  };
  auto& newest = *data().zones.at(size_t(newestZone()));
  auto& next = *data().zones.at(size_t(std::min(newestZone() + 1, gm_ZoneButton::theRim)));
  for (auto& task : openTasks("upgradeBuilding")) plan(town().getBuildingByName(task->name), forTheStory);
  // A quest may ask for more etherium than the store can hold, and then only a larger store makes
  // it possible.
  for (auto& task : openTasks("gatherEtherium"))
    plan(town().storage, forTheStory, player().coalMax() < float(task->count));
  plan(town().storage, forTheStory, player().moneyMax() < std::max(next.moneyprice, goldToKeep()));
  plan(town().trainstation, openTasks("getUniqueDetail").empty() ? forTheZone : forTheStory,
       town().trainstation->level <= newest.min_train_station_level);
  for (auto& wish : wishes()) {
    float worth = wish.urgent ? forTheStory : wish.zone <= newestZone() ? forTheZone : forLater;
    auto home =
        town().getBuildingByName(wish.family.empty() ? "IndustrialCenter" : "minorlab_" + wish.family);
    // A gun not yet built has no tech, and its workshop is wanted at level 2.
    plan(home, worth, home->level < (wish.tech ? wish.tech->min_lab_level : 2));
    // A new gun also needs a free cell, so the store grows when the guns already fill it.
    plan(town().storage, worth, !wish.tech && int(data().cannons.size()) >= player().warehousecells());
  }
  for (auto& building : growingBuildings()) plan(building, forLater);
  return all;
}

static bool finishForFree() {
  auto yard = town().getBuildingByName(profile().buildwork->n)->building_yard;
  if (!yard || !yard->icon_free_construciton->shown()) return false;
  showMap(false);
  if (yard) tap(*yard->icon_free_construciton->object);  // else they have finished on the way
  waitUntil([] { return !profile().isBuilding(); }, "the builders", 120);
  return true;
}

/// What is most worth its price is built, or saved for.
bool build() {
  if (profile().isBuilding()) return finishForFree();
  auto all = plans();
  if (all.empty()) return false;
  auto& building = *std::ranges::min(all, {}, [](auto& plan) {
                      return nextLevelOf(*plan.building)->price_coal / plan.worth;
                    }).building;
  // A gathering quest that the store can hold stops all building, or the etherium would never add
  // up. One that is too large does not stop it, since the store itself has to grow first.
  bool isSaving = std::ranges::any_of(openTasks("gatherEtherium"),
                                      [](auto& task) { return float(task->count) <= player().coalMax(); });
  // The best choice is fixed before its price is checked. If it cannot be paid yet, nothing
  // cheaper is built in its place.
  if (isSaving || !building.building_icon->shown() || etherium() < nextLevelOf(building)->price_coal)
    return false;
  tapInTown(*building.building_icon->object);
  // At level 1 either window may open, so the one already on top decides which is awaited.
  awaitWindow(building.level > 1 || topWindow() == "upgradebuilding" ? "upgradebuilding" : "buildwindow");
  tapInWindow("button_build");
  insist(profile().isBuilding(), "no work has begun on " + building.object->name);
  return true;
}

}  // namespace keeper
