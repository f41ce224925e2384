/*
 * Works out what to strive for from the open quests, the guns and the tower, and changes nothing
 * in the game. wishes() puts the story's demands first, then compares the player's outfit with the
 * one listed for each zone up to one ahead. A gun that is missing or below its mark becomes a
 * wish, as does the next step of the tower when floors or health fall short. The same wish can
 * appear for several zones.
 */
#include "campaign/wishes.hpp"

#include "battle/outfits.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "meta/briefing/GunDemand.hpp"

namespace keeper {

std::vector<Ptr<quest_TaskDescription>> openTasks(std::string_view type) {
  std::vector<Ptr<quest_TaskDescription>> open;
  // Two passes over the same quests put the story's tasks before those of drills.
  for (bool drills : {false, true})
    for (auto& quest : QuestControl::self->activequests)
      for (auto& task : quest->tasks) {
        // A gathering task counts as open until its goods are reserved, whatever its state says.
        bool isOpen = task->gathers() ? !task->isReserved() : task->state == quest_TaskDescription::Open;
        if (quest->isChallenge() == drills && isOpen && (type.empty() || task->type == type))
          open.push_back(task);
      }
  return open;
}

int goldToSpend() {
  // Can be negative: with 100 health at 3 gold each, 250 gold leaves -50, and a caller comparing
  // it with a price then holds back.
  return player().money - int(data().tower->healthMax()) * Constants::TOWER_LIFE_REPAIR_PRICE;
}

int goldToKeep() {
  int gold = 0;
  for (auto& task : openTasks("gatherGold")) gold += task->count;
  // The price of a zone counts only once the player's level allows entering it.
  for (auto& task : openTasks("enterZone"))
    if (auto& zone = *data().zones.at(size_t(task->zone)); player().level >= zone.levelprice)
      gold += zone.moneyprice;
  return gold;
}

// --- guns -------------------------------------------------------------------------------------------

int markOf(const pi_CannonGlobal& gun) { return gun.description->cannon_level(); }

static float firepowerOf(std::string_view marks) {
  float sum = 0;
  // Each mark is worth 1.75 times the one before: "31" gives 3.0625 + 1 = 4.0625.
  for (char mark : marks) sum += std::pow(1.75f, float(mark - '1'));
  return sum;
}

std::string marksOfAllGuns() {
  std::string marks;
  // One character stands for one gun, which holds only while marks have a single digit.
  for (auto& gun : data().cannons) marks += toText(markOf(*gun));
  std::ranges::sort(marks, std::greater());
  return marks;
}

// Two guns fit on a floor, so three floors count the best six. With fewer guns substr() simply
// takes them all.
float firepower() { return firepowerOf(marksOfAllGuns().substr(0, size_t(2 * data().tower->floors()))); }
float firepowerExpectedIn(int zone) { return firepowerOf(outfits[zone].marks); }

std::vector<Ptr<pi_CannonGlobal>> gunsOf(std::string_view family) {
  // This is a copy, so erasing from it leaves the player's guns alone.
  auto guns = data().cannons;
  std::erase_if(guns, [&](auto& gun) { return gun->cannonline() != family; });
  return guns;
}

/// Along the lasting branch, with the second of each pair of small steps.
static Ptr<descr_Techs> nextStepOf(const pi_CannonGlobal& gun) {
  // Taking either of two twins closes the pair.
  auto isTaken = [&](const descr_Techs& tech) {
    return gun.isTechResearched(tech.id) || gun.isTechResearched(tech.twin);
  };
  for (auto& tech : data().techs) {
    bool ofItsLine = !tech->is_tower_tech() && tech->gunline.starts_with(gun.cannonline());
    if (!ofItsLine || tech->is_start_line() || isTaken(*tech)) continue;
    // The loop meets the first of a pair of small steps, and its twin is the one returned.
    return tech->is_big_tech() ? tech : data().getTechById(tech->twin);
  }
  return nullptr;
}

static Wish wishFor(const std::string& family, const Ptr<pi_CannonGlobal>& gun, int zone) {
  return {.family = family, .gun = gun, .tech = gun ? nextStepOf(*gun) : nullptr, .zone = zone};
}

static Ptr<pi_CannonGlobal> farthestOf(const std::vector<Ptr<pi_CannonGlobal>>& guns) {
  // On a tie the first wins, which is the oldest gun.
  return guns.empty() ? nullptr
                      : std::ranges::max(guns, {}, [](auto& gun) { return gun->getTechs().size(); });
}

static void wishWhatTheStoryAsks(std::vector<Wish>& all) {
  for (auto& task : openTasks("finishTechExp")) {
    auto guns = gunsOf(task->name);
    // Drops guns whose next step asks for more experience than the quest counts. If none is left,
    // the wish becomes a gun to build.
    std::erase_if(guns, [&](auto& gun) { return nextStepOf(*gun)->min_exp > float(task->count); });
    all.push_back(wishFor(task->name, farthestOf(guns), 0));
  }
  for (auto& task : openTasks("addCannon")) all.push_back(wishFor(task->value.substr(0, 2), nullptr, 0));
  for (auto& task : openTasks("finishTech"))
    all.push_back({.family = "", .gun = nullptr, .tech = data().getTechById(task->count)});
  for (auto& mission : data().zones.at(size_t(newestZone()))->storymissions)
    for (auto& demand : GunDemand::listedIn(mission->guns_requirements))
      if (auto best = farthestOf(gunsOf(demand.cannonline)); !best || !demand.isMetBy(*best))
        all.push_back(wishFor(demand.cannonline, best, 0));
  // Marks everything in the list, so this must run before the zones add their wishes.
  for (auto& wish : all) wish.urgent = true;
}

// --- the tower --------------------------------------------------------------------------------------

/// Body and floors come first in the document, then lamp and steam cans.
static void wishNextTowerStep(std::vector<Wish>& all, int zone) {
  for (auto& tech : data().techs)
    if (tech->is_tower_tech() && !std::ranges::count(player().towerTechs, tech->id))
      return all.push_back({.family = "", .gun = nullptr, .tech = tech, .zone = zone});
}

static void wishOutfit(std::vector<Wish>& all, int zone) {
  auto& outfit = outfits[zone];
  if (data().tower->floors() < outfit.floors || data().tower->healthMax() < outfit.health)
    wishNextTowerStep(all, zone);
  std::map<std::string, size_t> seen;
  for (size_t place = 0; place < outfit.marks.size(); ++place) {
    auto guns = gunsOf(families[place]);
    // The nth place of a family is compared with its nth oldest gun. If a family has two places
    // and the player owns one such gun, the second place finds none and asks for a new one.
    size_t number = seen[families[place]]++;
    auto gun = number < guns.size() ? guns[number] : nullptr;
    if (!gun || markOf(*gun) < outfit.marks[place] - '0') all.push_back(wishFor(families[place], gun, zone));
  }
}

std::vector<Wish> wishes() {
  std::vector<Wish> all;
  wishWhatTheStoryAsks(all);
  // Zones past the last listed outfit have nothing to compare with; once the last is reached, only
  // further tower steps are added.
  int last = int(std::size(outfits)) - 1;
  for (int zone = 0; zone <= std::min(newestZone() + 1, last); ++zone) wishOutfit(all, zone);
  if (newestZone() == last) wishNextTowerStep(all, last + 1);
  return all;
}

}  // namespace keeper
