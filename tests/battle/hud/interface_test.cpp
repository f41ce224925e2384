/*
 * Checks what the battle interface shows for a given state: the health line, speed, enemy cards,
 * boss bar, info panel, damage numbers and pause windows. Each test gets a fresh battle, puts
 * values straight into the tower, enemies or guns, lets frames pass and reads the widgets back.
 * Tests that depend on the interface's own update call it themselves or use play, since stepping
 * the scene doesn't do it. Several go through a series of states in one battle, so the order of
 * their steps matters.
 */
#include "battle/enemies/mEnemy.hpp"
#include "battle/hud/fixture.hpp"
#include "battle/hud/gui_battleBossBar.hpp"
#include "battle/hud/gui_battleBottomInfoPanel.hpp"
#include "battle/hud/gui_battleDamageNumber.hpp"
#include "battle/hud/gui_battleEnemyTooltip.hpp"
#include "battle/hud/player.hpp"
#include "battle/hud/windows/gui_battleOptionsScreen.hpp"
#include "battle/hud/windows/gui_battleYesNo.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/weapons/guns/mCannon.hpp"
#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/player/pi_Cannon.hpp"
#include "shell/text/loc_Text.hpp"

struct Interface : testing::Test {
  HudBattle game;

  // Makes a description without the game's documents. Health and armor of 100 let a test read what
  // is left as a percentage.
  static Ptr<descr_Enemy> kind(int id, const std::string& name) {
    auto made = make<descr_Enemy>();
    made->id = id;
    made->name = name;
    made->health = made->armor = 100;
    return made;
  }
};

TEST_F(Interface, HealthLineStarsAndWarning) {
  game.begin();
  // The maximum stays at 1000, which keeps two measures apart. The line shows health against the
  // maximum, so 425 gives 0.425, while the stars go by the starting health: at 150, or 30% of 500,
  // star30 is still on, and at 149 it is lost.
  game.tower->startHealth = 500;
  float full = game.ui->healthline->extent().x;
  struct Case {
    float health, width;
    const char *star30, *star70;
    bool warning;
  };
  // All cases run in one battle, one after another. The last shows that health back at 900
  // relights both stars, while the warning, once raised, stays.
  for (auto [health, width, star30, star70, warning] :
       {Case{1200, 1, "star_on", "star_on", false}, Case{425, 0.425f, "star_on", "star_on", false},
        Case{420, 0.42f, "star_on", "star_lost", false}, Case{150, 0.15f, "star_on", "star_lost", true},
        Case{149, 0.149f, "star_lost", "star_lost", true}, Case{900, 0.9f, "star_on", "star_on", true}}) {
    game.tower->health = health;
    game.ui->updateGUI();
    // The line is cut to whole pixels: a full width of 301 at 0.425 would give 127 and not
    // 127.925.
    EXPECT_EQ(game.ui->healthline->size.x, std::trunc(width * full)) << health;
    EXPECT_EQ(game.ui->star30->sprite, star30) << health;
    EXPECT_EQ(game.ui->star70->sprite, star70) << health;
    EXPECT_EQ(game.ui->health_notification_go->active(), warning) << health;
  }
}

TEST_F(Interface, SpeedIsFixedOnBossLevels) {
  game.begin();
  game.ui->toggleFirstSpeed();
  EXPECT_EQ(game.w.timeScale, 2);
  game.ui->initializeStartGameParameters();
  EXPECT_EQ(game.w.timeScale, 1);
  // The speed is back at 1 by now, so the toggle that doubled it above must leave it alone.
  LevelManager::activeLevel->isBossLevel = true;
  game.ui->toggleFirstSpeed();
  EXPECT_EQ(game.w.timeScale, 1);
}

TEST_F(Interface, NewEnemiesAreIntroducedOneAfterAnother) {
  BattlePlayer player;
  game.begin();
  auto& shown = Saves::curSaves->enemies_shown;
  auto tank = kind(3, "Tank1"), boss = kind(41, "Boss_Egg"), hidden = kind(7, "Bug"),
       alien = kind(99, "Alien");
  boss->isBoss = true;
  hidden->showingInEncyclopedia = false;
  // Six are reported, but three cards come: Tank1, Car and Alien. The second Tank1 adds nothing,
  // the boss is marked as shown at once without a card, and the one kept out of the encyclopedia
  // is passed over.
  for (auto& met : {tank, kind(4, "Car"), tank, boss, hidden, alien}) game.ui->addEnemyToTooltip(met);
  EXPECT_TRUE(shown[41]);
  auto& card = *game.ui->enemy_tooltip;
  game.play(1);
  EXPECT_EQ(card.title->curtextid, "enemyTank1");
  EXPECT_TRUE(shown[3]);
  EXPECT_FALSE(shown[4]) << "still waiting";
  // Nobody taps here: the first card has to leave when its time is up and make room for the
  // second.
  game.play(9.9f);
  EXPECT_EQ(card.title->curtextid, "enemyCar");
  // Car has only just begun to come in, so this tap must be ignored. The same tap a second later
  // closes the card.
  card.onClick();
  game.play(1);
  EXPECT_GT(card.counter, 0) << "a tap on a card that was still coming";
  card.onClick();
  game.play(1);
  EXPECT_EQ(card.title->curtextid, "enemyAlien") << "the profile has no mark for it, but it has its card";
  EXPECT_NE(game.errors().find("enemy 'Alien' has the id 99"), std::string::npos);
  card.onClick();
  game.play(1);
  EXPECT_TRUE(card.hidden);
}

TEST_F(Interface, TheCardTellsWhatAnEnemyMinds) {
  game.begin();
  auto tank = kind(3, "Tank1");
  // Vulnerabilities are shown as signed percentages, so -0.15 becomes -15% and 0.25 becomes +25%.
  // The five lines left at zero show a dash.
  tank->vulMC = -0.15f;
  tank->vulHC = 0.25f;
  // The doubled entry must give one mark, and lc gives none.
  tank->wparray = {"sc", "sc", "lc"};
  auto& card = *game.ui->enemy_tooltip;
  card.loadEnemy(tank);
  std::string percents, weak;
  for (auto& line : card.lines) {
    percents += line->percent->text + " ";
    if (line->weakpoint->active()) weak += line->line;
  }
  EXPECT_EQ(percents, "-15% +25% - - - - - ");
  EXPECT_EQ(weak, "sc");
}

TEST_F(Interface, TheBossBarShrinksAndFlashesAtBigHits) {
  game.begin();
  mEnemy boss;
  boss.description = kind(41, "Boss_Egg");
  boss.health = boss.armor = 100;
  auto& bar = *game.ui->bosslifebar;
  game.ui->setBossLifeBar(&boss);
  // The full width is read after one frame, when the bar has taken over the boss's values.
  game.step();
  float full = bar.bar_armor->size.x;
  boss.armor = 50;
  game.step();
  EXPECT_TRUE(bar.bar_spark->object->active());
  game.step(5);
  EXPECT_FALSE(bar.bar_spark->object->active());
  float now = bar.bar_armor->size.x;
  // The loss of half the armor has only flashed so far. The bar starts to shrink later and then
  // loses 2 pixels in each of 60 frames, which makes 120.
  EXPECT_EQ(now, full);
  game.seconds(1);
  EXPECT_EQ(bar.bar_armor->size.x, full - 120) << "two pixels a frame";
  boss.armor = 0;
  boss.health = 90;
  // Ten seconds are enough for the armor to run out and disappear, and for the life bar to come
  // down to 90 of 100.
  game.seconds(10);
  EXPECT_FALSE(bar.bar_armor->object->active());
  EXPECT_FLOAT_EQ(bar.bar_life->size.x, full * 0.9f) << "and stops there";
}

TEST_F(Interface, TheInfoPanelFollowsTheSelection) {
  game.begin();
  auto& panel = *game.ui->bottom_panel;
  mEnemy enemy;
  enemy.description = kind(3, "Tank1");
  enemy.health = 37.5f;
  mCannon gun;
  gun.description = make<descr_Cannon>();
  gun.cannon_global_descriptor = make<pi_CannonGlobal>(make<pi_Cannon>(), gun.description);
  // The label shows shots per second, the inverse of this value: 1 / 0.4 = 2.5.
  gun.description->attack_speed = 0.4f;
  gun.description->locatorRange = 900;
  gun.description->energyMax = 24;
  gun.energyCharge = 13.2f;
  gun.cell = game.tower->cell(2, 1);

  game.ui->showBottomPlankInfo(&gun);
  game.seconds(1);
  auto& guns = *panel.gunplank;
  EXPECT_EQ(guns.label_attack_speed->text, "2.5");
  EXPECT_EQ(guns.label_steam->text, "13.2/24");
  EXPECT_EQ(guns.cannon_range_left->object->pos().x, -900);
  EXPECT_EQ(guns.cannon_range_left->tint, guns.color_range_disabled) << "it stands in the shaft";
  // The gun is moved while it is selected, and one frame must be enough for the range to change
  // its color.
  gun.cell = game.tower->cell(2, 0);
  game.step();
  EXPECT_EQ(guns.cannon_range_left->tint, guns.color_range_normal);

  game.ui->hideBottomPlankInfo();
  game.ui->showEnemyPlankInfo(&enemy);
  EXPECT_TRUE(guns.object->active()) << "it first goes down";
  game.seconds(1);
  EXPECT_TRUE(panel.enemyplank->object->active());
  EXPECT_EQ(panel.enemyplank->label_health->text, "37.5/100");
  EXPECT_EQ(panel.maintween->progress(), 1);

  // Three calls without a frame between them: the last one counts, so the enemy waiting to be
  // shown must be forgotten.
  game.ui->hideBottomPlankInfo();
  game.ui->showEnemyPlankInfo(&enemy);
  game.ui->hideBottomPlankInfo();
  game.seconds(1);
  EXPECT_EQ(panel.maintween->progress(), 0) << "nothing is selected any more";
}

TEST_F(Interface, EachHitHasItsNumberForASecondOrUntilAPause) {
  game.begin();
  auto count = [&] { return game.w.named("uicover")->children().size(); };
  auto hitTwice = [&] {
    for (auto* damage : {"12", "7"})
      gui_battleDamageNumber::show(gui_battleDamageNumber::usual, damage, {300, 0, 0});
    game.seconds(0.9f);
    EXPECT_EQ(count(), 2u);
  };
  hitTwice();
  // Now 1.1 seconds have passed since the hits, and both numbers have to be gone.
  game.seconds(0.2f);
  EXPECT_EQ(count(), 0u);
  hitTwice();
  // The second pair is barely 0.95 seconds old at the final check, so it is the pause that removes
  // it and not its age.
  game.rules->pauseGame();
  game.step();
  game.rules->resumeGame();
  game.step(2);
  EXPECT_EQ(count(), 0u);
}

TEST_F(Interface, LosingFocusPausesIfThePlayerWantsIt) {
  game.begin();
  Saves::settings = make<sav_Settings>();
  for (int wanted : {0, 1}) {
    Saves::settings->pause_autobattle = wanted;
    game.w.tellFocus(false);
    EXPECT_EQ(game.windows->optionsScreen->shown, wanted == 1);
  }
  auto& options = *game.windows->optionsScreen;
  // The first click opens the question about quitting and the second closes only that, so the
  // battle stays paused. It takes another click on resume to go on.
  options.onQuitClick();
  options.onResumeClick();
  game.seconds(1);
  EXPECT_FALSE(game.windows->yesnoscreen->shown) << "the key first answers the question";
  EXPECT_EQ(game.rules->state, GameControl_battle::PAUSE);
  options.onResumeClick();
  game.seconds(1);
  EXPECT_EQ(game.rules->state, GameControl_battle::GAME);
  // The settings are global and would otherwise reach the tests that follow.
  Saves::settings = nullptr;
}
