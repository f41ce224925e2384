#pragma once
// The real battle with a tall tower and just the guns and enemies that a test puts there.
#include "battle/enemies/fixture.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/TowerCellPath.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/guns/vCannon.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/ThreadSafeRandom.hpp"

class GunBattle : public EnemyBattle {
 public:
  explicit GunBattle(std::string_view more = "") : EnemyBattle(more) {
    battle->gamecontrol->perm1 = false;
    ThreadSafeRandom::seed(1);
  }

  /// Stands in its cell at once; column 2 looks to the right.
  Ref<mCannon> gun(const std::string& model, int row = 2, int col = 2) {
    auto kind = battle->getCannonDescriptionFromName(model);
    auto gun = battle->own(GunKinds::make(kind->id));
    gun->cannon_global_descriptor = make<pi_CannonGlobal>(nullptr, kind);
    gun->createFromDescription(kind);
    gun->placeInCell(battle->tower->cell(row, col));
    battle->tower->cannons.push_back(gun);
    return gun;
  }

  /// Stands still, attacks nobody, and takes every hit in full.
  Ref<mEnemy> target(vec2 at, float health = 100000, const std::string& kind = "Car") {
    auto plain = make<descr_Enemy>(*battle->getEnemyDescriptionFromName(kind));
    plain->speed = {};
    plain->armor = 0;
    plain->attack = 0;
    plain->health = int(health);
    plain->vulMC = plain->vulSC = plain->vulEC = plain->vulHC = plain->vulPC = plain->vulRC = plain->vulFC =
        0;
    auto enemy = battle->own(EnemyKinds::make(kind));
    enemy->createFromDescription(plain, at.x, at.y, at.x < 0 ? "left" : "right");
    enemy->placeEnemy(at.x, at.y);
    battle->sortZDepthEnemies(true);
    enemy->view->update();  // it tells where the enemy can be aimed at
    return enemy;
  }

  /// Aims and fires as the player does.
  void superShot(mCannon& gun, vec2 at) {
    gun.energyCharge = gun.description->energyMax;
    battle->gamecontrol->lockObject(&gun);
    gun.handleMouseDown(at);
    battle->gamecontrol->handleMegaShot(at);
  }
};
