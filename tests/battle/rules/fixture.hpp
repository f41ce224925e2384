#pragma once
// A battle of the barest bones: a driver that doesn't run, the tower's cells, and templates for what rules
// show.
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/tower/vTower.hpp"
#include "game.hpp"

class BareBattle : public Game {
 public:
  explicit BareBattle(std::string_view more = "") : Game(None, text(more)) {
    w.spawn("barebattle");
    battle = Main_Battle::self;
    battle->gamecontrol = make<GameControl_battle>(battle);
    battle->gamecontrol->initializeStartGameParameters();
    battle->prefabs = find<BattlePrefabs>("prefabs");
  }

  /// As many rows as the floors of a fixed tower.
  mTower& buildTower() { return *battle->make<mTower>(find<vTower>("Tower")); }

  Ref<Main_Battle> battle;

 private:
  static std::string text(std::string_view more) {
    return *Files::read(Files::content() + "/scenes/battle/rules/cells.scene") + R"(
template testarrow +Sprite +SpriteAnimator
template barebattle
  driver off +Main_Battle
  cameraMain off +battleMainCamera
  prefabs +BattlePrefabs arrowpath=testarrow arrowpimp=testarrow
  Tower off +vTower
    cellob:battle_cells
)" + std::string(more);
  }
};
