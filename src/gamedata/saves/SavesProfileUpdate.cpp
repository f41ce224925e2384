// What the wall clock brings about: fuel, research, trains, rests, buildings and the end of offers.
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"

// Negative for a stamp that lies ahead, so the steps below take it as not yet due.
static double secondsSince(double stamp) { return GameEnter::self->curdate - stamp; }

/// Whatever ends here may end under an open window.
static void saveAndShow() {
  Saves::save();
  upstairs::refreshWindows();
}

// Each step finds out for itself whether anything is due, and clears, marks or stamps anew what it
// has finished. That is why it can run every frame without completing a thing twice.
void SavesProfile::update() {
  refuel();
  finishFuelWork();
  finishResearch();
  finishTrainMissions();
  endRests();
  finishBuilding();
  dropExpiredOffers();
}

void SavesProfile::pullStampsOutOfTheFuture() {
  constexpr double longestQueue = 180;  // an errand's start lies ahead while it waits for its turn to leave
  constexpr double longestRest =
      std::max(Constants::TRAIN_CHARACTER_WAIT_MOBILE, Constants::TRAIN_CHARACTER_WAIT_PC);
  double now = GameEnter::self->curdate;
  bool changed = false;
  // A stamp too far ahead becomes now, so its wait starts afresh. At 1000 with 180 allowed, 1150
  // stays and 1200 becomes 1000.
  auto pull = [&](double& stamp, double allowed = 0) {
    if (stamp <= now + allowed) return;
    stamp = now;
    changed = true;
  };
  for (double* stamp : {&lastFuelHarvesting, &last_wheel_pickup, &lastRateUs, &last_ultrapack_time,
                        &last_gems_time, &last_starterpack_time})
    pull(*stamp);
  // Only the even entries are stamps; the odd ones are delays and must stay as they are.
  for (size_t sale = 0; sale < last_ged_action.size(); sale += 2) pull(last_ged_action[sale]);
  last_daily_pickup = std::min(last_daily_pickup, GameEnter::self->curdate_day);
  for (auto& quarter : {railGold, middleGold, highGold}) {
    // At 1000 with dt 300 the stamp may be 700 at the latest. Setting it to now instead would lose
    // the time already counted in dt.
    double latest = now - quarter->dt;  // what it has gathered stays
    if (quarter->t <= latest) continue;
    quarter->t = latest;
    changed = true;
  }
  if (fuelwork) pull(fuelwork->t);
  if (techwork) pull(techwork->time);
  if (buildwork) pull(buildwork->time);
  for (auto& offer : actions) pull(offer->t);
  for (auto& region : global_zones)
    if (region->trmission) pull(region->trmission->gt);
  for (auto& work : trainworks) pull(work->time, longestQueue);
  for (auto& trip : plant_trains) pull(trip->time);
  for (auto& factory : factories) pull(factory->t);
  // Here time is the end of the rest, not its start, so it may rightly lie ahead by the longest
  // rest.
  for (auto& character : {victor, elizabeth, vor})
    if (character->st == sav_Chr::Resting) pull(character->time, longestRest);
  if (changed) Saves::save();
}

void SavesProfile::refuel() {
  double elapsed = secondsSince(lastFuelHarvesting);
  if (elapsed < double(Constants::FUEL_ADD_TIME)) return;
  // At 2.5 times FUEL_ADD_TIME this gives 2 units, at 3.5 times 4. The stamp is then set to now,
  // so the rest of the interval is not carried over.
  float units = std::nearbyint(float(elapsed) / Constants::FUEL_ADD_TIME);  // halves to the even number
  // Only whole units are added up to the limit: with 9.5 of 12 and 5 due, 2 go in and the tank
  // holds 11.5.
  if (player->energy + units > player->energyMax()) units = std::trunc(player->energyMax() - player->energy);
  // Bought fuel can lift the tank above its limit, which makes units negative here; the lower
  // bound of 0 keeps that surplus.
  player->energy += std::max(units, 0.f);
  lastFuelHarvesting = GameEnter::self->curdate;
  Saves::save();
}

void SavesProfile::finishFuelWork() {
  if (!fuelwork) return;
  size_t option = size_t(fuelwork->n);
  // An option outside the table, which includes a negative one after the cast, ends the work at
  // once without fuel. FUEL_AMOUNT is read with the same index and must be at least as long as
  // FUEL_TIME.
  if (option < Constants::FUEL_TIME.size()) {
    if (secondsSince(fuelwork->t) < double(Constants::FUEL_TIME[option])) return;
    player->addEnergy(Constants::FUEL_AMOUNT[option], true);  // it was paid for, whatever the tank holds
  }
  fuelwork = nullptr;
  upstairs::fuelWorkFinished();
  saveAndShow();
}

void SavesProfile::finishResearch() {
  if (!techwork) return;
  GameEnter& game = *GameEnter::self;
  auto tech = game.getTechById(techwork->id);
  if (tech && secondsSince(techwork->time) < tech->time) return;

  // A cid of -1 stands for the tower; any other is the id of a cannon.
  bool ofTower = techwork->cid == -1;
  auto cannon = ofTower ? nullptr : game.getSaveCannonById(techwork->cid);
  // If the tech or the cannon is gone, or a tech not meant for the tower was begun on it, the work
  // is logged and dropped; otherwise it would keep the place of the next research forever.
  if (tech && (ofTower ? tech->is_tower_tech() : bool(cannon)))
    applyResearch(tech, cannon);
  else
    logError("the research of tech " + std::to_string(techwork->id) + " has lost its object");
  techwork = nullptr;
  saveAndShow();
}

void SavesProfile::applyResearch(const Ptr<descr_Techs>& tech, const Ptr<pi_CannonGlobal>& cannon) {
  GameEnter& game = *GameEnter::self;
  if (cannon) {
    if (tech->is_big_tech()) cannon->setNewBigTech(*tech);
    cannon->getTechs().push_back(tech->id);
  } else {
    auto& techs = player->towerTechs;
    techs.push_back(tech->id);
    auto has = [&](int id) { return std::find(techs.begin(), techs.end(), id) != techs.end(); };
    // Whichever of the two comes second completes the pair, so their order doesn't matter.
    if (has(77) && has(83)) updateAchievement(Medal::TowerResearched, 0);
  }
  // Has to follow the additions to the lists above, so that the new tech is among those counted,
  // and to precede the repair of the tower.
  game.reCalculateTechBonuses();
  log("Tech was succesfully done");
  if (tech->hasEffect("twHealth")) game.tower->restoreHealth(pi_TowerGlobal::fullRepair);

  upstairs::researchFinished(tech, cannon);
  upstairs::tellQuests("finishTechExp", cannon ? cannon->cannonline() : "tower", int(tech->min_exp));
  if (!cannon) upstairs::tellQuests("finishTech", "", tech->id);
}

void SavesProfile::finishTrainMissions() {
  auto works = trainworks;  // tutorial and station may change the list
  for (auto& work : works) {
    // No time means there is nothing to wait for: the errand is home already, or errandTime knows
    // none for it.
    auto takes = work->time == tripFinished ? std::nullopt : upstairs::errandTime(work->id);
    if (!takes || secondsSince(work->time) < *takes) continue;
    upstairs::tellTutorial("trmission_finished", "", work->ch);
    // Marked before errandReturned, so whoever looks at the errand from there finds it finished,
    // and the next frame passes over it.
    work->time = tripFinished;
    upstairs::errandReturned(work->id);
  }
}

void SavesProfile::endRests() {
  // No save is needed for this: a file that still says Resting is put right by the next update,
  // since the end of the rest is stored with it.
  for (auto& character : {victor, elizabeth, vor})
    if (character->st == sav_Chr::Resting && secondsSince(character->time) > 0)
      character->st = sav_Chr::Ready;
}

void SavesProfile::finishBuilding() {
  if (!buildwork || !upstairs::hasBuildings()) return;
  auto record = getBuildingSaveByName(buildwork->n);
  auto description = upstairs::describeBuilding(buildwork->n);
  auto upgrade = description->getNextUpdate(record->l);
  // Without a next level the work could never end, so it is dropped and the building released.
  if (!upgrade) {
    logError("there is nothing to build at '" + buildwork->n + "'");
    record->s = 1;
    buildwork = nullptr;
    return Saves::save();
  }
  // Comes before the test of the time, so the yard is shown all the while the work lasts.
  upstairs::showBuildingYard(buildwork->n);
  if (secondsSince(buildwork->time) < double(upgrade->time)) return;

  // The level is raised first because the calls below go by the new one: if Storage goes from 3 to
  // 4 and nothing follows 4, gunPlacesChanged is called.
  ++record->l;
  record->s = 1;
  record->t = GameEnter::self->curdate;
  upstairs::buildingFinished(buildwork->n, record->l);
  if (description->name == "Storage" && !description->getNextUpdate(record->l)) upstairs::gunPlacesChanged();
  if (upstairs::isCityFullyUpgraded()) updateAchievement(Medal::TownComplete, 0);
  upstairs::tellTutorial("building_complete", record->n.value_or(""));
  // Not earlier, since its name is used up to here, and not after the save, or the finished work
  // would be stored as still going on.
  buildwork = nullptr;
  upstairs::tellQuests("upgradeBuilding");
  saveAndShow();
}

void SavesProfile::dropExpiredOffers() {
  // An offer with tl 3600 is still there at 3600 seconds and goes just after. When none is
  // removed, nothing is announced or saved, which matters in a step that runs every frame.
  if (std::erase_if(actions, [](auto& offer) { return secondsSince(offer->t) > offer->tl; }) == 0) return;
  upstairs::offersChanged();
  Saves::save();
}
