// From home into a battle and back, with what came of it.
#include "battle/hud/ScreensControl_battle.hpp"
#include "battle/hud/gui_battleResultScreens.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "city/MissionBoard.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/GeneralStatistics.hpp"
#include "shell/shell.hpp"

struct RoadTest : ShellTest {
  void SetUp() override {
    GameEnter::initialized = true;
    data.prepareAchievements({"data/achievements"});
    data.prepareShopItems({"data/shopitems"});
    game.w.spawn("shellservices");
    game.w.loadScene("zone1");
    arrive();
  }
  void TearDown() override { GameEnter::initialized = false; }

  void wait(const std::string& what) {
    game.play("wait-until " + what + "\nwait-until LoadingPanel/Object.active=false\nwait 30");
  }
  void arrive() { wait("scene=zone1"); }
  /// By the board's row; returns when the waves are there.
  GameControl_battle& setOut(int row) {
    game.tap("row00" + std::to_string(row) + "/card");
    wait("scene=game");
    game.seconds(4);  // Hortense lands
    return *GameControl_battle::self;
  }
  int money() { return PlayerInfo::self->money; }
};

TEST_F(RoadTest, EveryKindOfBattleIsPaidAndSaved) {
  PlayerInfo::self->money = 0;
  auto& statistics = *GeneralStatistics::self;
  struct Case {
    int row;
    LevelDecriptor::Type type;
    bool won;
  };
  for (auto [row, type, won] : {Case{1, LevelDecriptor::Story, false},
                                {1, LevelDecriptor::Story, true},
                                {1, LevelDecriptor::Story, true},
                                {2, LevelDecriptor::Random, true},
                                {3, LevelDecriptor::Challenge, true},
                                {4, LevelDecriptor::Endless, false}}) {
    SCOPED_TRACE(row);
    int before = money(), wins = statistics.victories_all, defeats = statistics.defeats_all;
    auto& rules = setOut(row);
    ASSERT_EQ(Main_Battle::self->leveldesc->type, type);
    EXPECT_GE(rules.waves.size(), 3u);
    auto& windows = *Main_Battle::self->screenscontrol;
    if (type == LevelDecriptor::Endless) rules.waves_finished = {1, 2};
    won ? windows.showVictoryScreen() : windows.showDefeatScreen();
    game.seconds(2);
    windows.gotoZone();
    arrive();
    bool isEndless = type == LevelDecriptor::Endless;
    EXPECT_EQ(statistics.victories_all, wins + won);
    EXPECT_EQ(statistics.defeats_all, defeats + (!won && !isEndless));
    if (type != LevelDecriptor::Random) {  // a raid's three chests may hold no gold
      EXPECT_EQ(money() > before, won || isEndless);
    }
  }
  EXPECT_EQ(statistics.storyMissionsFinished, 2) << "the second win was that of the next mission";

  int earned = money();
  Saves::deInitialize();
  Saves::load();
  EXPECT_EQ(money(), earned);
  EXPECT_EQ(Saves::curSaves->getLastOpenedZone(), 1);
  EXPECT_EQ(game.errors(), "");
}
