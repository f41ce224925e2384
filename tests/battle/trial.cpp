#include "battle/trial.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/parts/vBoxColliderLinkEnemy.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/Utilities.hpp"

namespace {

// The first zone that offers the Long Watch, and the mission it is fought in from whichever zone
// it is entered.
constexpr int watchZone = 3, watchPoint = 3;

// Only the first collider counts, so the enemy's view must have at least one.
Rect boxOf(const mEnemy& enemy) { return enemy.view->box_collider_list.front()->bcollider->bounds(); }

/// More than half of it lies behind nearer ones.
bool isCovered(const mEnemy& enemy, const std::vector<Ref<mEnemy>>& enemies) {
  static constexpr int grid = 8;
  // A smaller z is nearer. The comparison is strict, so an enemy never covers itself, nor do two
  // at the same depth cover each other.
  auto isNearer = [&](auto& other) { return other->getPositionV3().z < enemy.getPositionV3().z; };
  Rect box = boxOf(enemy);
  int covered = 0;
  // Tests the middles of an 8 by 8 grid over the box: i = 10 gives cell (2.5, 1.5), a point 2.5/8
  // across and 1.5/8 along the height. Points under several enemies count once, so overlapping
  // boxes aren't added up twice.
  for (int i = 0; i < grid * grid; ++i) {
    vec2 cell = {float(i % grid) + 0.5f, float(i / grid) + 0.5f};
    vec2 point = {box.x + box.w * cell.x / grid, box.y + box.h * cell.y / grid};
    covered += std::ranges::any_of(
        enemies, [&](auto& other) { return isNearer(other) && boxOf(*other).contains(point); });
  }
  // At least 33 of the 64 points; exactly half is not enough.
  return covered * 2 > grid * grid;
}

}  // namespace

std::vector<Trial> Trial::all() {
  BattleGame game(0);
  std::vector<Trial> trials;
  for (auto& zone : GameEnter::self->zones) {
    int number = zone->zoneNumber;
    std::string prefix = "z" + std::to_string(number);
    for (auto& mission : zone->storymissions)
      if (mission->type != LevelDecriptor::Endless)
        trials.push_back({.zone = number, .point = mission->levelId, .name = mission->levelname});
    if (zone == GameEnter::self->zones.back()) break;  // the Rim has only its stations
    trials.push_back({.zone = number, .point = raid, .name = prefix + "raid"});
    if (number >= watchZone) trials.push_back({.zone = number, .endless = true, .name = prefix + "watch"});
  }
  return trials;
}

void Trial::begin(BattleGame& game) const {
  if (touch) Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
  Camera::pixels = window;
  PlayerInfo::self->level = GameEnter::self->zones.at(size_t(zone))->levelprice;
  Saves::curSaves->global_zones.at(size_t(zone))->state = 1;
  auto mission = missionIn(game);
  // The position in this array is the bonus code, so goods may hold only 0, 1 and 2. Each one is
  // both put in stock and switched on for the mission.
  bool* chosen[] = {&mission->perm1active, &mission->perm2active, &mission->perm3active};
  for (int bonus : goods) {
    GameEnter::self->getBonusByCode(bonus)->f = 1;
    *chosen[bonus] = true;
  }
  if (!manner.strikes.empty()) game.openStrikes(int(manner.strikes.size()));
  // The very first mission finds the player as a new game begins: two guns, the tower not quite whole.
  bool isFirst = zone == 0 && point == 0 && !endless;
  game.learned = zone > 0 || point == raid;
  if (manner == StandIn::Idle) Saves::curSaves->battle_tutorials.fill(true);  // lessons would move its guns
  game.scene = "fon" + std::to_string(mission->mission_environment);
  // The first mission skips equip, which would repair the tower and add floors. Its two guns stand
  // in (2,0) and (2,2).
  game.start(mission, isFirst ? std::vector{gun(0, 1), gun(1, 1)} : equip());
}

Ptr<LevelDecriptor> Trial::missionIn(const BattleGame& game) const {
  // Asked first, because an endless trial leaves point at 0, which would otherwise name an
  // ordinary mission.
  if (endless) return game.mission(watchZone, watchPoint);
  return point == raid ? game.raid(zone) : game.mission(zone, point);
}

std::vector<Gun> Trial::equip() const {
  // Research that lags behind takes an earlier zone's outfit, but none before the first: zone 2
  // with zonesBehind 3 uses outfit 0.
  auto& outfit = outfits[std::max(0, zone - zonesBehind)];
  auto& tower = *GameEnter::self->tower;
  tower.floorBonus = outfit.floors - Constants::TOWER_BASIC_FLOORS;
  tower.health_bonus = outfit.health - Constants::TOWER_BASIC_HEALTH;
  tower.restoreHealth(pi_TowerGlobal::fullRepair);
  std::vector<Gun> all;
  // Each floor holds two guns, so 4 floors with 1 free place take the first 7 marks. freePlaces
  // must not exceed twice the floors, since the difference becomes an unsigned count.
  for (char mark : outfit.marks.substr(0, size_t(2 * outfit.floors - freePlaces)))
    all.push_back(gun(all.size(), mark - '0'));
  return all;
}

/// With one small step of every pair on the way.
Gun Trial::gun(size_t number, int mark) const {
  bool hitsHard = guns.at(number) == hardHitters;
  std::string models[] = {"0", "1", hitsHard ? "31" : "21", hitsHard ? "32" : "22"};
  std::vector<int> steps = {2, 5, hitsHard ? 14 : 9};
  // Marks run from 1 to 4. Mark 1 is model "0" with no steps; mark 4 of a hard hitter is "32" with
  // 2, 5 and 14.
  steps.resize(size_t(mark - 1));
  return {guns[number] + models[mark - 1], 2 + int(number) / 2, int(number) % 2 * 2, steps};
}

Trial::Outcome Trial::fight(uint32_t seed) const {
  BattleGame game(seed);
  begin(game);
  auto& battle = game.battle();
  StandIn player(game, manner, seed);
  Outcome outcome;
  constexpr int look = 2;  // seconds
  int empty = 0, emptyOnEnd = 0;
  while (!outcome.over && battle.mission_time < 30 * 60) {
    outcome.over = player.play(look);
    auto enemies = Battlefield::enemiesInSight();
    // The crowd seen so far is still that of earlier looks, as it is updated below; the quiet
    // before the first enemy therefore doesn't count. Three empty looks in a row make 6 seconds,
    // and one enemy in sight sets the run back to 0.
    emptyOnEnd = enemies.empty() && outcome.crowd > 0 ? emptyOnEnd + look : 0;
    outcome.longestEmpty = std::max(outcome.longestEmpty, emptyOnEnd);
    if (emptyOnEnd > 0) empty += look;
    auto covered = [&](auto& enemy) { return isCovered(*enemy, enemies); };
    outcome.crowd = std::max(outcome.crowd, enemies.size());
    outcome.covered = std::max(outcome.covered, size_t(std::ranges::count_if(enemies, covered)));
  }
  // A battle cut off after half an hour is not won, even if the tower still stands.
  outcome.won = outcome.over && battle.tower->health > 0;
  outcome.health = std::max(0.f, battle.tower->health) / battle.tower->startHealth;
  outcome.minutes = battle.mission_time / 60;
  outcome.empty = empty / battle.mission_time;
  outcome.wave = battle.gamecontrol->curwave;
  outcome.errors = game.errors();
  return outcome;
}
