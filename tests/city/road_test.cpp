// From home into a battle and back, by pointer and keys, with what came of it.
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleResultScreens.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "shell/shell.hpp"
#include "worldmap/missions/LevelManager.hpp"

using Level = LevelDecriptor;

// Plays complete rounds: from the mission board into a battle, through it to a victory, a defeat
// or a quit, and home again. setOut() must come first, as it loads the battle and fills mission;
// win() and lose() both run fight(), which calls the first wave, speeds the game up and waits for
// the end. The result is compared with mission, which is still held after the battle is gone.
// Tests call readSavedProfile() before their last checks, so these see what was written to the
// save and not what was left in memory.
struct RoadTest : ShellTest {
  Ptr<Level> mission;  ///< the last one that was set out on

  void SetUp() override {
    // A static, like activeLevel, so TearDown() takes it back for the tests that follow.
    GameEnter::initialized = true;
    data.prepareAchievements({"data/achievements"});
    data.prepareShopItems({"data/shopitems"});
    game.w.spawn("shellservices");
    game.w.loadScene("zone1");
    arrive();
    // Zeroed after the arrival, so that later sums are exactly what the battles paid.
    player().money = 0;
    player().resources[0] = player().exp = 0;
  }
  void TearDown() override {
    GameEnter::initialized = false;
    LevelManager::activeLevel = nullptr;
    // An error logged on the way fails the test, whatever its own checks said.
    EXPECT_EQ(game.errors(), "");
  }

  static PlayerInfo& player() { return *PlayerInfo::self; }
  static GeneralStatistics& statistics() { return *GeneralStatistics::self; }
  static Main_Battle& battle() { return *Main_Battle::self; }
  static GameControl_battle& rules() { return *battle().gamecontrol; }
  static bool isOver() { return rules().state == GameControl_battle::GAME_ENDED; }

  void wait(const std::string& what) {
    // The scene alone isn't enough: while the loading panel is up, taps are kept from what lies
    // under it.
    game.play("wait-until " + what + "\nwait-until LoadingPanel/Object.active=false\nwait 30");
  }
  void arrive() { wait("scene=zone1"); }
  /// What is in memory is forgotten, as on another day.
  static void readSavedProfile() {
    Saves::deInitialize();
    Saves::load();
  }

  // --- the ways through a battle
  /// The board's first rows are in the order of the types. Returns when the guns stand.
  void setOut(Level::Type type) {
    // Story is type 0 and taps row001, Endless is type 3 and taps row004.
    game.tap("row00" + std::to_string(type + 1) + "/card");
    wait("scene=game");
    mission = battle().leveldesc;
    // A failed ASSERT leaves this helper but not the test that called it, so the checks that come
    // after still run.
    ASSERT_EQ(mission->type, type);
    land();
  }
  void land() { game.play("wait-until Main_Battle.self.tower.ready=true\nwait 120"); }
  void callFirstWave() {
    // The first wave is announced on one side, left or right, so the test has to ask which icon is
    // shown before it taps.
    bool onTheLeft = value("wave_icon_left/vWaveIcon.shown") == "true";
    game.tap(onTheLeft ? "wave_icon_left/face" : "wave_icon_right/face");
    ASSERT_TRUE(battle().battle_started);
  }

  /// At double speed, until the result's window takes taps.
  void fight(const std::function<void()>& everySecond) {
    callFirstWave();
    game.tap("button_first_speed");
    // Gives up after 900 rounds if the battle doesn't end. everySecond runs before the second is
    // played, so the first one is covered, too.
    for (int seconds = 0; seconds < 900 && !isOver(); ++seconds) {
      everySecond();
      game.seconds(1);
    }
    ASSERT_TRUE(isOver());
    EXPECT_EQ(game.w.timeScale, 1);
    game.seconds(2);
  }
  /// Mended all the time, so that no change of numbers turns it into a defeat.
  void win() {
    fight([] { battle().tower->health = battle().tower->startHealth; });
    ASSERT_EQ(mission->result, Level::Won);
  }
  /// The left guns are dragged into the shaft, where they don't fire.
  void lose() {
    auto pixels = [](int row, int col) {
      vec2 at = battle().cameramain->cam->toScreen(battle().tower->cell(row, col)->centrCoords);
      return toText(std::round(at.x)) + "," + toText(std::round(at.y));
    };
    for (int row = 2; row <= battle().tower->maximum_floors; ++row)
      game.play("drag " + pixels(row, 0) + " " + pixels(row, 1));
    fight([] {});
    ASSERT_EQ(mission->result, Level::Lost);
  }
  void tapAnywhereAndGoHome() {
    game.tap("640 300");
    arrive();
  }
  void askToQuit() { game.play("tap options_button\nwait 30\ntap battleoptions/button_quit\nwait 30"); }
};

static std::string nameOf(const testing::TestParamInfo<Level::Type>& type) {
  // The type's number is its place in the list; at() throws for a type that has no name here.
  return std::array{"Story", "Raid", "Drill", "Endless"}.at(size_t(type.param));
}

// --- battles that can be won ------------------------------------------------------------------------

struct MissionRoad : RoadTest, testing::WithParamInterface<Level::Type> {
  bool isDrill() const { return GetParam() == Level::Challenge; }
  void restart() {
    game.tap(isDrill() ? "plank_challenge/restart" : "plank_usual/button_yes");
    game.seconds(1);
    land();
  }
};
INSTANTIATE_TEST_SUITE_P(, MissionRoad, testing::Values(Level::Story, Level::Random, Level::Challenge),
                         nameOf);

TEST_P(MissionRoad, AVictoryIsPaidAndSaved) {
  setOut(GetParam());
  win();
  tapAnywhereAndGoHome();

  ASSERT_EQ(mission->chests.size(), 3u);
  // One battle is taken to raise the player by one level at most, so just the first gift can be
  // added. With two gold chests and one of coal, the sums are the gift + 2 * goldReward, and
  // coalReward.
  int gold = player().level > 1 ? Constants::levelsMoneyGift[0] : 0, coal = 0;
  for (auto& chest : mission->chests) {
    if (chest->type == rewardChestDescriptor::Gold) gold += mission->goldReward;
    if (chest->type == rewardChestDescriptor::Coal) coal += mission->coalReward;
  }
  readSavedProfile();
  EXPECT_EQ(player().money, gold);
  EXPECT_EQ(player().resources[0], float(coal));
  EXPECT_EQ(player().exp, mission->expReward);
  EXPECT_EQ(statistics().victories_all, 1);
  EXPECT_EQ(statistics().defeats_all, 0);
}

TEST_P(MissionRoad, ADefeatPaysNothingAndLeavesTheNextBattleOpen) {
  setOut(GetParam());
  lose();
  game.tap(isDrill() ? "plank_challenge/continue" : "plank_usual/button_no");
  arrive();

  // What the lost battle left behind must not end the new one as it opens.
  setOut(GetParam());
  EXPECT_FALSE(isOver());
  EXPECT_GT(battle().tower->health, 0);
  readSavedProfile();
  EXPECT_EQ(player().money, 0);
  EXPECT_EQ(player().exp, 0);
  EXPECT_EQ(statistics().defeats_all, 1);
}

TEST_P(MissionRoad, ASecondTryCanBeWon) {
  player().cashFree = 100;
  setOut(GetParam());
  size_t guns = battle().tower->cannons.size();
  int price = battle().screenscontrol->restartPrice();
  // Holds both ways: a drill's second try is free, and that of the other kinds is not.
  EXPECT_EQ(price == 0, isDrill());
  lose();
  restart();
  EXPECT_EQ(player().cashTotal(), 100 - price);
  EXPECT_EQ(rules().curwave, 1);
  EXPECT_TRUE(battle().enemies.empty());
  EXPECT_EQ(battle().tower->cannons.size(), guns);
  win();
  tapAnywhereAndGoHome();

  int gift = player().level > 1 ? Constants::levelsCashGift[0] : 0;
  readSavedProfile();
  EXPECT_EQ(player().cashTotal(), 100 - price + gift);
  EXPECT_EQ(statistics().victories_all, 1);
  // The lost first try isn't counted once it has been restarted.
  EXPECT_EQ(statistics().defeats_all, 0);
}

// --- all kinds --------------------------------------------------------------------------------------

struct EveryRoad : RoadTest, testing::WithParamInterface<Level::Type> {
  /// On the mission's clock, in one real second.
  double pace() {
    double before = battle().mission_time;
    game.seconds(1);
    // Rounded to whole seconds: 0 is a pause, 2 is double speed.
    return std::round(battle().mission_time - before);
  }
};
INSTANTIATE_TEST_SUITE_P(, EveryRoad,
                         testing::Values(Level::Story, Level::Random, Level::Challenge, Level::Endless),
                         nameOf);

TEST_P(EveryRoad, SpeedsAndOptionsSetThePace) {
  setOut(GetParam());
  EXPECT_EQ(pace(), 0);
  callFirstWave();
  // The rows build on each other: options opened at speed 2 must give back 2, and the second
  // escape gives back the 1 that the key had set.
  for (auto [deed, wanted] : {std::pair("tap button_first_speed", 2),
                              {"tap button_normal_speed", 1},
                              {"key 2", 2},
                              {"tap options_button", 0},
                              {"tap battleoptions/button_resume", 2},
                              {"key 1", 1},
                              {"key escape", 0},
                              {"key escape", 1}}) {
    game.play(std::string(deed) + "\nwait 30");
    EXPECT_EQ(pace(), wanted) << deed;
  }
}

TEST_P(EveryRoad, QuittingIsAskedAboutAndPaysNothing) {
  setOut(GetParam());
  callFirstWave();
  askToQuit();
  game.play("tap battlequestion/button_no\nwait 30\ntap battleoptions/button_resume\nwait 30");
  EXPECT_EQ(pace(), 1);
  game.tap("button_first_speed");
  askToQuit();
  // The 2 is pressed once the quitting is confirmed; it must not carry double speed into the town.
  game.play("tap battlequestion/button_yes\nkey 2");
  arrive();
  EXPECT_EQ(game.w.timeScale, 1);

  readSavedProfile();
  EXPECT_EQ(player().money, 0);
  EXPECT_EQ(statistics().victories_all, 0);
  // Leaving counts as a defeat, except in the endless battle.
  EXPECT_EQ(statistics().defeats_all, GetParam() == Level::Endless ? 0 : 1);
}

// --- what comes of several battles ------------------------------------------------------------------

TEST_F(RoadTest, TheEndlessBattlePaysForARecordOnly) {
  setOut(Level::Endless);
  fight([] {  // it stands until the waves that were there at the start are beaten
    auto& tower = *battle().tower;
    tower.health = rules().curwave <= rules().wavescount ? tower.maxHealth : 0;
  });
  tapAnywhereAndGoHome();
  // Kept apart, as the next setOut() puts another battle into mission.
  float record = mission->infinite_points;
  EXPECT_GE(record, 400);
  EXPECT_EQ(player().money, Constants::INFINITE_LEVEL_FIRST_GOLD);

  setOut(Level::Endless);
  lose();
  tapAnywhereAndGoHome();
  readSavedProfile();
  // The second run stays below the record, so the gold is still that of the first.
  EXPECT_EQ(player().money, Constants::INFINITE_LEVEL_FIRST_GOLD);
  EXPECT_EQ(Saves::curSaves->maxinfinitepoints, record);
  EXPECT_EQ(Saves::curSaves->lastinfinitepoints, mission->infinite_points);
  EXPECT_EQ(statistics().defeats_all, 0);
}

TEST_F(RoadTest, VictoriesLeadOnThroughTheStory) {
  for (int point : {0, 1}) {
    setOut(Level::Story);
    // The same row of the board leads on to the next story mission once the one before is won.
    EXPECT_EQ(mission->levelId, point);
    win();
    tapAnywhereAndGoHome();
  }
  readSavedProfile();
  EXPECT_EQ(statistics().storyMissionsFinished, 2);
  EXPECT_EQ(Saves::curSaves->getLastOpenedZone(), 1);
}
