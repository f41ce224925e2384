// Generated missions, fought to their end.
#include "battle/player.hpp"

#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"

static const std::vector<Gun> guns = {{"mc0", 2, 0}, {"mc0", 2, 2}, {"pc0", 3, 0}, {"pc0", 3, 2}};

TEST(RaidBattle, EndsInEveryZone) {
  for (int zone = 0; zone < 14; ++zone) {
    SCOPED_TRACE(zone);
    // Each zone has its own fixed seed, so a failure can be repeated from the zone in the trace.
    BattleGame game(uint32_t(zone + 1));
    game.start(game.raid(zone), guns);
    StandIn player(game);
    EXPECT_TRUE(player.play(1200));
    EXPECT_EQ(game.errors(), "");
  }
}

TEST(RaidBattle, LeftOpenForAWeekGoesTheSameWay) {
  auto secondsOfABattleAfter = [](double wait) {
    BattleGame game(3);
    game.start(game.raid(4), guns);
    // The clock jumps after the guns stand. Both runs share their seeds, so the jump is their only
    // difference, and the times must match exactly.
    Main_Battle::gametime += wait;
    EXPECT_TRUE(StandIn(game).play(600)) << "it never ends";
    return game.battle().mission_time;
  };
  EXPECT_EQ(secondsOfABattleAfter(7 * 86400), secondsOfABattleAfter(0));
}

TEST(RaidBattle, AgainstTheClockNeverRunsOutOfWaves) {
  BattleGame game(1);
  auto mission = game.raid(0);
  mission->mission_target = LevelDecriptor::holdOut;
  mission->mission_target_value = 240;
  game.start(mission, guns);
  auto& battle = game.battle();
  size_t planned = battle.gamecontrol->waves.size();
  StandIn player(game);
  // Played second by second to look at the waves in between. The same player is kept, because its
  // rest and its skipped look carry over from one call to the next.
  for (int seconds = 0; seconds < 300 && !game.isOver(); ++seconds) {
    player.play(1);
    ASSERT_GE(battle.gamecontrol->waves.size(), game.isOver() ? 0u : 1u);
  }
  EXPECT_GT(battle.tower->health, 0);
  EXPECT_NEAR(battle.mission_time, 240, 1);
  // More waves came than the raid had planned, so some were made during the battle.
  EXPECT_GT(battle.gamecontrol->curwave, int(planned));
  EXPECT_EQ(game.errors(), "");
}

TEST(RaidBattle, AgainstTheClockGoesOnAfterAnOnlyWave) {
  BattleGame game(1);
  auto mission = game.raid(0);
  // One wave is all that the further ones can be modelled on.
  mission->levelRandom->w.resize(1);
  mission->mission_target = LevelDecriptor::holdOut;
  mission->mission_target_value = 240;
  game.start(mission, guns);
  StandIn(game).play(120);
  EXPECT_GT(game.battle().gamecontrol->curwave, 1);
}
