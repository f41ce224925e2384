#pragma once
// The real battle, with a tower that holds no guns and waves that nobody calls.
#include "battle/enemies/mEnemy.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/weapons/bullets/mBullet.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "game.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"

/// A shot of a gun of one line, as an enemy sees it.
struct Shot : mBullet {
  float extra = 0;  // vulnerability
  bool bounces = false, hasBounced = false;
  float vulnerability(const descr_Enemy&) const override { return extra; }
  bool canRicochet() const override { return bounces; }
  void ricoshet(vec3) override { hasBounced = true; }
  bool sparksAtHit() const override { return false; }
};

class EnemyBattle : public Game {
 public:
  explicit EnemyBattle(std::string_view more = "") : Game(All, more) {
    w.loadScene("game");
    seconds(10);  // the tower lands
    battle = Main_Battle::self;
    battle->tower->clearTower();
    battle->tower->health = battle->tower->maxHealth;
    battle->gamecontrol->enemycount = 0;
    theLog().clear();
  }

  /// Made as a wave makes it, and placed.
  Ref<mEnemy> add(const std::string& name, vec2 at, const std::string& side = "right") {
    auto enemy = battle->own(EnemyKinds::make(name));
    enemy->createFromDescription(battle->getEnemyDescriptionFromName(name), at.x, at.y, side);
    enemy->placeEnemy(at.x, at.y);
    enemy->calculateSpeed();
    battle->sortZDepthEnemies(true);
    return enemy;
  }

  Ref<Shot> shot(float damage, uint32_t line = 1) {
    auto bullet = battle->make<Shot>();
    bullet->damage = damage;
    bullet->cannon = battle->make<mCannon>();
    bullet->cannon->description = make<descr_Cannon>();
    bullet->cannon->description->attack_type = line;
    bullet->cannon->description->cannonline = line == 1 ? "mc" : "hc";
    return bullet;
  }

  /// At most so many seconds; whether it has come to that.
  template <class Condition>
  bool secondsUntil(Condition&& condition, float most = 60) {
    for (int frames = int(most * 60); frames > 0 && !condition(); --frames) step();
    return condition();
  }

  Ref<Main_Battle> battle;
};
