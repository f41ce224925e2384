// From the map into a battle and back, by pointer and keys, with what came of it.
#include "battle/hud/tutorial/pupil.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/hud/windows/gui_battleShop.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/TowerCell.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "meta/briefing/fixture.hpp"
#include "services/store/IAPManager.hpp"

/// A kind of battle, and where the map has one.
struct Road {
  const char* name;
  LevelDecriptor::Type type;
  int zone, point;
  // The object on the map that openBriefing taps. Its name repeats zone and point: raid3_1 is
  // point 1 of zone 3.
  const char* marker;
  // Finished before the city is entered.
  std::vector<const char*> questsBefore;
};
// GoogleTest finds this by its name and signature and prints the road's name in a failure instead
// of its bytes.
static void PrintTo(const Road& road, std::ostream* out) { *out << road.name; }
static const Road story = {"Story", LevelDecriptor::Story, 0, 0, "mission0_0", {}},
                  plainRaid = {"Raid", LevelDecriptor::Random, 0, 1, "raid0_1", {}},
                  timedRaid = {"RaidAgainstTheClock", LevelDecriptor::Random, 3, 1, "raid3_1", {}},
                  drill = {"Drill", LevelDecriptor::Challenge, 2, 3, "drill2_3", {"z2q2"}},
                  watch = {"LongWatch", LevelDecriptor::Endless, 3, 3, "watch3_3", {"z3q2"}};

struct RoadTest : MissionTest {
  Ptr<Level> mission;  ///< the last one that was set out on

  void enterFor(const Road& road) {
    storyGoesOn = true;
    for (auto quest : road.questsBefore) finishQuests({quest});
    enterQuietly();
    // Zones are entered one after another up to the road's own. Zone 0 needs no step, zone 3 takes
    // three.
    for (int number = 1; number <= road.zone; ++number) gm_Main::self->enterZone(number);
    // A raid has to be waiting at the point before its marker can be tapped; story, drill and
    // watch points have their missions already.
    if (road.type == Level::Random) raid(road.zone, road.point);
    // Empty places in the tower make setOut pick the guns itself.
    player().tow1cannons = {};
    tower().restoreHealth(pi_TowerGlobal::fullRepair);
    // With gold, coal and experience at 0, the tests can compare what is owned directly with what
    // a battle paid.
    player().money = 0;
    player().resources[0] = player().exp = 0;
    player().expNextLevel = 1e6f;  // a new level would bring gifts of its own
    game.seconds(3);
  }

  static Main_Battle& battle() { return *Main_Battle::self; }
  static GameControl_battle& rules() { return *battle().gamecontrol; }
  static bool isOver() { return rules().state == GameControl_battle::GAME_ENDED; }
  /// What is in memory is forgotten, as on another day.
  static void readSavedProfile() {
    Saves::deInitialize();
    Saves::load();
  }

  // --- the ways through a battle
  void openBriefing(const Road& road) {
    // A window put up by the story would take the taps meant for the map.
    hearThemOut();
    if (!gm_Main::self->onScreen) key("tab");
    // The marker may lie outside the view, and a tap needs it on the screen.
    gm_Main::self->jumpToPosition(gm_Main::self->mapCoordinates(*game.w.named(road.marker)));
    game.step();
    tap(road.marker);
    ASSERT_EQ(topWindow(), "battlebriefing");
    // Kept by the test, because the active level is let go after the battle while its chests and
    // result are still to be read.
    mission = screens().activeLevel;
    ASSERT_EQ(mission->type, road.type);
  }
  /// Takes both guns and the bright button of every window. Returns when the guns stand.
  void setOut(const Road& road) {
    openBriefing(road);
    float fuel = player().energy;
    profile().lastFuelHarvesting = Clock::now();  // none grows back meanwhile
    // Leaves the loop when the windows are gone or the level has been left. HasFailure ends it
    // too, or a window that doesn't react would be tapped for ever.
    while (zn_Level::self && screens().hasWindowsOnScreen() && !HasFailure()) {
      // The guns are tapped only while the first place is empty. On a second way out they are
      // still chosen, and another tap could undo that.
      if (topWindow() == "battlearmory" && !player().tow1cannons[0])
        game.play("tap turretcell01/backSprite\ntap turretcell02/backSprite");
      // Windows with a next button come first on the road; the one without it starts the battle.
      tap(shows("@top/button_next") ? "@top/button_next" : "@top/button_battle");
    }
    bool isThrown = zn_Level::self && screens().tower_throw_showed;
    // Only story missions and the long watch have the tower thrown by hand; raids and drills go
    // straight to the battle.
    EXPECT_EQ(isThrown, road.type == Level::Story || road.type == Level::Endless);
    if (isThrown) game.play("tap 640,300\ntap 640,300");
    arriveIn("game");
    // The cost is taken once on the whole way, however many windows it led through.
    EXPECT_EQ(player().energy, fuel - float(mission->energyCost));
    land();
  }
  void land() { game.play("wait-until Main_Battle.self.tower.ready=true\nwait 120"); }
  void callFirstWave() {
    // The wave may come from either side, and only the icon on that side is shown.
    bool onTheLeft = value("wave_icon_left/vWaveIcon.shown") == "true";
    game.tap(onTheLeft ? "wave_icon_left/face" : "wave_icon_right/face");
    ASSERT_TRUE(battle().battle_started);
  }

  /// At double speed, until the result's window takes taps.
  void fight(const std::function<void()>& everySecond) {
    callFirstWave();
    game.tap("button_first_speed");
    // everySecond runs before each second, so what it sets holds for the second that follows. A
    // battle still going after 900 rounds fails at the check below.
    for (int seconds = 0; seconds < 900 && !isOver(); ++seconds) {
      everySecond();
      if (Pupil::isInLesson() && Pupil(game).finish()) game.tap("button_first_speed");  // every drill has one
      game.seconds(1);
    }
    ASSERT_TRUE(isOver());
    // The end of the battle has to undo the double speed that was set above.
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
    // Gives the centre of a cell as "x,y" in whole pixels of the screen, the form in which drag
    // takes its points.
    auto pixels = [](int row, int col) {
      vec2 at = battle().cameramain->cam->toScreen(battle().tower->cell(row, col)->centrCoords);
      return toText(std::round(at.x)) + "," + toText(std::round(at.y));
    };
    // Column 0 holds the left guns and column 1 is the shaft. Rows run from 2 up to and including
    // the highest floor.
    for (int row = 2; row <= battle().tower->maximum_floors; ++row)
      game.play("drag " + pixels(row, 0) + " " + pixels(row, 1));
    fight([] {});
    ASSERT_EQ(mission->result, Level::Lost);
  }
  void tapAnywhereAndGoHome() {
    game.tap("640,300");
    arriveIn("zone1");
  }
  void takeTheChests() {
    // Raids have a window of their own with numbered chests; the other kinds show a single chest
    // without a number.
    bool isRaid = mission->type == Level::Random;
    ASSERT_EQ(topWindow(), isRaid ? "victoryWindow" : "victoryWindowStoryMission");
    tap(isRaid ? "chest1/frame_sprite" : "chest/frame_sprite");
    // Only the first chest was tapped, so with several the button opens the rest before the window
    // goes.
    tap("@top/button_ok");
    game.seconds(1);
    EXPECT_FALSE(LevelManager::activeLevel);
  }
  // Adds up the chests of one type; 0 if there is none, which lets a test compare without asking
  // first.
  int inChests(int type) const {
    int amount = 0;
    for (auto& chest : mission->chests) amount += chest->type == type ? chest->amount : 0;
    return amount;
  }
  void askToQuit() { game.play("tap options_button\nwait 30\ntap battleoptions/button_quit\nwait 30"); }
};

/// With a road, and whether it is gone under the touch rules.
struct AnyRoad : RoadTest, testing::WithParamInterface<std::tuple<Road, bool>> {
  // Refers into the parameter, which GoogleTest keeps for the whole test.
  const Road& road = std::get<0>(GetParam());
  void SetUp() override {
    // Set before enterFor, so that the city is entered under these rules from the start.
    if (std::get<1>(GetParam())) playByTouchRules();
    enterFor(road);
  }
};
static std::string nameOfRoad(const testing::TestParamInfo<std::tuple<Road, bool>>& test) {
  // GoogleTest wants unique names of letters, digits and underscores, so the rules are told by an
  // ending: Raid and RaidByTouch.
  return std::get<0>(test.param).name + std::string(std::get<1>(test.param) ? "ByTouch" : "");
}

// --- battles that can be won ------------------------------------------------------------------------

struct MissionRoad : AnyRoad {
  bool isDrill() const { return road.type == Level::Challenge; }
};
// Four roads, each with and without the touch rules, make eight runs of each test.
INSTANTIATE_TEST_SUITE_P(, MissionRoad,
                         testing::Combine(testing::Values(story, plainRaid, timedRaid, drill),
                                          testing::Bool()),
                         nameOfRoad);

TEST_P(MissionRoad, AVictoryIsPaidAndSaved) {
  setOut(road);
  win();
  tapAnywhereAndGoHome();
  ASSERT_EQ(mission->chests.size(), 3u);
  restart();  // before a chest is opened
  // No chest has been tapped, so the gold and coal must have been paid and saved with the victory
  // itself. The chests only show them.
  EXPECT_EQ(player().money, inChests(rewardChestDescriptor::Gold));
  EXPECT_EQ(player().resources[0], float(inChests(rewardChestDescriptor::Coal)));
  EXPECT_EQ(player().exp, mission->expReward);
  EXPECT_EQ(statistics().victories_all, 1);
  EXPECT_EQ(statistics().defeats_all, 0);
  EXPECT_EQ(zone(road.zone).hasWonRaidAt(road.point), road.type == Level::Random);
}

TEST_P(MissionRoad, ADefeatPaysNothingAndLeavesTheMissionOpen) {
  setOut(road);
  lose();
  game.tap(isDrill() ? "plank_challenge/continue" : "plank_usual/button_no");
  arriveIn("zone1");
  // A drill leaves the tower whole, while a defeat elsewhere leaves damage to be repaired.
  EXPECT_EQ(tower().curhealth == tower().healthMax(), isDrill());
  // The marker must still be there and lead to a mission of the same type.
  openBriefing(road);
  readSavedProfile();
  EXPECT_EQ(player().money, 0);
  EXPECT_EQ(player().exp, 0);
  EXPECT_EQ(statistics().defeats_all, 1);
}

TEST_P(MissionRoad, ASecondTryCanBeWon) {
  // Pays for the second try where it costs something; for a drill the price is 0.
  player().cashFree = 100;
  setOut(road);
  // Counted before lose drags the guns about, as the second try has to bring back as many.
  size_t guns = battle().tower->cannons.size();
  int price = battle().screenscontrol->restartPrice();
  EXPECT_EQ(price == 0, isDrill());
  lose();
  game.tap(isDrill() ? "plank_challenge/restart" : "plank_usual/button_yes");
  game.seconds(1);
  // The tower comes down anew, and the fight can't be called before it is ready.
  land();
  EXPECT_EQ(player().cashTotal(), 100 - price);
  // Nothing of the first try may remain: the count of waves starts again and no enemy is left
  // standing.
  EXPECT_EQ(rules().curwave, 1);
  EXPECT_TRUE(battle().enemies.empty());
  EXPECT_EQ(battle().tower->cannons.size(), guns);
  win();
  tapAnywhereAndGoHome();
  takeTheChests();

  readSavedProfile();
  EXPECT_EQ(player().cashTotal(), 100 - price);
  EXPECT_EQ(statistics().victories_all, 1);
  // A defeat that is followed by a second try isn't counted; only the final result is.
  EXPECT_EQ(statistics().defeats_all, 0);
}

// --- all kinds --------------------------------------------------------------------------------------

struct EveryRoad : AnyRoad {
  /// On the mission's clock, in one real second.
  double pace() {
    double before = battle().mission_time;
    game.seconds(1);
    return std::round(battle().mission_time - before);
  }
};
INSTANTIATE_TEST_SUITE_P(, EveryRoad,
                         testing::Combine(testing::Values(story, plainRaid, drill, watch),
                                          testing::Values(false)),
                         nameOfRoad);

TEST_P(EveryRoad, SpeedsAndOptionsSetThePace) {
  setOut(road);
  // The mission's clock stands still until the first wave is called.
  EXPECT_EQ(pace(), 0);
  callFirstWave();
  // The order matters, since each deed starts from the speed that the one before left. Options
  // stop the clock and resume gives back 2, not 1; after key 1 the same pause by escape gives back
  // 1.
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
  setOut(road);
  callFirstWave();
  askToQuit();
  // Refusing leads back to the options, not into the battle, so these have to be closed as well
  // before the clock runs.
  game.play("tap battlequestion/button_no\nwait 30\ntap battleoptions/button_resume\nwait 30");
  EXPECT_EQ(pace(), 1);
  game.tap("button_first_speed");
  askToQuit();
  // The key comes after the decision to leave. Neither it nor the double speed set before may
  // follow the player into the city.
  game.play("tap battlequestion/button_yes\nkey 2");
  arriveIn("zone1");
  EXPECT_EQ(game.w.timeScale, 1);

  readSavedProfile();
  EXPECT_EQ(player().money, 0);
  EXPECT_EQ(statistics().victories_all, 0);
  // Leaving counts as a defeat, except on the long watch, which knows none.
  EXPECT_EQ(statistics().defeats_all, road.type == Level::Endless ? 0 : 1);
}

// --- what comes of several battles ------------------------------------------------------------------

struct WatchRoad : AnyRoad {};
INSTANTIATE_TEST_SUITE_P(, WatchRoad, testing::Combine(testing::Values(watch), testing::Bool()), nameOfRoad);

TEST_P(WatchRoad, ItPaysForARecordOnly) {
  setOut(watch);
  fight([] {  // it stands until the waves that were there at the start are beaten
    auto& tower = *battle().tower;
    // Full health up to and including wave wavescount, and 0 from the next one on, so the tower
    // falls only after the first set is beaten.
    tower.health = rules().curwave <= rules().wavescount ? tower.maxHealth : 0;
  });
  tapAnywhereAndGoHome();
  // Copied, because the second watch below puts its own mission and points in this place.
  float record = mission->infinite_points;
  EXPECT_GE(record, 400);
  EXPECT_EQ(value("recordtext/loc_DynamicText.curtextid"), "winf_newrecord");
  EXPECT_EQ(text("goldtext"), toText(Constants::INFINITE_LEVEL_FIRST_GOLD));
  tap("@top/button_ok");

  // This try ends early and stays under the record, so it must neither pay nor change it.
  setOut(watch);
  lose();
  tapAnywhereAndGoHome();
  EXPECT_EQ(text("recordtext"), "Your record: " + toText(record));
  readSavedProfile();
  // The gold of the first record and nothing more, although two watches were fought.
  EXPECT_EQ(player().money, Constants::INFINITE_LEVEL_FIRST_GOLD);
  EXPECT_EQ(Saves::curSaves->maxinfinitepoints, record);
  // The last result is saved apart from the record, even when it is lower.
  EXPECT_EQ(Saves::curSaves->lastinfinitepoints, mission->infinite_points);
  // The long watch can only end with the tower's fall, and that isn't a defeat.
  EXPECT_EQ(statistics().defeats_all, 0);
}

TEST_F(RoadTest, AVictoryEndsItsQuestAndAReplayPaysLess) {
  enterFor(story);
  setOut(story);
  win();
  tapAnywhereAndGoHome();
  takeTheChests();
  // The finished quest may bring up windows of its own, which have to go before the map is used
  // again.
  hearThemOut();
  EXPECT_TRUE(QuestControl::self->isQuestFinished("z0q1"));

  // Both are noted before the replay, as the next setOut replaces the mission and the next victory
  // adds to the gold.
  int firstGold = mission->goldReward, gold = player().money;
  setOut(story);
  win();
  tapAnywhereAndGoHome();
  takeTheChests();
  EXPECT_EQ(mission->chests.size(), 1u);
  // The product is cut down to a whole number, as the payment is.
  EXPECT_EQ(player().money - gold, int(float(firstGold) * Constants::SECOND_WIN_EXP_MODIFIER));
  // A mission won twice counts as one finished.
  EXPECT_EQ(statistics().storyMissionsFinished, 1);
}

TEST_F(RoadTest, AVictoryByAHairIsAnAchievement) {
  enterFor(plainRaid);
  setOut(plainRaid);
  fight([] {
    // At most one wave and two enemies are left. Until then the tower is kept at full health, and
    // only then at 5 percent, so that it survives to the last moment with hardly anything.
    bool isNearlyWon = rules().waves.size() <= 1 && battle().enemies.size() <= 2;
    battle().tower->health = battle().tower->maxHealth * (isNearlyWon ? 0.05f : 1);
  });
  tapAnywhereAndGoHome();
  EXPECT_TRUE(profile().getSaveAchievementById(Medal::WonByAHair)->finished);
}

TEST_F(RoadTest, ABonusIsUsedUpByADefeatTooAndAWreckMustBeRepaired) {
  finishQuests({"z1q1", "z3q1", "z4q1"});
  enterFor(plainRaid);
  // Two pieces of bonus 0 and two of bonus 1, so that one spent piece can be told from none.
  for (size_t bonus : {0u, 1u}) *player().bonuses[bonus] = {int(bonus), 2, 0};
  // Bonus 0 is chosen and goes from 2 to 1 in spite of the defeat. Bonus 1 isn't chosen and stays
  // at 2.
  player().permament_selected = {true, false, true};
  setOut(plainRaid);
  lose();
  game.tap("plank_usual/button_no");
  arriveIn("zone1");
  EXPECT_EQ(std::pair(player().bonuses[0]->count(), player().bonuses[1]->count()), std::pair(1, 2));

  player().money = 1000;
  openBriefing(plainRaid);
  // The first key leads from the briefing to the armory, the second tries to go on from there and
  // is stopped by the damaged tower.
  key("space");
  key("space");
  EXPECT_EQ(topWindow(), "message");
  key("escape");
  // Paid with the gold given above; after it the same key leads on to the bonuses.
  tap("button_repair");
  key("space");
  EXPECT_EQ(topWindow(), "bonuses");
}

TEST_F(RoadTest, GemsAreBoughtInTheMiddleOfABattle) {
  playByTouchRules();
  // Written before the store is made, so that the store finds the setting when it starts.
  Files::writeValues(Files::data() + "/services.txt", {{"test_store", "on"}});
  game.w.keep(game.w.make("store")->add<IAPManager>()->object);
  finishQuests({"z1q3"});
  player().cashFree = 0;
  enterFor(plainRaid);
  setOut(plainRaid);
  callFirstWave();
  game.seconds(2);
  // With no gems, agreeing to the purchase opens the battle's shop instead.
  for (auto button : {"victor_gun_button/face", "battlequestion/button_yes"}) tap(button);
  ASSERT_TRUE(battle().screenscontrol->battle_shop->shown);
  // Enemies are already on the field, so unchanged health over the long wait below shows that the
  // battle stands still.
  float health = battle().tower->health;
  game.play("tap cash2/buy_button\nwait 1200");
  EXPECT_EQ(battle().tower->health, health) << "the battle waits";
  tap("battleshop/close");
  // Now there are gems, so the same two taps buy and the shop stays closed.
  for (auto button : {"victor_gun_button/face", "battlequestion/button_yes"}) tap(button);
  EXPECT_FALSE(battle().screenscontrol->battle_shop->shown);
  readSavedProfile();
  // The purse began at 0, so this is the 160 gems just bought less a single price: the first,
  // failed attempt took nothing.
  EXPECT_EQ(player().cashTotal(), 160 - data.getShopItemByCode(3)->price());
  EXPECT_EQ(player().bonuses[3]->count(), 1);
}

TEST_F(RoadTest, ARaidThatWasWonOnceCanBeLeftToNell) {
  playByTouchRules();
  enterFor(plainRaid);
  setOut(plainRaid);
  win();
  tapAnywhereAndGoHome();
  takeTheChests();

  // For the repair below, as the battle has worn the tower.
  player().money = 1000;
  // The raid that was won is used up, so this puts a new one at the same point.
  raid(plainRaid.zone, plainRaid.point);
  openBriefing(plainRaid);
  // The order of the road: on from the briefing, repair, tick the box, and only then the button
  // that has the battle fought without the player.
  for (auto button : {"button_next", "button_repair", "plank_autobattle/check", "autobattle_button"})
    tap(button);
  takeTheChests();
  // The second victory counts like one that was fought, and it empties the point on the map.
  EXPECT_EQ(statistics().victories_all, 2);
  EXPECT_TRUE(zone(plainRaid.zone).getRandomPointFromId(plainRaid.point)->isFree());
}
