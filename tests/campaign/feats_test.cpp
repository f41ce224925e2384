// The achievements that the Keeper doesn't come by, for they have to be meant.
#include "battle/enemies/mEnemy.hpp"
#include "battle/player.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/weapons/guns/mCannon.hpp"

/// In the mission that begins with a column of foot soldiers on the right, signed in to the games service.
struct Feats : testing::Test {
  BattleGame game{1};

  Feats() {
    GameEnter::initialized = Saves::curSaves->GDRP_SHOWN = true;
    game.openStrikes(1);
    GameEnter::self->getBonusByCode(0)->f = 10;
  }
  ~Feats() override { GameEnter::initialized = false; }

  void begin() {
    game.w.reset();
    for (auto* services : {"shellservices", "outsideservices"}) game.w.spawn(services);
    auto mission = game.mission(5, 0);
    mission->perm1active = true;  // Boiling Start: the steam is up
    game.start(mission, {{"sc21", 2, 0}});
    game.play("key space");
  }
  static sav_Ach& record(int achievement) { return *Saves::curSaves->getSaveAchievementById(achievement); }
};

TEST_F(Feats, AllThreeStrikesInOneBattle) {
  begin();
  game.play("wait 600\nkey w\ntap stormzone/ring\nwait 200");
  game.play("key e\nrepeat 6 tap 1000,200\nwait 400");
  EXPECT_FALSE(record(Medal::ThreeStrikes).finished);
  game.play("key q\ntap 1000,200");
  EXPECT_TRUE(record(Medal::ThreeStrikes).finished);
  Saves::load();
  EXPECT_TRUE(record(Medal::ThreeStrikes).finished) << "if the game is closed now";
}

/// The column gathers on the right while the saw is busy on the left.
static void sawThroughTheColumn(BattleGame& game) {
  auto& tower = *game.battle().tower;
  auto saw = tower.cannons.at(0);
  game.seconds(26);
  game.dragTo(saw->cell->centrCoords, tower.cell(2, 2)->centrCoords);
  for (int frames = 0; frames < 600 && (saw->moving || saw->cell->col != 2); ++frames) game.step();
  vec2 farthest;
  for (auto& enemy : game.battle().enemies)
    if (vec2 at = enemy->getTargetPosition(); at.x > farthest.x && at.x < 650) farthest = at;
  game.step(2);
  game.dragTo(saw->cell->centrCoords, farthest);
  game.seconds(3);
}

TEST_F(Feats, OneBladeThroughTenSoldiersFiveTimes) {
  for (int battles = 0; battles < 8 && !record(Medal::TenByOneBlade).finished; ++battles) {
    begin();
    sawThroughTheColumn(game);
  }
  EXPECT_TRUE(record(Medal::TenByOneBlade).finished) << record(Medal::TenByOneBlade).int1;
}
