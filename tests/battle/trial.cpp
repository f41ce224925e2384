#include "battle/trial.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "battle/outfits.hpp"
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

constexpr int watchZone = 3, watchPoint = 3;

/// Of the lasting branch, with one small step of every pair on the way.
Gun gunOf(size_t number, int mark) {
  static constexpr const char* models[] = {"0", "1", "21", "22"};
  std::vector<int> steps = {2, 5, 9};
  steps.resize(size_t(mark - 1));
  return {std::string(families[number]) + models[mark - 1], 2 + int(number) / 2, int(number) % 2 * 2, steps};
}

std::vector<Gun> equip(const Outfit& outfit) {
  auto& tower = *GameEnter::self->tower;
  tower.floorBonus = outfit.floors - Constants::TOWER_BASIC_FLOORS;
  tower.health_bonus = outfit.health - Constants::TOWER_BASIC_HEALTH;
  tower.restoreHealth(pi_TowerGlobal::fullRepair);
  std::vector<Gun> guns;
  for (char mark : outfit.marks) guns.push_back(gunOf(guns.size(), mark - '0'));
  return guns;
}

std::vector<Ref<mEnemy>> enemiesInSight(const Main_Battle& battle) {
  auto enemies = battle.enemies;
  std::erase_if(enemies, [](auto& enemy) {
    return !enemy->alive() || enemy->description->isBullet || !enemy->isOnScreen();
  });
  return enemies;
}

Rect boxOf(const mEnemy& enemy) { return enemy.view->box_collider_list.front()->bcollider->bounds(); }

/// More than half of it lies behind nearer ones.
bool isCovered(const mEnemy& enemy, const std::vector<Ref<mEnemy>>& enemies) {
  static constexpr int grid = 8;
  auto isNearer = [&](auto& other) { return other->getPositionV3().z < enemy.getPositionV3().z; };
  Rect box = boxOf(enemy);
  int covered = 0;
  for (int i = 0; i < grid * grid; ++i) {
    vec2 cell = {float(i % grid) + 0.5f, float(i / grid) + 0.5f};
    vec2 point = {box.x + box.w * cell.x / grid, box.y + box.h * cell.y / grid};
    covered += std::ranges::any_of(
        enemies, [&](auto& other) { return isNearer(other) && boxOf(*other).contains(point); });
  }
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
  auto mission = endless         ? game.mission(watchZone, watchPoint)
                 : point == raid ? game.raid(zone)
                                 : game.mission(zone, point);
  // The very first mission finds the player as a new game begins: two guns, the tower not quite whole.
  bool isFirst = zone == 0 && point == 0 && !endless;
  game.learned = zone > 0 || point == raid;
  if (manner == StandIn::Idle) Saves::curSaves->battle_tutorials.fill(true);  // lessons would move its guns
  game.scene = "fon" + std::to_string(mission->mission_environment);
  game.start(mission, isFirst ? std::vector{gunOf(0, 1), gunOf(1, 1)}
                              : equip(outfits[std::max(0, zone - zonesBehind)]));
}

Trial::Outcome Trial::fight(uint32_t seed) const {
  BattleGame game(seed);
  begin(game);
  auto& battle = game.battle();
  StandIn player(game, manner, seed);
  Outcome outcome;
  while (!outcome.over && battle.mission_time < 30 * 60) {
    outcome.over = player.play(2);
    auto enemies = enemiesInSight(battle);
    auto covered = [&](auto& enemy) { return isCovered(*enemy, enemies); };
    outcome.crowd = std::max(outcome.crowd, enemies.size());
    outcome.covered = std::max(outcome.covered, size_t(std::ranges::count_if(enemies, covered)));
  }
  outcome.won = outcome.over && battle.tower->health > 0;
  outcome.health = std::max(0.f, battle.tower->health) / battle.tower->startHealth;
  outcome.minutes = battle.mission_time / 60;
  outcome.wave = battle.gamecontrol->curwave;
  outcome.errors = game.errors();
  return outcome;
}
