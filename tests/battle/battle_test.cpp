// Whole battles, with the game's own data.
#include <ctime>

#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleResultScreens.hpp"
#include "battle/player.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/weapons/bullets/mBullet_mc.hpp"
#include "battle/weapons/fixture.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "shell/input/HotKey.hpp"

/// With what a player owns when zone 7 opens.
static void startEquipped(BattleGame& game, Ptr<LevelDecriptor> mission) {
  std::vector<std::string> models = {"mc21", "mc21", "ec21", "mc21", "hc21", "mc21", "pc2", "sc21"};
  auto& tower = *GameEnter::self->tower;
  tower.floorBonus = 2;
  tower.health_bonus = 100;
  tower.restoreHealth(pi_TowerGlobal::fullRepair);
  std::vector<Gun> guns;
  // Two guns stand on each floor, in columns 0 and 2: number 5 comes to row 4, column 2, and the
  // eight fill rows 2 to 5.
  for (int i = 0; i < int(models.size()); ++i) guns.push_back({models[size_t(i)], 2 + i / 2, i % 2 * 2});
  game.learned = true;
  game.start(mission, guns);
}

TEST(WholeBattle, TheSameSeedGivesTheSameBattle) {
  // Plays 60 times 2 seconds and writes down the tower's health and each enemy's name, place and
  // health after each. A change in the order of the enemies shows up as well.
  auto course = [](uint32_t seed) {
    BattleGame game(seed);
    startEquipped(game, game.mission(7, 1));
    StandIn player(game);
    std::string told;
    for (int i = 0; i < 60; ++i) {
      player.play(2);
      told += toText(game.battle().tower->health) + "\n";
      for (auto& enemy : game.battle().enemies)
        told += enemy->name() + " " + toText(enemy->getPosition().x) + " " + toText(enemy->health) + "\n";
    }
    return told;
  };
  std::string first = course(7);
  EXPECT_EQ(first, course(7));
  // Without this the test would also pass if the seed had no effect.
  EXPECT_NE(first, course(8));
}

TEST(WholeBattle, StartsAgainAsItWas) {
  BattleGame game(1);
  game.start(game.mission(0, 0), {{"mc0", 2, 0}, {"mc0", 2, 2}});
  auto& battle = game.battle();
  // Counted before any play, because the reset has to bring back the full number.
  size_t waves = battle.gamecontrol->waves.size();
  StandIn player(game);
  while (battle.enemies.empty()) player.play(1);
  // The defeat is forced, once there are enemies for the reset to clear away.
  battle.tower->health = 0;
  game.step(2);
  ASSERT_TRUE(game.isOver());

  battle.screenscontrol->defeatScreen->hide();
  battle.ResetLevel();
  EXPECT_TRUE(battle.enemies.empty());
  EXPECT_EQ(battle.gamecontrol->waves.size(), waves);
  // Resetting and starting are separate calls, so the empty field could be checked in between.
  battle.StartLevelAfterReset();
  game.seconds(12);
  // An assertion that ends the test, since the next line would read past the end if a gun were
  // lost.
  ASSERT_EQ(battle.tower->cannons.size(), 2u);
  EXPECT_EQ(battle.tower->cannons[1]->cell->col, 2);
  EXPECT_EQ(battle.tower->health, battle.tower->startHealth);
  EXPECT_TRUE(player.play(300));
  EXPECT_GT(battle.tower->health, 0);
  EXPECT_EQ(game.errors(), "");
}

#ifdef NDEBUG
// Built only with NDEBUG, since the time limit means little for a debug build.
TEST(WholeBattle, AFullFieldStepsInTime) {
  GunBattle game;
  auto& battle = *game.battle;
  std::vector<Ref<mCannon>> guns{game.gun("mc0", 2, 0), game.gun("mc0", 2, 2)};
  const char* kinds[] = {"Unit1", "Car", "Tank1", "Walker_Small", "Hopter"};
  for (int i = 0; i < 150; ++i) {
    float side = i % 2 ? 1 : -1;
    // Kinds and sides alternate, and the distance grows by 3 from 450 to 897, so the enemies do
    // not all stand on one spot.
    auto enemy = game.add(kinds[i % 5], {side * float(450 + i * 3), -500}, i % 2 ? "right" : "left");
    // Enough health to outlive the test. The field must stay at 150, as the bullets below pick
    // their targets by index.
    enemy->health = enemy->nexthealth = 1e9f;
  }
  constexpr int frames = 300;
  clock_t spent = 0;
  for (int i = 0; i < frames; ++i) {
    // Refilled before each step, so that the battle cannot end in defeat halfway.
    battle.tower->health = 200;
    // Tops up what hit or flew off since the last step. It happens before the clock is read, so
    // making bullets is not measured.
    while (battle.bullets.size() < 400) {
      // The growing number of bullets serves as the counter that switches guns and goes through
      // the enemies.
      auto& gun = guns[battle.bullets.size() % 2];
      auto& enemy = battle.enemies[battle.bullets.size() % 150];
      battle.make<mBullet_mc>()->initialize(gun, {0, -200, 0}, 0.01f, enemy, enemy->view->target_points[0]);
    }
    // clock() counts this process's processor time, so waiting for other programs is not charged
    // to the step.
    clock_t before = clock();
    game.step();
    spent += clock() - before;
  }
  EXPECT_EQ(battle.enemies.size(), 150u);
  // The average over all frames: 0.45 seconds spent on 300 frames would be 1.5 milliseconds.
  EXPECT_LT(1000.0 * double(spent) / CLOCKS_PER_SEC / frames, 2) << "milliseconds a step";
}
#endif

// --- the pointer ------------------------------------------------------------------------------------

struct BattlePointer : testing::Test {
  BattleGame game{1};
  GameControl_battle& rules() { return *game.battle().gamecontrol; }
  mTower& tower() { return *game.battle().tower; }
  vec2 middle(int row, int col) { return tower().cell(row, col)->centrCoords; }

  void SetUp() override {
    game.learned = true;
    // cannons[0], which the tests below move about, stands in row 2, column 0, with the other gun
    // across from it in column 2.
    game.start(game.mission(0, 0), {{"mc0", 2, 0}, {"mc0", 2, 2}});
    game.battle().handleHotKeys({"space"});
  }
};

TEST_F(BattlePointer, SelectsByTapsAndSendsTheSelectedGun) {
  auto gun = tower().cannons[0];
  game.tapAt(middle(2, 0));
  EXPECT_EQ(rules().lockedObject, gun);
  // A second tap on the selected gun lets it go, so it has to be tapped again before it can be
  // sent.
  game.tapAt(middle(2, 0));
  EXPECT_FALSE(rules().lockedObject);

  game.tapAt(middle(2, 0));
  game.tapAt(middle(3, 2));
  // The gun needs time to get there; its cell is checked after the trip.
  game.seconds(3);
  EXPECT_EQ(gun->cell, tower().cell(3, 2));
  EXPECT_EQ(rules().lockedObject, gun);
  // Nothing stands there, and a tap on empty ground ends the selection.
  game.tapAt({-600, 0});
  EXPECT_FALSE(rules().lockedObject);
}

TEST_F(BattlePointer, DragsGunsToFreeCells) {
  auto gun = tower().cannons[0];
  // No tap comes first: a drag moves a gun that is not selected.
  game.dragTo(middle(2, 0), middle(3, 0));
  game.seconds(3);
  EXPECT_EQ(gun->cell, tower().cell(3, 0));
  EXPECT_FALSE(rules().lockedObjectMD);
}

TEST_F(BattlePointer, DragsASuperShotOutOfAChargedGunOnItsOwnSide) {
  auto gun = tower().cannons[0];
  // Fully charged from the start, so a lack of energy cannot be why the first drag gives no super
  // shot.
  gun->energyCharge = gun->description->energyMax;
  game.dragTo(middle(2, 0), {700, -150});
  EXPECT_FALSE(gun->inMegashot);
  game.seconds(3);
  EXPECT_EQ(gun->cell, tower().cell(3, 2)) << "beside the other side's cells it is a move";
  game.tapAt(middle(3, 2));
  // The gun now stands on the right, and this drag ends well below the cells, so it fires instead
  // of moving. The tap before it had selected the gun, and the shot must release it.
  game.dragTo(middle(3, 2), {700, -500});
  EXPECT_TRUE(gun->inMegashot);
  EXPECT_EQ(gun->energyCharge, 0);
  EXPECT_FALSE(rules().lockedObject);
}

TEST_F(BattlePointer, ShowsWhoAnEnemyIs) {
  auto& battle = game.battle();
  // Waits at most 600 steps for the first enemy on the right; if none has come, at(0) below throws
  // and the test fails.
  for (int i = 0; i < 600 && battle.getAllEnemiesFromSide("right").empty(); ++i) game.step();
  game.seconds(1);
  auto enemy = battle.getAllEnemiesFromSide("right").at(0);
  // The position is read at the moment of the tap, because the enemy may be walking.
  game.tapAt(enemy->getTargetPosition());
  EXPECT_EQ(rules().lockedObject, enemy);
}
