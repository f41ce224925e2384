// The briefing: what it shows of each kind of mission, and when it lets the player go on.
#include "meta/briefing/fixture.hpp"
#include "meta/briefing/gui_battleBriefingGun.hpp"
#include "meta/briefing/gui_windBriefingBattle.hpp"

struct Briefing : MissionTest {
  void SetUp() override { enterQuietly(); }
  // Writes the demands on the mission's descriptor before the window is built, as the window makes
  // its demand slots from them.
  void briefWithDemands(const char* demands) {
    auto mission = storyMission(0, 0);
    mission->guns_requirements = demands;
    brief(mission);
  }
};

TEST_F(Briefing, EachKindShowsItsOwnParts) {
  // The shown names are joined in this order, each with a space after it, so the wanted strings
  // must keep both the order and the last space.
  const std::vector<std::string> parts = {"box_reward",      "box3_reward",    "reward_exp_widget",
                                          "challenge_panel", "infinite_panel", "button_next",
                                          "button_battle"};
  for (auto& [mission, wanted] :
       {std::pair{storyMission(0, 0), "box_reward reward_exp_widget button_next "},
        {raid(0), "box3_reward reward_exp_widget button_next "},
        {storyMission(2, 3), "box_reward reward_exp_widget challenge_panel button_battle "},
        {storyMission(3, 3), "infinite_panel button_next "}}) {
    brief(mission);
    std::string shown;
    for (auto& part : parts) shown += shows("battlebriefing/" + part) ? part + " " : "";
    EXPECT_EQ(shown, wanted);
    EXPECT_EQ(text("energyText"), "-" + toText(mission->energyCost));
    // Leaving the briefing must also let go of the mission, or the next round would start with an
    // old one.
    key("escape");
    EXPECT_FALSE(screens().activeLevel);
  }
}

TEST_F(Briefing, DangerFollowsTheShareAndABossStandsAlone) {
  auto mission = storyMission(0, 0);
  // One share for each kind, the kind being the index. Above 0.7 the danger is max, above 0.4 it
  // is mid, and otherwise min: 0.71 gives max, 0.7 and 0.41 give mid, 0.4 gives min. Kinds with a
  // share of 0 get no plank.
  mission->recon = {0.71f, 0, 0.7f, 0.4f, 0, 0.41f, 0};
  brief(mission);
  for (int plank = 0;
       auto [kind, danger] : {std::pair{"0", "max"}, {"2", "mid"}, {"3", "min"}, {"5", "mid"}}) {
    // Planks are numbered by what is shown, not by kind, so kind 5 stands on the fourth one.
    std::string name = "recon_" + toText(++plank);
    EXPECT_EQ(value(name + "/units_sprite/Sprite.sprite"), std::string("recunit") + kind);
    EXPECT_EQ(value(name + "/danger_sprite/Sprite.sprite"), std::string("Danger_") + danger);
  }
  EXPECT_FALSE(shows("recon_5") || shows("warning_container"));
  key("escape");

  // The last index is the boss. Even a share of 0.1 puts it on the first plank, drops the other
  // four kinds and brings up the warning.
  mission->recon[6] = 0.1f;
  brief(mission);
  EXPECT_EQ(value("recon_1/units_sprite/Sprite.sprite"), "recunit6");
  EXPECT_TRUE(shows("warning_container"));
  EXPECT_FALSE(shows("recon_2"));
}

TEST_F(Briefing, EveryDemandNeedsAGunOfItsOwn) {
  // This gun meets hc3 but not hc4, and being one gun it can't answer hc2 twice. The unknown zz1
  // and the mc without a level must not hold the player back.
  giveGun("hc21");
  for (auto [demands, next] : {std::pair{"", "battlearmory"},
                               {"mc1,mc1,hc3", "battlearmory"},
                               {"hc2,hc2", "message"},
                               {"hc4", "message"},
                               {"ec1", "message"},
                               {"zz1,mc,mc1", "battlearmory"}}) {
    briefWithDemands(demands);
    tap("button_next");
    EXPECT_EQ(topWindow(), next) << demands;
    // Closes the message or the armory, so that the next round starts from an empty screen.
    hearThemOut();
  }
}

TEST_F(Briefing, AGunThatResearchMakesMeanwhileIsNotMissing) {
  briefWithDemands("mc2,mc1");
  // The work ends while the briefing is already open. The demand for mc2 must therefore be judged
  // at the tap, not by what was owned when the window was built.
  finishResearch(3, 2);
  tap("button_next");
  EXPECT_EQ(topWindow(), "battlearmory");
}

TEST_F(Briefing, AMissionWonBeforeShowsTheExperienceThatItStillBrings) {
  gm_Main::self->enterZone(2);
  for (auto mission : {storyMission(0, 0), storyMission(2, 3)}) {
    // Marks the mission as won in the zone's save, where levelId is the index of its entry.
    zone(mission->zoneId).save->story.at(size_t(mission->levelId))->res = LevelDecriptor::Won;
    brief(mission);
    EXPECT_TRUE(shows("battlebriefing/box_reward"));
    EXPECT_EQ(shows("battlebriefing/unique_turret_part"), mission->type == LevelDecriptor::Challenge);
    // Read before prepareFinishRewards sets expReward, so the window's own forecast is compared
    // with what a second victory really pays.
    std::string exp = text("expText");
    key("escape");
    mission->prepareFinishRewards();
    EXPECT_EQ(exp, toText(mission->expReward));
  }
}

TEST_F(Briefing, AMissingGunShowsBothBranchesAndLeadsToTheGunroom) {
  briefWithDemands("mc3");
  auto& slot = *top<gui_windBriefingBattle>().gun_demands[0];
  // The slot has two turrets that change places. After three seconds the one that stood in front
  // has become turret2, and its successor is fully visible.
  Ref<Object> first = slot.turret;
  game.seconds(3);
  EXPECT_EQ(slot.turret2, first);
  EXPECT_EQ(slot.turret->alpha(), 1);
  // Going to the gunroom gives the mission up, unlike the way on to battlearmory.
  tap("demand_1/card");
  EXPECT_EQ(topWindow(), "carrArmory");
  EXPECT_FALSE(screens().activeLevel);
}

TEST_F(Briefing, FuelIsAskedForButNotTaken) {
  brief(storyMission(0, 0));
  // One unit short: the shop opens above the briefing, which stays, so closing the shop leads back
  // to it.
  player().energy = float(briefed().energyCost - 1);
  tap("button_next");
  EXPECT_TRUE(screens().isOnScreen("mainShop") && screens().isOnScreen("battlebriefing"));
  key("escape");
  // Exactly the cost is enough, and it is still all there in the next window.
  player().energy += 1;
  key("space");
  EXPECT_EQ(topWindow(), "battlearmory");
  EXPECT_EQ(player().energy, float(briefed().energyCost));
}

TEST_F(Briefing, HastyTapsOpenOneWindowAndKeepTheMission) {
  // Opened by hand and not through brief, which would wait until the window has settled. The two
  // calls below must meet it while it is still coming in, and then do nothing.
  screens().activeLevel = storyMission(0, 0);
  screens().showBriefingAgain();
  auto& window = top<gui_windBriefingBattle>();
  window.onClickPlay();
  window.onClickClose();
  game.step(30);
  ASSERT_EQ(topWindow(), "battlebriefing");
  // The handlers are called directly, with no frame between them. Only the first may count: a
  // second play would open another window, and the close would drop the mission.
  window.onClickPlay();
  window.onClickPlay();
  window.onClickClose();
  game.step(40);
  EXPECT_EQ(screens().openedWindows.size(), 1u);
  EXPECT_EQ(topWindow(), "battlearmory");
  key("escape");
  EXPECT_EQ(topWindow(), "battlebriefing");
}

TEST_F(Briefing, WhatIsQueuedWaitsUntilThePlayerIsBack) {
  brief(storyMission(2, 3));
  // Enough experience for a new level, whose window goes into the queue. It must still wait there
  // after the arrival in battle and not open on the way.
  player().addExp(player().expNextLevel);
  key("space");
  arriveIn("game");
  EXPECT_EQ(profile().queue_windows.size(), 1u);
}

TEST_F(Briefing, TestersWinAtOnce) {
  brief(storyMission(0, 0));
  EXPECT_FALSE(shows("winnow_button"));
  // The cost is taken off once. The second call below must neither pay again nor count a second
  // victory.
  float fuel = player().energy - float(briefed().energyCost);
  for (int taps = 0; taps < 2; ++taps)
    game.play("call battlebriefing/gui_windBriefingBattle.onClickPlayInstant");
  EXPECT_EQ(topWindow(), "victoryWindowStoryMission");
  EXPECT_EQ(player().energy, fuel);
  EXPECT_EQ(statistics().victories_all, 1);
}
