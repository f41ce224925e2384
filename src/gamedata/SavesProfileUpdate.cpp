// What the wall clock brings about: fuel, research, trains, rests, buildings and the end of offers.
#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/Saves.hpp"
#include "gamedata/descr_Building.hpp"
#include "gamedata/descr_Cannon.hpp"
#include "gamedata/descr_Techs.hpp"
#include "gamedata/pi_TowerGlobal.hpp"
#include "guidance/QuestControl.hpp"
#include "guidance/TutorialControl.hpp"
#include "meta/armory/gui_windArmoryCarrier.hpp"
#include "meta/armory/gui_windCarrier.hpp"
#include "windows/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

// Measured against the game's clock, which isn't read anew here, so the checks of one update share
// the same moment. A stamp in the future gives a negative result.
static double secondsSince(double stamp) { return GameEnter::self->curdate - stamp; }

/// A running tutorial that waited for this goes on.
static void tellTutorial(const TutorialEvent& event) {
  auto tutorials = TutorialControl::self;
  if (zn_Level::TUTORIAL_MODE && tutorials && tutorials->onTutorialEvent(event) &&
      tutorials->current_tutorial)
    tutorials->current_tutorial->nextStep();
}

void SavesProfile::update() {
  refuel();
  finishFuelWork();
  finishResearch();
  finishTrainMissions();
  endRests();
  finishBuilding();
  dropExpiredOffers();
}

void SavesProfile::refuel() {
  double elapsed = secondsSince(lastFuelHarvesting);
  if (elapsed < double(Constants::FUEL_ADD_TIME)) return;
  // At least one period has passed, so this gives one unit or more: 2.5 periods make 2, 3.5 make
  // 4.
  float units = std::nearbyint(float(elapsed) / Constants::FUEL_ADD_TIME);  // halves to the even number
  // Fills up with whole units: with 10.5 of 12 in the tank, 3 more become 1. A tank above its
  // maximum gives a negative number here, which the next line turns into 0.
  if (player->energy + units > player->energyMax()) units = std::trunc(player->energyMax() - player->energy);
  player->energy += std::max(units, 0.f);
  // Moves on even when nothing fitted, so a full tank gathers no credit for later.
  lastFuelHarvesting = GameEnter::self->curdate;
  Saves::save();
}

void SavesProfile::finishFuelWork() {
  if (!fuelwork) return;
  size_t option = size_t(fuelwork->n);
  // A number outside the table, a negative one too, skips this block: the order is cleared at once
  // and gives nothing.
  if (option < Constants::FUEL_TIME.size()) {
    if (secondsSince(fuelwork->t) < double(Constants::FUEL_TIME[option])) return;
    player->addEnergy(Constants::FUEL_AMOUNT[option], true);  // it was paid for, whatever the tank holds
  }
  fuelwork = nullptr;
  Saves::save();
}

void SavesProfile::finishResearch() {
  if (!techwork) return;
  GameEnter& game = *GameEnter::self;
  auto tech = game.getTechById(techwork->id);
  // An unknown tech has no time to wait for; it goes on to the error below and its record is
  // removed, so the message isn't repeated on every update.
  if (tech && secondsSince(techwork->time) < tech->time) return;

  bool ofTower = techwork->cid == -1;
  auto cannon = ofTower ? nullptr : game.getSaveCannonById(techwork->cid);
  if (tech && (ofTower ? tech->is_tower_tech() : bool(cannon)))
    applyResearch(tech, cannon);
  else
    logError("the research of tech " + std::to_string(techwork->id) + " has lost its object");
  techwork = nullptr;
  Saves::save();
}

// A null cannon means the tower, whose techs are kept with the player.
void SavesProfile::applyResearch(const Ptr<descr_Techs>& tech, const Ptr<pi_CannonGlobal>& cannon) {
  GameEnter& game = *GameEnter::self;
  if (cannon) {
    if (tech->is_big_tech()) cannon->setNewBigTech(*tech);
    cannon->getTechs().push_back(tech->id);
  } else {
    auto& techs = player->towerTechs;
    techs.push_back(tech->id);
    auto has = [&](int id) { return std::find(techs.begin(), techs.end(), id) != techs.end(); };
    if (has(77) && has(83)) updateAchievement(15, 0);
  }
  // The tech must be in its list by now, as this adds what is new there; the repair below then
  // comes after the new effects.
  game.reCalculateTechBonuses();
  log("Tech was succesfully done");
  if (tech->hasEffect("twHealth")) game.tower->restoreHealth(pi_TowerGlobal::fullRepair);

  if (auto screens = zn_ScreensControl::self) {
    if (!tech->is_tower_tech() && screens->isOnScreen("carrArmory"))
      gui_windArmoryCarrier::self->finishWork(cannon, tech);
    if (tech->is_tower_tech() && screens->isOnScreen("carrier")) gui_windCarrier::self->finishWork(tech);
  }

  quest_Event learned("finishTechExp");
  learned.name = cannon ? cannon->cannonline() : "tower";
  learned.result = int(tech->min_exp);
  tellQuests(learned);
  // The event that carries the tech's id goes out for the tower alone.
  if (cannon) return;
  quest_Event finished("finishTech");
  finished.result = tech->id;
  tellQuests(finished);
}

/// The mission that the zone offers now; none while the map has not been made.
static Ptr<TrainMission> missionOfZone(int id) {
  // The conversion makes a negative id too large for the list, so it yields no mission as well.
  if (!gm_Main::self || size_t(id) >= gm_Main::self->zones.size()) return nullptr;
  auto zone = gm_Main::self->zones[size_t(id)];
  return zone && zone->trmission && zone->trmission->save ? zone->trmission : nullptr;
}

void SavesProfile::finishTrainMissions() {
  auto works = trainworks;  // tutorial and station may change the list
  for (auto& work : works) {
    // A work already marked as finished is passed over; one without a mission stays as it is and
    // is tried again at the next update.
    auto mission = work->time == tripFinished ? nullptr : missionOfZone(work->id);
    if (!mission || secondsSince(work->time) < double(mission->save->t)) continue;
    TutorialEvent arrived;
    arrived.type = "trmission_finished";
    arrived.count = work->ch;
    tellTutorial(arrived);
    // The mark keeps the next update from reporting the same train again. The copied list shares
    // its works with the saved one, so it is set there too.
    work->time = tripFinished;
    if (zn_GameControl::self && zn_GameControl::self->trainstation)
      zn_GameControl::self->trainstation->addMissionToFinish(mission, false);
  }
}

void SavesProfile::endRests() {
  // Here the stamp is the end of the rest, not its start: a character is ready once the clock has
  // passed it.
  for (auto& character : {victor, elizabeth, vor})
    if (character->st == sav_Chr::Resting && secondsSince(character->time) > 0)
      character->st = sav_Chr::Ready;
}

void SavesProfile::finishBuilding() {
  auto city = zn_GameControl::self;
  if (!buildwork || !city) return;
  auto record = getBuildingSaveByName(buildwork->n);
  auto building = city->getBuildingByName(buildwork->n);
  auto upgrade = building->description->getNextUpdate(record->l);
  if (!upgrade) {
    logError("there is nothing to build at '" + buildwork->n + "'");
    record->s = 1;
    buildwork = nullptr;
    return Saves::save();
  }
  // Stands before the time check, so that construction has begun before it is stopped below, even
  // when the time ran out while there was no city.
  if (!building->building_yard) building->startConstruction();
  if (secondsSince(buildwork->time) < double(upgrade->time)) return;

  // The level goes up first because the Storage check below asks about the new one: the armory is
  // refreshed only when no further upgrade is left.
  ++record->l;
  record->s = 1;
  record->t = GameEnter::self->curdate;
  building->stopConstruction();
  building->level = record->l;
  if (building->description->name == "Storage" && gui_windArmoryCarrier::self &&
      !building->description->getNextUpdate(record->l))
    gui_windArmoryCarrier::self->UpdateTurretsCover();
  if (city->checkCityFullyUpgraded()) updateAchievement(14, 0);
  TutorialEvent complete;
  complete.type = "building_complete";
  complete.value = record->n.value_or("");
  tellTutorial(complete);
  buildwork = nullptr;
  tellQuests(quest_Event("upgradeBuilding"));
  Saves::save();
}

void SavesProfile::dropExpiredOffers() {
  // With nothing removed it ends here, which spares the buttons and the save on ordinary updates.
  if (std::erase_if(actions, [](auto& offer) { return secondsSince(offer->t) > offer->tl; }) == 0) return;
  refreshOfferButtons();
  Saves::save();
}
