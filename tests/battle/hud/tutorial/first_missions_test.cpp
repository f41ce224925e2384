// The first two missions as a new player meets them: the city's tutorials and the battle's lessons together.
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/player.hpp"
#include "guidance/tutorial/newcomer.hpp"

// The parameter chooses the rules: true plays by touch, false as on the desktop.
struct FirstMissions : Newcomer, testing::WithParamInterface<bool> {
  std::string fought;

  void fight() override {
    // Kept from the start, so that the result checked below belongs to the mission that was
    // entered.
    auto mission = LevelManager::activeLevel;
    arriveIn("game");
    game.play("wait-until Main_Battle.self.tower.ready=true\nwait 120");
    ASSERT_TRUE(StandIn(game).play(900));
    ASSERT_EQ(mission->result, LevelDecriptor::Won);
    // Only story missions are noted, in the order they were won, so "01" means mission 0 and then
    // mission 1, each won once.
    fought += mission->type == LevelDecriptor::Story ? toText(mission->levelId) : "";
    game.play("wait 180\ntap 640,300");
    arriveIn("zone1");
  }
};
INSTANTIATE_TEST_SUITE_P(Lessons, FirstMissions, testing::Bool(),
                         [](auto& touch) { return touch.param ? "Touch" : "Desktop"; });

TEST_P(FirstMissions, AreWonByANewcomerWhoLearnsOnTheWay) {
  if (GetParam()) playByTouchRules();
  profile().battle_tutorials.fill(false);
  enter();
  ASSERT_TRUE(playUntil("z0q3")) << whereTheyAre();
  EXPECT_EQ(fought, "01");
  EXPECT_EQ(tutorialsGivenUp, 0);

  restart();
  using enum btut_Control::Step;
  // Read after the restart, so the marks must have outlived the session in which they were earned.
  for (auto step : {hand1tutorial, hand2tutorial, reloadtutorial, cannonss})
    EXPECT_TRUE(profile().battle_tutorials[step]) << "step " << step;
}
