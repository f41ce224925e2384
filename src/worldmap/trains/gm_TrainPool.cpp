#include "worldmap/trains/gm_TrainPool.hpp"

#include "city/zn_GameControl.hpp"
#include "engine/core/text.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Plant.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "shell/Utilities.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/views/gm_Ship.hpp"
#include "worldmap/trains/views/gm_TrainSmoke.hpp"
#include "worldmap/trains/views/gm_Wagon.hpp"
#include "worldmap/trains/views/gm_Zeppeling.hpp"

REGISTER(gm_TrainPool)

[[maybe_unused]] static size_t journeysSaved() {
  return Saves::curSaves->trainworks.size() + Saves::curSaves->plant_trains.size();
}

[[maybe_unused]] static Ref<gm_Train> firstTrain(const std::vector<Ref<gm_Train>>& trains, auto fits) {
  auto found = std::ranges::find_if(trains, [&](auto& train) { return fits(*train); });
  return found == trains.end() ? nullptr : *found;
}

[[maybe_unused]] static auto carries(int ch) {
  return [ch](const gm_Train& train) { return train.character_save && train.character_save->id == ch; };
}

void gm_TrainPool::gUpdate() {
  checkTrainsAmount();
  for (size_t i = 0; i < active_trains.size(); ++i) active_trains[i]->gUpdate();  // an arrival may add one
  manageZeppelings();
}

// --- a train for every record -----------------------------------------------------------------------

void gm_TrainPool::checkTrainsAmount() {
  if (active_trains.size() >= journeysSaved()) return;
  for (auto& work : Saves::curSaves->trainworks)
    if (!getActiveTrainForCharacter(work->ch)) addTrainToTrainWork(work);
  for (auto& trip : Saves::curSaves->plant_trains)
    if (!getActiveTrainForPlantWork(trip)) addTrainToPlantWork(trip);
}

void gm_TrainPool::addTrainToTrainWork(const Ptr<sav_TRWork>& work) {
  bool known = TrainCharacterControl::getCharById(work->ch)->id == work->ch;
  if (!known || !TrainCharacterControl::offerOf(*work)) return;  // a zone without an offer soon makes one
  log("AddedTrain to trwork " + toText(work->ch) + " " + toText(work->id));
  auto train = GetTrainForCharacter(work->ch);
  if (!train)
    train =
        createTrain("trMis" + toText(trmis_counter++), "wag_pass", TrainCharacterControl::nameOf(work->ch));
  active_trains.push_back(train);
  train->loadPath(nullptr);
}

void gm_TrainPool::addTrainToPlantWork(const Ptr<sav_TRPlant>& trip) {
  log("AddedTrain to " + toText(trip->idp) + " " + toText(trip->idz));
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
  for (const char* kind : {"wag_coal", wagon, wagon}) train->wagons.push_back(spawn(kind)->get<gm_Wagon>());
  train->ship = spawn("ship")->get<gm_Ship>();
  if (train->smoke) train->smoke->train_wrapper = train_wrapper;
  auto icon = spawn("gm_character_icon")->get<gm_characterIcon>();
  icon->setCharname(rider);
  train->initialize(icon);
  return trains.emplace_back(train);
}

void gm_TrainPool::reCalculateTrainsPositions() {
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
  return firstTrain(active_trains, [&](auto& train) { return trip && train.plantwork_save == trip; });
}

void gm_TrainPool::removeTrainFromActive(gm_Train* train) { std::erase(active_trains, train); }

void gm_TrainPool::checkAchievement() {
  if (journeysSaved() > 4) Saves::curSaves->updateAchievement(12, 0);
}

// --- factory trips ----------------------------------------------------------------------------------

Ref<gm_Factory> gm_TrainPool::factoryOf([[maybe_unused]] const sav_TRPlant& trip) {
  return nullptr;
}  // PENDING trains

void gm_TrainPool::setPlantTrainToFinish([[maybe_unused]] gm_Train* train) {}  // PENDING trains

Ptr<descr_Item> gm_TrainPool::finishPlantWork([[maybe_unused]] Ptr<sav_TRPlant> trip) {
  return nullptr;
}  // PENDING trains

// --- zeppelins --------------------------------------------------------------------------------------

void gm_TrainPool::manageZeppelings() {}  // PENDING trains

bool gm_TrainPool::createZeppeling() { return false; }  // PENDING trains

void gm_TrainPool::placeZeppeling(vec3 from, vec3 to) {
  auto zeppelin = world().spawn("gm_zeppeling", train_wrapper)->get<gm_Zeppeling>();
  zeppelin->startMovingGlobal(from, to);
  zeppelings.push_back(zeppelin);
}
