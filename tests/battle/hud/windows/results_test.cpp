/*
 * Ends battles by hand and checks what the result screens leave behind in the mission, the player
 * and the rules. A test calls begin() with a type of mission, sets the tower, waves or gems
 * directly, then calls the windows' own handlers. The type decides which screen opens, what a
 * restart costs and what is stored. The mission under test is the shared
 * LevelManager::activeLevel, bound after the fixtures are built, so tests that loop over cases
 * call begin() again for each one.
 */
#include "battle/hud/fixture.hpp"
#include "battle/hud/gui_battleSteamBar.hpp"
#include "battle/hud/player.hpp"
#include "battle/hud/windows/gui_battleResultScreens.hpp"
#include "battle/hud/windows/gui_battleShop.hpp"
#include "battle/rules/waves/wWave.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "shell/text/loc_Text.hpp"

struct Results : testing::Test {
  HudBattle game;
  BattlePlayer player;
  LevelDecriptor& mission = *LevelManager::activeLevel;

  void begin(LevelDecriptor::Type type) {
    mission.type = type;
    game.begin();
    // The battle runs at double speed, so that a test can see its end set the scale back to 1.
    game.w.timeScale = 2;
  }
};

TEST_F(Results, ALostBattleIsWrittenIntoTheMission) {
  struct Case {
    float health, ofStart, ofMax, left;
  };
  // The tower starts with 100, and 0.0575 of its maximum for 57.5 points means a maximum of 1000.
  // Below zero the share of the start stays negative, -12 / 100 = -0.12, while the share of the
  // maximum and the health itself are held at 0.
  for (auto [health, ofStart, ofMax, left] :
       {Case{57.5f, 0.575f, 0.0575f, 57.5f}, Case{0, 0, 0, 0}, Case{-12, -0.12f, 0, 0}}) {
    begin(LevelDecriptor::Random);
    game.tower->startHealth = 100;
    game.tower->health = health;
    game.ui->steambar->cursteam = 123;
    game.windows->showDefeatScreen();
    EXPECT_FLOAT_EQ(mission.towerHealth, ofStart);
    EXPECT_FLOAT_EQ(mission.towerHealthFromMax, ofMax);
    EXPECT_EQ(game.tower->health, left);
    EXPECT_EQ(mission.result, LevelDecriptor::Lost);
    EXPECT_EQ(player.info().laserCur, 123);
    EXPECT_EQ(game.rules->state, GameControl_battle::GAME_ENDED);
    EXPECT_EQ(game.w.timeScale, 1);
  }
}

TEST_F(Results, TheEndlessModeCountsBeatenWavesAndTheShareOfTheLast) {
  struct Case {
    float power, left, points;
  };
  // A beaten wave is worth 100 points times the difficulty of 1.1, so three give 330. Of the
  // fourth, (80 - 20) / 80 = 0.75 is done, which makes 412.5 and is stored as 412. Damage beyond
  // the wave's power counts as one whole wave, 440, and a wave without power adds nothing instead
  // of dividing by zero.
  for (auto [power, left, points] : {Case{80, 20, 412}, Case{80, -400, 440}, Case{0, 0, 330}}) {
    begin(LevelDecriptor::Endless);
    auto wave = make<wWave>();
    wave->initial_number = game.rules->curwave = 4;
    wave->wavepower = power;
    wave->curwavepower = left;
    game.rules->waves = {wave};
    game.rules->waves_finished = {1, 2, 3};
    mission.infinite_difficulty = 1.1f;
    game.windows->showDefeatScreen();
    EXPECT_EQ(mission.infinite_points, points);
    EXPECT_EQ(mission.infinite_waves, 3);
    EXPECT_EQ(mission.towerHealth, 1);
    EXPECT_TRUE(game.windows->infinite_finish_screen->shown);
    EXPECT_FALSE(game.windows->defeatScreen->shown);
  }
}

TEST_F(Results, AnotherTryCostsGemsAndRepairsTheTower) {
  begin(LevelDecriptor::Story);
  // One gem short of the price, so the click has to open the shop and leave the defeat screen
  // standing.
  player.setGems(BattlePlayer::restartPrice - 1);
  game.windows->showDefeatScreen();
  auto& defeat = *game.windows->defeatScreen;
  EXPECT_EQ(defeat.restart_price_txt->curtextid, "ms_nogold_for_repair");
  game.seconds(2);
  defeat.onRestartClickCash();
  EXPECT_TRUE(game.windows->battle_shop->shown);
  EXPECT_TRUE(defeat.shown);
  game.windows->battle_shop->hide();
  game.seconds(1);
  EXPECT_EQ(game.rules->state, GameControl_battle::GAME_ENDED) << "the shop doesn't resume what is over";

  player.setGems(BattlePlayer::restartPrice);  // as if bought there
  player.data.tower->setHealth(5);
  // A single frame is enough for the open screen to replace its refusal with the price.
  game.step();
  EXPECT_EQ(defeat.restart_price_txt->curtextid, "stRestartFor");
  defeat.onRestartClickCash();
  EXPECT_EQ(player.info().cashTotal(), 0);
  EXPECT_EQ(player.data.tower->curhealth, player.data.tower->healthMax());
  EXPECT_FALSE(defeat.shown);
}

TEST_F(Results, TheDarkEdgeOfADefeatFollowsTheWindow) {
  begin(LevelDecriptor::Random);
  game.windows->showDefeatScreen();
  // The screen is opened once, before the loop, so the edge has to follow windows that change
  // under it. The shapes run from 4:3 to 64:27, and in each the scaled sprite must cover the
  // camera's rectangle both ways.
  for (vec2 window : {vec2{1000, 750}, {1600, 700}, {2560, 1080}}) {
    Camera::pixels = window;
    game.step(2);
    auto& edge = *game.windows->defeatScreen->vignetting;
    auto& view = game.ui->guicamera->current_rectangle;
    EXPECT_GE(edge.size.x * edge.object->scale().x, view.w) << window.x;
    EXPECT_GE(edge.size.y * edge.object->scale().y, view.h) << window.x;
  }
}

TEST_F(Results, ADrillIsRepeatedForNothing) {
  begin(LevelDecriptor::Challenge);
  player.setGems(3);
  player.data.tower->setHealth(5);
  game.windows->showDefeatScreen();
  auto& defeat = *game.windows->defeatScreen;
  EXPECT_TRUE(defeat.plank_challenge->active());
  EXPECT_FALSE(defeat.plank_usual->active());
  game.seconds(2);
  // Unlike the paid restart, this one leaves the gems alone and doesn't repair: the stored health
  // stays at 5.
  defeat.onRestartClick();
  EXPECT_FALSE(defeat.shown);
  EXPECT_EQ(player.info().cashTotal(), 3);
  EXPECT_EQ(player.data.tower->curhealth, 5);
}

TEST_F(Results, TheWayHomeIsTakenOnce) {
  struct Case {
    LevelDecriptor::Type type;
    float health;
    float stored;
  };
  // Health is stored as a whole number, with halves going to the even neighbour: 57.5 becomes 58
  // and 56.5 becomes 56. A drill and the endless mode leave the player's 5 as it was, though the
  // tower ends with 70.
  for (auto [type, health, stored] :
       {Case{LevelDecriptor::Random, 57.5f, 58}, Case{LevelDecriptor::Random, 56.5f, 56},
        Case{LevelDecriptor::Challenge, 70, 5}, Case{LevelDecriptor::Endless, 70, 5}}) {
    begin(type);
    // Cleared so that each case starts with the way home still open.
    game.battle->started_loading_level = false;
    player.data.tower->setHealth(5);
    player.setGems(100);
    game.tower->health = health;
    game.windows->gotoZone();
    EXPECT_EQ(player.data.tower->curhealth, stored);
    EXPECT_TRUE(game.battle->blocked_interactions());
    // With another health, a second departure that got through would show up as a stored 1.
    game.tower->health = 1;
    game.windows->gotoZone();
    game.windows->onDefeatRestartClick();
    EXPECT_EQ(player.data.tower->curhealth, stored);
    EXPECT_EQ(player.info().cashTotal(), 100) << "no restart is paid on the way out";
  }
}
