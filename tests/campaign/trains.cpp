/*
 * Runs the trains: fetches what has arrived, sends a friend on an errand, and orders big parts
 * from factories. Each deed does one thing, checks its effect and returns true. factoriesNeeded()
 * decides which parts are missing from quests and wishes, less what is held or on its way;
 * orderPart() then takes the first such factory that can be paid. The deeds affect each other
 * through the store: a full one leaves an errand train unloaded, which in turn calls for an order
 * of parts that uses up etherium.
 */
#include "campaign/trains.hpp"

#include <ranges>

#include "campaign/wishes.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "meta/armory/research/research.hpp"
#include "worldmap/roads/gm_roadNode.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_Factory.hpp"

namespace keeper {

// --- the station ------------------------------------------------------------------------------------

static void collectFrom(const zn_CityTrain& train, const gui_BuildingIcon& icon) {
  showMap(false);
  // The icon can be up while the train is still moving or hidden, so all three conditions must
  // hold before the tap.
  waitUntil([&] { return train.arrived && !train.isMovingBackOrHidden() && icon.shown(); }, "a train");
  tap(*icon.object);
  insist(!icon.shown(), icon.object->name + " has not paid");
}

bool meetTrains() {
  auto& station = *town().trainstation;
  // Parts are fetched even with a full store; only the errand trains below have to wait for room.
  if (station.finishedPlantMission())
    return collectFrom(*station.plantwork_train, *station.details_on_box), true;
  for (auto& icon : {station.icon_victor, station.icon_elizabeth, station.icon_vor})
    if (icon->shown() && !player().isCoalFull()) return collectFrom(*station.trmis_train, *icon), true;
  return false;
}

// --- errands ----------------------------------------------------------------------------------------

/// Whom a quest asks for, else whoever is best at it.
static Ptr<sav_Chr> travellerFor(const TrainMission& offer) {
  Ptr<sav_Chr> best;
  auto merit = [&](const sav_Chr& one) {
    // Pairs compare by their first member, so a friend a quest asks for beats every bonus, and the
    // bonus decides only between equals.
    bool asked = findBy(openTasks("playTrainMission"), &quest_TaskDescription::name,
                        TrainCharacterControl::nameOf(one.id)) != nullptr;
    return std::pair(asked, TrainCharacterControl::getBonusReward(offer, one));
  };
  // Only a strictly better merit replaces the choice, so a tie goes to the earlier in this list.
  for (auto& one : {profile().victor, profile().elizabeth, profile().vor})
    if (one->st == sav_Chr::Ready && (!best || merit(*one) > merit(*best))) best = one;
  return best;
}

/// The farthest pay best.
bool sendErrand() {
  for (int number = newestZone(); number >= 0; --number) {
    auto zone = gm_Main::getZoneFromId(number);
    // A zone already being served gives no offer, and the search goes on to the next nearer one.
    auto offer = profile().isTrMissionInWork(number) ? nullptr : zone->trmission;
    auto traveller = offer ? travellerFor(*offer) : nullptr;
    if (!traveller) continue;
    // Too little gold ends the search instead of trying a nearer zone, so gold is saved for the
    // farther errand.
    if (float(goldToSpend()) < offer->save->c) return false;
    tapOnMap(*zone->train_mission_pointer->object);
    awaitWindow("characterselect");
    play("tap @top/cell" + toText(traveller->id) + "\ntap @top/button_ok");
    insist(profile().isTrMissionInWork(number), "no train has left for zone " + toText(number));
    return true;
  }
  return false;
}

// --- big parts --------------------------------------------------------------------------------------

static int partsOnTheWayFrom(const gm_Factory& factory) {
  return int(std::ranges::count_if(profile().plant_trains, [&](auto& trip) {
    return trip->idz == factory.zone && trip->idp == factory.id;
  }));
}

/// A part takes hours, so it is ordered while the small step before it is still to be researched.
static Ptr<descr_Techs> nextBigStep(const Wish& wish) {
  if (!wish.gun) return nullptr;
  // A big step already under research needs no more parts, so it yields nothing.
  bool isRunning = isUnderResearch(*wish.tech, wish.gun->save()->id);
  if (wish.tech->is_big_tech()) return isRunning ? nullptr : wish.tech;
  // The wish names the second of a pair of small steps, so the following id is the next candidate.
  // It may be missing or not be big, which the caller checks.
  return data().getTechById(wish.tech->id + 1);
}

std::vector<gm_Factory*> factoriesNeeded() {
  std::vector<gm_Factory*> needed;
  auto need = [&](const std::string& part, int count) {
    gm_Factory* factory = worldMap().getFactoryByDescription(data().getPlantDescriptionByDetailName(part));
    // An order is needed only if more parts are missing than trains are bringing, and a factory at
    // work can take none.
    if (!factory || !factory->save || factory->isWorking() || count <= partsOnTheWayFrom(*factory)) return;
    if (factory->curnode->distance_index < town().trainstation->level) needed.push_back(factory);
  };
  if (!QuestControl::self->isQuestFinished("z2q1_5")) return {};
  for (auto& task : openTasks("getUniqueDetail")) need(task->name, task->count);
  std::map<std::string, std::map<int, int>> wanted;  // of each part, by gun
  for (auto& wish : wishes()) {
    auto step = nextBigStep(wish);
    if (!step || !step->is_big_tech()) continue;
    // Keyed by the gun's id, so two wishes for the same gun count once. With 3 parts a gun and 4
    // held, the first gun asks for 3 - 4 = -1 and orders nothing; a second raises it to 6 - 4 = 2.
    // Each call to need() may list the same factory again.
    auto& byGun = wanted[step->detail_name];
    byGun[wish.gun->save()->id] = step->detail_count;
    need(step->detail_name, int(byGun.size()) * step->detail_count - bigDetailsHeld(*step));
  }
  // A full store takes no pay and keeps the station busy; an order makes room.
  if (player().isCoalFull() && town().trainstation->finishedTrainMission())
    for (auto& plant : data().plant_descriptions | std::views::reverse) need(plant->det_name, 1);
  return needed;
}

bool orderPart() {
  for (auto* factory : factoriesNeeded()) {
    auto& plant = *factory->description;
    // Some factories work from a base part, of which enough must be held before they take an
    // order.
    auto held = factory->baseItem ? player().getInventoryItem(plant.base_det_name) : nullptr;
    bool hasBase = !factory->baseItem || (held && held->count >= plant.base_details_amount);
    if (factory->isConquered() || !hasBase || etherium() < plant.etherium_price) continue;
    tapOnMap(*factory->object);
    awaitWindow("factorywindow");
    tapInWindow("button_claim");
    insist(factory->isWorking(), plant.name + " has taken no order");
    return true;
  }
  return false;
}

}  // namespace keeper
