/*
 * Picks the next battle for an automatic player, prepares it through the game's own windows and
 * sees it through to its result. Battles::setOut takes the point that choose finds, mounts the
 * guns and starts the level; Battles::fight then either has it played or settles it by firepower.
 * The two are tied by marker_ and LevelManager::activeLevel, so setOut has to come first. A loss
 * is noted in lostWith_ under the marker, and dares refuses that point until the firepower has
 * grown.
 */
#include "campaign/battles.hpp"

#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/outfits.hpp"
#include "battle/player.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "campaign/trains.hpp"
#include "campaign/wishes.hpp"
#include "city/zn_Level.hpp"
#include "engine/ui/widgets.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "guidance/quests/questPlaces.hpp"
#include "meta/armory/loadout/gui_ArmoryCell.hpp"
#include "meta/armory/loadout/gui_windArmoryBriefing.hpp"
#include "meta/briefing/GunDemand.hpp"
#include "meta/briefing/bonuses/gui_bonusCell.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"
#include "worldmap/zones/gm_Factory.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

namespace keeper {

// Opens one zone at most per call and skips those for which level or gold do not suffice. False
// means that nothing was opened.
bool openZone() {
  for (auto& task : openTasks("enterZone")) {
    auto zone = gm_Main::getZoneFromId(task->zone);
    if (player().level < zone->levelprice || goldToSpend() < zone->moneyprice) continue;
    tapOnMap(*zone->zonelock->object);
    awaitWindow("openzoneWindow");
    tapInWindow("button_explore");
    insist(zone->isOpened, "zone " + toText(task->zone) + " stays shut");
    return true;
  }
  return false;
}

// --- the guns ---------------------------------------------------------------------------------------

using Guns = std::vector<Ptr<pi_CannonGlobal>>;

/// In the order of the expected tower, which gives both sides every family. The weakest stay at home.
static Guns gunsFor(const std::string& demands) {
  Guns guns;
  for (auto* family : families)
    for (auto& gun : gunsOf(family))
      if (!std::ranges::count(guns, gun)) guns.push_back(gun);
  // Pairs compare their first part first, so a gun that the mission demands outranks any other:
  // (true, 0) beats (false, 9). Only between equals does the number of techs decide. Erasing the
  // least keeps the order of the rest.
  auto merit = [&](auto& gun) {
    auto asksFor = [&](auto& demand) { return demand.isMetBy(*gun); };
    return std::pair(std::ranges::any_of(GunDemand::listedIn(demands), asksFor), gun->getTechs().size());
  };
  while (int(guns.size()) > 2 * data().tower->floors()) guns.erase(std::ranges::min_element(guns, {}, merit));
  return guns;
}

// With no demands listed this is true, even for a player without guns.
static bool hasGunsFor(const LevelManager& point) {
  return std::ranges::all_of(GunDemand::listedIn(point.guns_requirements), [](auto& demand) {
    return std::ranges::any_of(data().cannons, [&](auto& gun) { return demand.isMetBy(*gun); });
  });
}

static void mount(const Guns& guns) {
  auto& armory = *gui_windArmoryBriefing::self;
  // Counts the places from the start that already hold the right gun, and these are left alone.
  // With A, C on the tower and A, B, C wanted it is 1: C is taken off, then B and C are mounted in
  // order.
  size_t right = 0;
  while (right < guns.size() && armory.towercells[right]->cannon == guns[right]) ++right;
  for (size_t place = right; place < armory.towercells.size(); ++place)
    if (armory.towercells[place]->cannon) tap(*armory.towercells[place]->object);
  for (size_t place = right; place < guns.size(); ++place) {
    for (auto& cell : armory.turretcells)
      if (cell->cannon == guns[place]) tap(*cell->backSprite->object);
    insist(armory.towercells[place]->cannon == guns[place], "a gun was not mounted");
  }
}

static void tryAllBonusesOnce() {
  constexpr int lastToCome = 2, easilySpared = 10000;
  if (hasEarned(Medal::AllBonuses) || !profile().isBonusUnlocked(lastToCome) || goldToSpend() < easilySpared)
    return;
  for (auto* cell : screens().getTopWindow()->object->all<gui_bonusCell>()) {
    if (!cell->isPermanent || cell->permanent_selected) continue;
    // An active add button means there is none in stock, so one is bought and confirmed before the
    // cell can be chosen.
    if (cell->button_add->active()) {
      tap(*cell->button_add);
      awaitWindow("yesno");
      tapInWindow("btn_ok");
      awaitWindow("bonuses");
    }
    if (!cell->permanent_selected) tap(*cell->ok_back);
  }
}

// --- which battle -----------------------------------------------------------------------------------

static void addRaidsOf(int zone, std::vector<LevelManager*>& points) {
  for (auto& point : gm_Main::getZoneFromId(zone)->randomMissionPoints)
    if (point->isReadyForRandomMission()) points.push_back(point);
}

static std::vector<LevelManager*> battlesOfTheQuests() {
  std::vector<LevelManager*> points;
  for (auto& task : openTasks()) {
    // A task without a zone has a negative number and is skipped, as is one whose zone is still
    // shut.
    auto zone = task->zone >= 0 ? gm_Main::getZoneFromId(task->zone) : nullptr;
    if (!zone || !zone->isOpened) continue;
    if (task->type == "playBattleMission") points.push_back(storyPointOf(*task));
    if (task->type == "liberateRandomPoint") points.push_back(zone->getRandomPointFromId(task->count));
    if (task->type == "playRandomMission") addRaidsOf(task->zone, points);
  }
  return points;
}

static bool isLongWatchUntried(const LevelManager& point) {
  return point.type == LevelDecriptor::Endless && point.state != 0 && !hasEarned(Medal::LongWatch);
}

static void addFactoriesNeverFreed(std::vector<LevelManager*>& points) {
  for (auto& zone : worldMap().zones)
    for (auto& factory : zone->factoryPoints)
      if (factory->isConquered() && !zone->hasWonRaidAt(factory->random_point_id))
        points.push_back(factory->factory_mission);
}

/// Far behind the front raids are left standing, so that new ones strike where they pay.
static std::vector<LevelManager*> battlesWorthFighting() {
  // The order is the priority, for choose takes the first point that it dares: quests first, then
  // factories, story points and raids.
  auto points = battlesOfTheQuests();
  addFactoriesNeverFreed(points);
  for (auto* factory : factoriesNeeded())
    if (factory->isConquered()) points.push_back(factory->factory_mission);
  for (auto& zone : worldMap().zones)
    for (auto& point : zone->storyMissionPoints)
      if (point->isWaitingToBeWon() || isLongWatchUntried(*point)) points.push_back(point);
  int front = std::min(newestZone(), gm_ZoneButton::raidedFirst);
  // Only the front and the zone behind it: with the front at 5 these are 5 and 4, with the front
  // at 0 just 0.
  for (int zone = front; zone >= std::max(front - 1, 0); --zone) addRaidsOf(zone, points);
  return points;
}

bool Battles::dares(const LevelManager& point) const {
  auto lostBefore = lostWith_.find(point.object->name);
  // Strictly more firepower than at the last defeat is needed, so the same guns do not lose the
  // same battle twice.
  return hasGunsFor(point) && (lostBefore == lostWith_.end() || firepower() > lostBefore->second);
}

LevelManager* Battles::choose() const {
  // The first battle dared settles the matter. If energy is short for it, the answer is none
  // rather than a lesser one, which would use up the energy being saved.
  for (auto* point : battlesWorthFighting())
    if (dares(*point)) return player().energy >= float(point->energyCost) ? point : nullptr;
  return nullptr;
}

bool Battles::setOut() {
  auto* point = choose();
  // The money for repairs must be there before setting out, since the tower is repaired on the
  // way.
  if (!point || player().money < data().tower->calculateRepairPrice()) return false;
  marker_ = point->object->name;
  showMap(true);
  waitUntil([&] { return point->factory || point->button->isGrown(); }, marker_);
  tap(point->factory ? *point->factory->object : *point->button->object);
  auto demands = point->guns_requirements;
  awaitWindow("battlebriefing");
  // A challenge has neither armory nor bonuses and goes straight from the briefing to the battle
  // button.
  if (point->type != LevelDecriptor::Challenge) {
    tapInWindow("button_next");
    awaitWindow("battlearmory");
    if (zn_Level::TUTORIAL_MODE) return true;  // it leads the rest of the way
    play("tap? @top/button_repair");
    mount(gunsFor(demands));
    if (gui_windArmoryBriefing::self->button_next->live()) {
      tapInWindow("button_next");
      awaitWindow("bonuses");
      tryAllBonusesOnce();
    }
  }
  tapInWindow("button_battle");
  insist(bool(LevelManager::activeLevel), marker_ + " has not begun");
  return true;
}

// --- the battle -------------------------------------------------------------------------------------

/// A mission is won with four fifths of the expected guns, a raid with half, a drill always.
void Battles::decide() {
  auto& mission = *LevelManager::activeLevel;
  bool isRaid = mission.type == LevelDecriptor::Random;
  float strength = firepower() / firepowerExpectedIn(mission.zoneId);
  // Zones 0 to 2 are won whatever the guns. Beyond them 60 of 100 expected firepower gives 0.6,
  // enough for a raid but not for a mission.
  bool wins =
      mission.type == LevelDecriptor::Challenge || mission.zoneId < 3 || strength >= (isRaid ? 0.5f : 0.8f);
  auto& tower = *Battlefield::battle().tower;
  mission.result = wins ? LevelDecriptor::Won : LevelDecriptor::Lost;
  // A raid won at 0.6 leaves 0.6 * 0.95 = 0.57 of the tower's health; great strength is capped at
  // 1, and a defeat leaves nothing.
  mission.towerHealth = mission.towerHealthFromMax =
      wins ? std::min(strength * (isRaid ? 0.95f : 0.7f), 1.f) : 0;
  tower.health = tower.maxHealth * mission.towerHealth;
  mission.mission_time = isRaid ? 90 + 20 * mission.zoneId : 170 + 25 * mission.zoneId;
  // The clock moves on as if the battle had been fought, by 90 + 20 * 4 = 170 seconds for a raid
  // in zone 4.
  Clock::shift(mission.mission_time);
  Battlefield::battle().screenscontrol->gotoZone();
}

void Battles::fightItOut() {
  auto& mission = *LevelManager::activeLevel;
  waitUntil([] { return Battlefield::battle().tower->ready; }, "the landing");
  insist(StandIn(game_, StandIn::Attentive, uint32_t(won + lost)).play(3600), marker_ + " does not end");
  play("wait 120");
  // The closing window depends on the outcome, so each needs its own tap to get back to the map.
  if (mission.result == LevelDecriptor::Won || mission.type == LevelDecriptor::Endless)
    play("tap 640,300");
  else
    play(mission.type == LevelDecriptor::Challenge ? "tap plank_challenge/continue"
                                                   : "tap plank_usual/button_no");
}

void Battles::fight() {
  constexpr int creditsAndAll = 20000;  // frames
  // Held from the start, because the result is read after the battle has been left.
  auto mission = LevelManager::activeLevel;
  awaitScene("game");
  waitUntil([] { return bool(Battlefield::battle().tower); }, "the tower");
  way_ == Fought ? fightItOut() : decide();
  // An endless battle that is not won counts as neither victory nor defeat, so it never bars its
  // point.
  if (mission->result == LevelDecriptor::Won) {
    ++won;
  } else if (mission->type != LevelDecriptor::Endless) {
    ++lost;
    lostWith_[marker_] = firepower();
  }
  awaitScene("zone1", creditsAndAll);
  play("wait 30");
}

}  // namespace keeper
