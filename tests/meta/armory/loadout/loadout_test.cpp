// Mounting guns, repairing the tower, and leaving a raid to Nell.
#include "engine/ui/widgets.hpp"
#include "gamedata/player/gui_ArmoryCannonAsset.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/armory/loadout/gui_ArmoryCell.hpp"
#include "meta/armory/loadout/gui_battleBriefingAutoBattle.hpp"
#include "meta/armory/loadout/gui_windArmoryBriefing.hpp"
#include "meta/briefing/fixture.hpp"

// Each test starts with two guns owned, none mounted and a whole tower. openFor() puts a mission
// into the briefing and shows the window, and window() may be used only after that. In Mounted the
// index is a place on the tower and the value a gun id, with 0 for an empty place.
struct Loadout : MissionTest {
  using Mounted = std::array<int, 10>;
  void SetUp() override {
    finishQuests({"z1q1"});
    enterQuietly();
    player().tow1cannons = {};
    tower().restoreHealth(pi_TowerGlobal::fullRepair);
  }
  void openFor(Ptr<Level> mission) { brief(std::move(mission), &zn_ScreensControl::showArmoryBriefieng); }
  static gui_windArmoryBriefing& window() { return *gui_windArmoryBriefing::self; }
  void tapGun(int number) { game.tap("turretcell0" + toText(number) + "/backSprite"); }
  /// What Play answers.
  std::string play() {
    // Play either leads on to another window or stays behind a message. Returning the message id
    // or the window name lets one comparison cover both.
    key("space");
    return topWindow() == "message" ? value("message_text/loc_DynamicText.curtextid") : topWindow();
  }
};

TEST_F(Loadout, GunsFillTheLowestFreePlacesAndGoIntoTheMission) {
  for (auto model : {"hc0", "hc1", "pc0"}) giveGun(model);
  openFor(storyMission(0, 0));
  for (int gun = 1; gun <= 5; ++gun) tapGun(gun);  // the better gun is listed first; the fifth finds no room
  // The new guns have ids 3, 4 and 5. The list begins with hc1, so id 4 takes the first place, and
  // the four places are full before pc0 is reached.
  EXPECT_EQ(player().tow1cannons, (Mounted{4, 1, 2, 3}));
  // Tapping the room takes gun 1 off and leaves a gap at index 1.
  tap("towercell_1/room");
  tap("tab_ec/slide");
  // This tab does not switch, so the fifth gun is still listed. The next one narrows the list to
  // two.
  EXPECT_TRUE(window().turretcells[4]->cannon);
  tap("tab_hc/slide");
  EXPECT_FALSE(window().turretcells[2]->cannon);
  // A tap on a mounted gun takes it down, here hc1 from index 0. The rare gun then fills index 0
  // and not the gap at 1, because the lowest free place comes first.
  tapGun(1);
  tap("tab_rare/slide");
  tapGun(1);
  EXPECT_EQ(player().tow1cannons, (Mounted{5, 0, 2, 3}));

  ASSERT_EQ(play(), "bonuses");
  std::string places;
  for (auto& gun : briefed().cannons)
    places += toText(gun->row) + toText(gun->col) + gun->cannoninfo->description->name + " ";
  // Each entry is row, column and model. Index 0 became row 2, column 0, while indexes 2 and 3
  // became row 3, columns 0 and 2.
  EXPECT_EQ(places, "20pc0 30mc0 32hc0 ");
  restart();
  EXPECT_EQ(player().tow1cannons, (Mounted{5, 0, 2, 3}));
}

TEST_F(Loadout, SoldGunsAndUnbuiltFloorsStayBehind) {
  // Id 99 belongs to no gun, and index 4 lies on a floor not yet built. Gun 1 alone goes along,
  // and the unknown id is wiped from its place.
  player().tow1cannons = {99, 1, 0, 0, 2};
  openFor(storyMission(0, 0));
  ASSERT_EQ(play(), "bonuses");
  EXPECT_EQ(briefed().cannons.size(), 1u);
  EXPECT_EQ(player().tow1cannons[0], 0);
}

TEST_F(Loadout, PlaySaysWhatIsWrong) {
  giveGun("hc0");
  giveGun("hc1");
  struct Case {
    float health;
    Mounted mounted;
    const char *demands, *answer;
  };
  // Health must be above 20, not equal to it. Demands are matched in order of places: hc0 then hc1
  // (ids 3, 4) satisfy the last pair, while the same guns the other way round do not.
  for (auto& c : {Case{20, {1}, "", "msg_notowerhealth"},
                  {20.5f, {1}, "", "bonuses"},
                  {300, {}, "", "msg_noguns_selected"},
                  {300, {1, 3}, "hc2", "msg_take_gun_requirements"},
                  {300, {4, 3}, "hc1,hc2", "msg_take_gun_requirements"},
                  {300, {3, 4}, "hc1,hc2", "bonuses"}}) {
    tower().curhealth = c.health;
    player().tow1cannons = c.mounted;
    openFor(storyMission(0, 0));
    briefed().guns_requirements = c.demands;
    EXPECT_EQ(play(), c.answer);
    screens().closeAllWindows();
    game.step(30);
  }
}

TEST_F(Loadout, ARepairGoesAsFarAsTheGold) {
  struct Case {
    int gold, paid;
    const char *healthAfter, *priceAfter;
  };
  // A point of health costs 2 gold, so the 50 lost points cost 100. With 40 gold 20 points are
  // restored and 60 gold's worth remains. With 41 the odd coin is taken too, though it buys no
  // point.
  for (auto& c : {Case{500, 100, "300/300", "0"}, {40, 40, "270/300", "60"}, {41, 41, "270/300", "60"}}) {
    tower().setHealth(250);
    player().money = c.gold;
    statistics().goldforrepair = 0;
    openFor(storyMission(0, 0));
    // Before the repair the label shows what will really be paid, the smaller of price and purse.
    EXPECT_EQ(text("twhealth_repair_price_text"), toText(c.paid));
    tap("button_repair");
    EXPECT_EQ(std::pair(player().money, statistics().goldforrepair), std::pair(c.gold - c.paid, c.paid));
    EXPECT_EQ(text("tower_bar_label"), c.healthAfter);
    EXPECT_EQ(text("twhealth_repair_price_text"), c.priceAfter);
    EXPECT_FALSE(window().button_repair->enabled());
    tap("close");
  }
}

TEST_F(Loadout, ResearchThatEndsMeanwhileIsTakenAlong) {
  tower().setHealth(250);
  player().tow1cannons = {2};
  openFor(storyMission(0, 0));
  // The gun number -1 marks research of the tower. All three end while the window is open: the
  // tower grows to 340 and is full, a floor is added, and gun 2 turns into mc1, moves to the front
  // and stays mounted.
  for (auto [tech, gun] : {std::pair{72, -1}, {73, -1}, {3, 2}}) finishResearch(tech, gun);
  EXPECT_EQ(text("tower_bar_label"), "340/340");
  EXPECT_TRUE(window().towercells[4]->isEnabled) << "the new floor";
  EXPECT_EQ(value("turretcell01/title/loc_DynamicText.curtextid"), "mc1");
  EXPECT_TRUE(window().turretcells[0]->isSelected);

  int gold = player().money;
  // Called directly, past the button: a whole tower must cost nothing.
  window().onClickRestoreHealth();
  EXPECT_EQ(player().money, gold);
}

TEST_F(Loadout, TheLongWatchHasBonusesUnderTheTouchRulesOnly) {
  openFor(storyMission(3, 3));
  EXPECT_TRUE(shows("button_battle") && !shows("button_next"));
  tap("close");
  // The rules are switched before the window is opened again, since the buttons are checked on the
  // new window.
  playByTouchRules();
  openFor(storyMission(3, 3));
  EXPECT_TRUE(shows("button_next") && !shows("button_battle") && !shows("plank_autobattle"));
}

TEST_F(Loadout, ATutorialLeavesOnlyItsOwnStepOpen) {
  player().tow1cannons = {1};
  openFor(storyMission(0, 0));
  TutorialStep step;
  step.type = "battlearmor_cannon";
  window().expandTutorialStep(&step);
  // The last name in the list is the step the lesson leaves open. The earlier taps must neither
  // take gun 1 down nor leave the window.
  for (auto locked : {"turretcell01/backSprite", "towercell_0/room", "button_next", "button_back", "close",
                      "turretcell02/backSprite"})
    tap(locked);
  EXPECT_EQ(topWindow(), "battlearmory");
  EXPECT_EQ(player().tow1cannons, (Mounted{1, 2}));
  window().clearFromTutorial();
  tapGun(1);
  EXPECT_EQ(player().tow1cannons, (Mounted{0, 2}));
}

// --- Nell ---------------------------------------------------------------------------------------------

struct Nell : Loadout {
  // The constructor runs before SetUp(), so the touch rules already hold when the game is entered.
  Nell() { playByTouchRules(); }
  /// One gun against a raid whose tanks leave that much damage.
  void openRaid(float damage) {
    player().tow1cannons = {1};
    auto mission = raid(0);
    float dps = data.cannons[0]->description->dps_by_type[2] * 0.3f;
    mission->levelRandom->life = {};
    // The estimate solved backwards: for damage 45 the life is (16 + 45.5 / 18) times the gun's
    // effective dps, for every entry of w. The added half keeps the result off the border between
    // two whole numbers.
    mission->levelRandom->life[2] = (16 + (damage + 0.5f) / 18) * dps * float(mission->levelRandom->w.size());
    openFor(mission);
  }
  static gui_battleBriefingAutoBattle& panel() { return *window().plank_autobattle; }
  void send() {
    tap("plank_autobattle/check");
    game.tap("autobattle_button");
    // Sent straight to the handler, so the second tap arrives even if the button no longer takes
    // one.
    panel().onAutobattleClick();  // a double tap
    game.step(40);
  }
};

TEST_F(Nell, SheEstimatesHealthAndChests) {
  // The chance is 100 less a third of the damage, cut to a whole number and kept within 0 and 100:
  // 46 gives 84. Three chests need 85 or more, two need 30 or more, and below that one is left.
  for (auto [damage, chance, chests] :
       {std::tuple{-50.f, 100, 3}, {45, 85, 3}, {46, 84, 2}, {210, 30, 2}, {211, 29, 1}, {300, 0, 1}}) {
    openRaid(damage);
    EXPECT_EQ(panel().chance, chance);
    EXPECT_EQ(1 + (panel().boxes[0]->tint.a == 1) + (panel().boxes[1]->tint.a == 1), chests) << chance;
    EXPECT_EQ(panel().autobattle_button->enabled(), chance > 0);
    tap("close");
  }
  openRaid(-50);
  // Taking the only gun down leaves no chance at all.
  tapGun(1);
  EXPECT_EQ(text("percent_label"), "0%");
}

TEST_F(Nell, SheWantsAnExampleAWholeTowerAndHerGold) {
  openRaid(0);
  send();
  EXPECT_TRUE(shows("help_not_finished_once"));
  tap("close");

  zone(0).save->rm_fin = {0};
  tower().setHealth(299);
  openRaid(0);
  // The purse holds one coin more than her price, but repairing the single lost point takes 2. She
  // is then one coin short, so the second send() starts nothing although the box is checked.
  player().money = briefed().autobattle_cost + 1;
  send();
  EXPECT_TRUE(shows("help_repair_tower"));
  tap("button_repair");
  send();
  EXPECT_TRUE(panel().autobattle_checked());
  EXPECT_EQ(topWindow(), "battlearmory");
  EXPECT_EQ(statistics().victories_all, 0);
}

TEST_F(Nell, HerBattlesEarnNoMedals) {
  zone(0).save->rm_fin = {0};
  openRaid(-50);
  player().money = briefed().autobattle_cost;
  send();
  EXPECT_EQ(topWindow(), "victoryWindow");
  for (int medal : {Medal::WonByAHair, Medal::Unscratched, Medal::UnscratchedByTheClock})
    EXPECT_FALSE(profile().getSaveAchievementById(medal)->finished) << medal;
}

TEST_F(Nell, SheIsPaidOnceAndBringsTheTowerHomeAsPromised) {
  zone(0).save->rm_fin = {0};
  openRaid(150);
  auto mission = screens().activeLevel;
  // Exactly one payment is possible, so after the restart the purse must hold the gold from the
  // chests and nothing else.
  player().money = mission->autobattle_cost;
  float fuel = player().energy;
  send();
  EXPECT_EQ(topWindow(), "victoryWindow");
  ASSERT_EQ(mission->chests.size(), 2u);
  int gold = 0;
  for (auto& chest : mission->chests) gold += chest->type == rewardChestDescriptor::Gold ? chest->amount : 0;

  restart();
  EXPECT_EQ(player().money, gold);
  EXPECT_EQ(player().energy, fuel - float(mission->energyCost));
  // The promised damage of 150 is taken from the full 300.
  EXPECT_EQ(tower().curhealth, 150);
  EXPECT_EQ(statistics().victories_all, 1);
}
