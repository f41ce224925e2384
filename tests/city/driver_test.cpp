// The city's driver: its start, the offers and the end of the story.
#include <set>

#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "city/TowerThrowAnimation.hpp"
#include "city/town.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/full_disk.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "worldmap/gm_Main.hpp"

using CityDriver = TownTest;

// Plays whole visits to the town, with trips into battle and back, and checks what the screen
// shows and what the profile keeps. The tests prepare the profile, call enter(), then move the
// game on by steps, by played keys and taps, or by waiting for a scene. Where restart() follows,
// it stands for closing and opening the game, so what still holds afterwards has outlived the run.
// The device and the active level are statics, which must be set before the scene that reads them
// is loaded.
TEST_F(CityDriver, StartsOnEveryScreenAndEntersTheFirstZone) {
  playByTouchRules();
  using enum CurrentDevice;
  using enum CurrentDensity;
  enter();
  // Both are statics and would outlast the test, so they are put back at the end. The checks in
  // the loop are EXPECTs, which don't return, so a wrong scale still reaches that line.
  auto before = std::pair(Utilities::currentDevice, Utilities::currentDensity);
  // Pixels of a 720 high window for each unit of the camera's native height: if that were 1440,
  // the scale would be 0.5.
  const float fitting = 720 / level().cameraGlobalMap->cam->native.y;
  for (auto [device, density, scale] : {std::tuple(ANDROID_SMALLPHONE, xxhdpi, 1.5f),
                                        {ANDROID_PHONETAB, xhdpi, 0.7f},
                                        {ANDROID_BIGPHONE, tvdpi, fitting},
                                        {ANDROID_BIGTAB, mdpi, fitting}}) {
    Utilities::currentDevice = device;
    Utilities::currentDensity = density;
    restart();
    EXPECT_TRUE(level().started);
    EXPECT_EQ(level().cameraGlobalMap->cam->scale(), scale);
  }
  std::tie(Utilities::currentDevice, Utilities::currentDensity) = before;
  EXPECT_EQ(profile().global_zones[0]->state, 1);
}

TEST_F(CityDriver, AGameBeginsWhenItsTownIsFirstEntered) {
  game.play("clock 7d");  // since the program made the profile
  enter();
  EXPECT_NEAR(GeneralStatistics::self->timeStartedGame, Clock::now(), 60);
}

TEST_F(CityDriver, LoadsNoneOfTheBattlesPicturesForTheTown) {
  profile().industrial_center->l = 6;
  enter();
  std::set<std::string> ofBattle;
  for (auto& line : split(*Files::read(Files::baked() + "/pictures.txt"), '\n'))
    if (auto words = split(line, ' '); words.size() > 1 && words[1].starts_with("pages/battle-"))
      ofBattle.insert(words[0]);
  // With an empty list the loop below would pass without having compared anything.
  ASSERT_FALSE(ofBattle.empty());
  for (auto* sprite : level().backMap->all<Sprite>())
    EXPECT_FALSE(ofBattle.contains(sprite->sprite)) << sprite->sprite;
}

TEST_F(CityDriver, OffersAreLookedAtEveryFiveMinutes) {
  enter();
  GeneralStatistics::self->cash_goods_bought = 2;
  profile().hadStarterPack = true;
  // The gems offer is still 100 short of its start delay, so the first look brings the ultrapack
  // alone and the look after passTime(100) adds the gems.
  profile().last_starterpack_time = data.curdate - Constants::GEMSACTION_START_DELAY + 100;
  game.step();
  EXPECT_FALSE(profile().hasActiveActions());
  // The step before offered nothing; with the counter at 300 the next step looks.
  level().actions_counter = 300;
  game.step();
  EXPECT_TRUE(profile().getActionSaveByName("ultrapack"));
  EXPECT_FALSE(profile().getActionSaveByName("gemsaction"));
  passTime(100);
  level().checkActions();
  EXPECT_TRUE(profile().getActionSaveByName("gemsaction"));
  EXPECT_EQ(profile().actions.size(), 2u);
}

TEST_F(CityDriver, TellsOnceOfASaveThatFailsUntilOneHasWorked) {
  enter();
  for (int evening = 1; evening <= 2; ++evening) {
    std::vector<std::string> told;
    {
      FullDisk disk;
      for (int failure = 1; failure <= 2; ++failure) {
        Saves::save();
        game.step(2);
        told.push_back(topWindow());
        // The escape closes the message of the first failure, so a second one would show up in
        // told as a new top window.
        game.play("wait 60\nkey escape\nwait 60");
      }
    }
    EXPECT_EQ(told, (std::vector<std::string>{"message", ""}));
    screens().closeAllWindows();
    game.seconds(1);
    Saves::save();
  }
  theLog().clear();
}

TEST_F(CityDriver, TheThrowLoadsTheMissionOnceByTapOrByTime) {
  enter();
  for (bool tapped : {true, false}) {
    restart();
    LevelManager::activeLevel = screens().activeLevel =
        gm_Main::getZoneFromId(0)->getStoryPointFromId(0)->getLevelDescriptor();
    // Scene 5 has a picture of its own, bg_5; for 99 the film falls back to bg_1.
    LevelManager::activeLevel->mission_environment = tapped ? 5 : 99;
    screens().showTowerThrowAnimation();
    auto film = level().tower_throw;
    EXPECT_EQ(film->renderCached->sprite, tapped ? "bg_5" : "bg_1");
    LevelManager::activeLevel->mission_environment = 1;
    game.seconds(1);
    if (tapped) game.tap("640,360");
    EXPECT_EQ(film->inAnimation, !tapped);
    game.play("wait-until scene=game");
  }
}

TEST_F(CityDriver, TheCreditsAreAnnouncedOnce) {
  finishQuests({"z14q7"});
  enter();
  EXPECT_EQ(topWindow(), "message");
  restart();
  EXPECT_EQ(topWindow(), "");
}

TEST_F(CityDriver, WhatABattleEarnedIsPaidOnceThoughTheGameIsClosedOnTheWayHome) {
  using Windows = ScreensControl_battle;
  struct End {
    int zone, point;
    void (Windows::*by)();
    std::string window;
  };
  profile().global_zones[3]->state = 1;  // the Long Watch stands there
  enter();
  for (auto& end : {End{0, 0, &Windows::showVictoryScreen, "victoryWindowStoryMission"},
                    End{3, 3, &Windows::quit, "infinite_finish"}}) {  // the Long Watch, left after a wave
    LevelManager::activeLevel =
        gm_Main::getZoneFromId(end.zone)->getStoryPointFromId(end.point)->getLevelDescriptor();
    game.play("scene game\nwait 300");
    GameControl_battle::self->waves_finished.push_back(1);
    (*Main_Battle::self->screenscontrol.*end.by)();
    // The first restart must pay and show the result, the second neither, so the three sums read
    // as less, more, the same.
    std::vector<int> money = {player().money};
    for (auto& window : {end.window, std::string()}) {
      restart();
      game.seconds(1);
      EXPECT_EQ(topWindow(), window);
      money.push_back(player().money);
    }
    EXPECT_LT(money[0], money[1]) << end.window;
    EXPECT_EQ(money[1], money[2]) << end.window;
  }
  EXPECT_EQ(profile().global_zones[0]->story.at(0)->res, LevelDecriptor::Won);
}

TEST_F(CityDriver, ALostBattleEndsOnTheMapEvenWhenItsPointIsUnknown) {
  enter();
  for (int zone : {0, 99}) {
    auto mission = gm_Main::getZoneFromId(0)->getStoryPointFromId(0)->getLevelDescriptor();
    mission->result = LevelDecriptor::Lost;
    // No zone has the number 99, so the point can't be found; the way home must still clear
    // activeLevel and show the map.
    mission->zoneId = zone;
    LevelManager::activeLevel = mission;
    game.play("scene zone1\nwait 5");
    EXPECT_TRUE(level().started && level().LOADED_FROM_BATTLE && !level().LOADED_FROM_BATTLE_TEMP);
    EXPECT_TRUE(gm_Main::self->onScreen);
    EXPECT_FALSE(LevelManager::activeLevel);
    EXPECT_EQ(topWindow(), "");
  }
}
