/*
 * Matches trains to the saved errands and factory trips, runs them frame by frame and keeps a few
 * zeppelins in the air. A record without a train gets an idle one from trains, or a new one if
 * none fits; it joins active_trains and loadPath sets it on its way. A factory trip ends in two
 * steps: setPlantTrainToFinish marks the record and passes it to the station, and finishPlantWork
 * later erases it and pays out.
 */
#include "worldmap/trains/gm_TrainPool.hpp"

#include "city/zn_GameControl.hpp"
#include "engine/core/text.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "shell/Utilities.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/views/gm_Ship.hpp"
#include "worldmap/trains/views/gm_TrainSmoke.hpp"
#include "worldmap/trains/views/gm_Wagon.hpp"
#include "worldmap/trains/views/gm_Zeppeling.hpp"
#include "worldmap/zones/gm_Factory.hpp"

REGISTER(gm_TrainPool)

static size_t journeysSaved() {
  return Saves::curSaves->trainworks.size() + Saves::curSaves->plant_trains.size();
}

static Ref<gm_Train> firstTrain(const std::vector<Ref<gm_Train>>& trains, auto fits) {
  auto found = std::ranges::find_if(trains, [&](auto& train) { return fits(*train); });
  return found == trains.end() ? nullptr : *found;
}

static auto carries(int ch) {
  // A train that has no character never fits, and the id is captured by value, so the test may
  // outlive this call.
  return [ch](const gm_Train& train) { return train.character_save && train.character_save->id == ch; };
}

void gm_TrainPool::gUpdate() {
  // Trains move by frames, and none pass while the machine sleeps or the game is in the background.
  constexpr double longestFrame = 2;
  double now = GameEnter::self->curdate;
  // The absolute value also catches a clock set back. With a last step at 100, a frame at 101 just
  // runs on, while one at 103 or 97 places the trains anew.
  if (std::abs(now - std::exchange(lastStep_, now)) > longestFrame) reCalculateTrainsPositions();

  // This comes before the updates, so that a new record's train already moves in the same frame.
  checkTrainsAmount();
  // The index and the size read afresh allow for growth, where an iterator could be left dangling
  // by a reallocation.
  for (size_t i = 0; i < active_trains.size(); ++i) active_trains[i]->gUpdate();  // an arrival may add one
  manageZeppelings();
}

// --- a train for every record -----------------------------------------------------------------------

void gm_TrainPool::checkTrainsAmount() {
  // Usually the work ends here. An errand that got no train below keeps the count short, so it is
  // tried again on the next frame.
  if (active_trains.size() >= journeysSaved()) return;
  for (auto& work : Saves::curSaves->trainworks)
    if (!getActiveTrainForCharacter(work->ch)) addTrainToTrainWork(work);
  for (auto& trip : Saves::curSaves->plant_trains)
    if (!getActiveTrainForPlantWork(trip)) addTrainToPlantWork(trip);
}

void gm_TrainPool::addTrainToTrainWork(const Ptr<sav_TRWork>& work) {
  // The lookup's answer is compared with the id asked for, so getting a different character counts
  // as unknown.
  bool known = TrainCharacterControl::getCharById(work->ch)->id == work->ch;
  if (!known || !TrainCharacterControl::offerOf(*work)) return;  // a zone without an offer soon makes one
  log("AddedTrain to trwork " + toText(work->ch) + " " + toText(work->id));
  // A character gets back the train made for them earlier, since its icon was set to that
  // character when it was created.
  auto train = GetTrainForCharacter(work->ch);
  if (!train)
    train =
        createTrain("trMis" + toText(trmis_counter++), "wag_pass", TrainCharacterControl::nameOf(work->ch));
  active_trains.push_back(train);
  train->loadPath(nullptr);
}

void gm_TrainPool::addTrainToPlantWork(const Ptr<sav_TRPlant>& trip) {
  log("AddedTrain to " + toText(trip->idp) + " " + toText(trip->idz));
  // Errand trains are passed over even when idle, because they belong to their characters; any
  // idle factory train will do.
  auto train = firstTrain(trains, [](auto& idle) { return !idle.train_mission_train && !idle.inmission; });
  if (!train) {
    train = createTrain("trPlant" + toText(trplant_counter++), "wag_bigcoal", "details_small");
    log("Train of plant was created");
  }
  active_trains.push_back(train);
  train->loadPath(trip);
}

Ref<gm_Train> gm_TrainPool::createTrain(std::string name, const char* wagon, const char* rider) {
  auto spawn = [&](const char* part) { return world().spawn(part, train_wrapper); };
  auto train = spawn("train")->get<gm_Train>();
  train->object->name = std::move(name);
  // This is the order behind the locomotive. Coal comes first, so the wagon at index 1, where the
  // icon rides, is of the kind asked for.
  for (const char* kind : {"wag_coal", wagon, wagon}) train->wagons.push_back(spawn(kind)->get<gm_Wagon>());
  train->ship = spawn("ship")->get<gm_Ship>();
  if (train->smoke) train->smoke->train_wrapper = train_wrapper;
  auto icon = spawn("gm_character_icon")->get<gm_characterIcon>();
  icon->setCharname(rider);
  train->initialize(icon);
  return trains.emplace_back(train);
}

void gm_TrainPool::reCalculateTrainsPositions() {
  // The loop runs over a copy, so that a train may leave active_trains during loadPath without
  // upsetting it.
  for (auto& train : std::vector(active_trains)) train->loadPath(train->plantwork_save);
}

void gm_TrainPool::reloadPlantTrains() {
  for (auto& train : std::vector(active_trains))
    if (!train->train_mission_train) train->loadPath(train->plantwork_save);
}

Ref<gm_Train> gm_TrainPool::getActiveTrainForCharacter(int ch) const {
  return firstTrain(active_trains, carries(ch));
}

Ref<gm_Train> gm_TrainPool::GetTrainForCharacter(int ch) const {
  return firstTrain(trains, carries(ch));  // nobody has two
}

Ref<gm_Train> gm_TrainPool::getActiveTrainForPlantWork(const Ptr<sav_TRPlant>& trip) const {
  // Without the test for null, a null trip would match any active train that has no factory trip.
  return firstTrain(active_trains, [&](auto& train) { return trip && train.plantwork_save == trip; });
}

// The train stays in trains, where a later record can pick it up again.
void gm_TrainPool::removeTrainFromActive(gm_Train* train) { std::erase(active_trains, train); }

void gm_TrainPool::checkAchievement() {
  // Errands and factory trips count together, so three of one and two of the other are enough.
  if (journeysSaved() > 4) Saves::curSaves->updateAchievement(Medal::FiveTrains, 0);
}

// --- factory trips ----------------------------------------------------------------------------------

Ref<gm_Factory> gm_TrainPool::factoryOf(const sav_TRPlant& trip) {
  auto zone = gm_Main::getZoneFromId(trip.idz);
  return zone ? zone->getFactoryById(trip.idp) : nullptr;
}

void gm_TrainPool::setPlantTrainToFinish(gm_Train* train) {
  auto trip = train->plantwork_save;
  if (!trip) return;
  // Only the first call for a trip writes the save; a repeated one finds the time already at
  // tripFinished.
  if (std::exchange(trip->time, tripFinished) != tripFinished) Saves::save();
  if (trip->idz == 2 && trip->idp == 0) tellTutorial({"trpmission_finished"});
  zn_GameControl::self->trainstation->addMissionToFinish(trip, false);
  train->hideTrainAndWagons();
}

// The trip is taken by value, so the record stays alive after it is erased from the save and its
// factory can still be looked up.
Ptr<descr_Item> gm_TrainPool::finishPlantWork(Ptr<sav_TRPlant> trip) {
  if (auto train = getActiveTrainForPlantWork(trip)) {
    log("PLTRAIN: " + train->object->name + " for mis uid " + toText(trip->uid));
    train->clearFromMission();
  }
  // First, or whoever hears of the delivery and counts the trains would find the trip without one.
  bool waited = std::erase(Saves::curSaves->plant_trains, trip) > 0;
  auto factory = factoryOf(*trip);
  // Only a trip that was still in the save pays out, so a second call for the same one gives
  // nothing.
  auto detail = waited && factory ? GameEnter::self->getItemByName(factory->description->det_name) : nullptr;
  if (!detail) return nullptr;
  PlayerInfo::self->addBigDetail(*detail);
  upstairs::tellQuests("getUniqueDetail", detail->name, 1);
  tellTutorial({"get_trp_reward"});
  return detail;
}

// --- zeppelins --------------------------------------------------------------------------------------

void gm_TrainPool::manageZeppelings() {
  if (!gm_Main::getZoneFromId(2)->isOpened) return;
  // The loop below also ends when no zeppelin can be made; otherwise it would spin forever on
  // zones with too few towns.
  size_t wanted = gm_Main::getZoneFromId(5)->isOpened ? 3 : 2;
  while (zeppelings.size() < wanted && createZeppeling()) continue;
  for (auto& zeppelin : zeppelings) {
    zeppelin->vUpdate();
    if (zeppelin->onDelete) world().destroy(zeppelin->object);
  }
  // The references to destroyed zeppelins are dropped after the loop, as erasing within it would
  // invalidate its iterators. The next frame fills the gaps.
  std::erase(zeppelings, nullptr);
}

bool gm_TrainPool::createZeppeling() {
  // They keep to one region: the first seven zones, one of the next four, or the far east.
  int last = Utilities::randomInt(0, float(std::min(gm_Main::self->getLastOpenedZone()->zoneNumber, 13) + 1));
  // A draw of 4 takes towns from zones 0 to 4, a draw of 9 from zone 9 alone, and a draw of 13
  // from zones 11 to 13.
  int first = last < 7 ? 0 : std::min(last, 11);
  std::vector<vec3> towns;
  for (int zone = first; zone <= last; ++zone)
    for (auto& town : gm_Main::getZoneFromId(zone)->trainMissionPoints) towns.push_back(town->object->pos());
  if (towns.size() < 2) return false;

  auto draw = [&] {
    auto town = towns.begin() + Utilities::randomInt(0, float(towns.size()));
    vec3 place = *town;
    // A drawn town leaves the list, so the flight can't end at the town where it starts; hence the
    // need for two.
    towns.erase(town);
    return place;
  };
  vec3 from = draw();
  placeZeppeling(from, draw());
  return true;
}

void gm_TrainPool::placeZeppeling(vec3 from, vec3 to) {
  auto zeppelin = world().spawn("gm_zeppeling", train_wrapper)->get<gm_Zeppeling>();
  zeppelin->startMovingGlobal(from, to);
  zeppelings.push_back(zeppelin);
}
