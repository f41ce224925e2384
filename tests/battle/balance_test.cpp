// What the numbers must come to, whatever else changes. tools/balance/run gives the figures behind it.
#include "battle/enemies/bosses/vWeakPoint.hpp"
#include "battle/trial.hpp"
#include "battle/views/enemies/vEnemy.hpp"
#include "battle/weapons/fixture.hpp"

TEST(Balance, AttentionDecidesTheFirstMissionsInEveryWindow) {
  for (vec2 window : {vec2{1024, 768}, {1280, 720}, {2560, 1080}})
    for (int point : {0, 1}) {
      SCOPED_TRACE("mission " + toText(point) + ", width " + toText(window.x));
      auto attentive = Trial{.point = point, .window = window}.fight(1);
      EXPECT_GT(attentive.health, 0.6);
      EXPECT_TRUE(attentive.won);
      auto idle = Trial{.point = point, .manner = StandIn::Idle, .window = window}.fight(1);
      EXPECT_TRUE(idle.over && !idle.won);
      EXPECT_EQ(attentive.errors + idle.errors, "");
    }
}

TEST(Balance, TheFirstShotOfANewGameComesSoon) {
  BattleGame game(1);
  game.learned = true;
  game.start(game.mission(0, 0), {{"mc0", 2, 0}, {"mc0", 2, 2}});
  auto gun = game.battle().tower->cannons[1];
  float full = gun->ammo;
  StandIn(game, StandIn::Idle).play(5.5f);
  EXPECT_LT(gun->ammo, full);
}

TEST(Balance, TheLongWatchComesToAnEnd) {
  for (int zone : {3, 13}) {
    auto outcome = Trial{.zone = zone, .endless = true}.fight(1);
    EXPECT_TRUE(outcome.over) << "zone " << zone;
    EXPECT_GE(outcome.wave, 6) << "zone " << zone;
    EXPECT_EQ(outcome.errors, "");
  }
}

/// All missions and drills are dealt out to this many tests, which can run side by side.
static constexpr size_t shares = 16;
using Share = testing::TestWithParam<size_t>;
INSTANTIATE_TEST_SUITE_P(Balance, Share, testing::Range(size_t(0), shares));

TEST_P(Share, OfTheMissionsCanBeWonWithTheGunsOfItsTime) {
  constexpr uint32_t tries = 6;
  auto missions = Trial::all();
  std::erase_if(missions, [](auto& trial) { return trial.endless || trial.point == Trial::raid; });
  for (size_t i = GetParam(); i < missions.size(); i += shares) {
    SCOPED_TRACE(missions[i].name);
    bool won = false;
    for (uint32_t seed = 1; seed <= tries && !won; ++seed) {
      auto outcome = missions[i].fight(seed);
      EXPECT_TRUE(outcome.over);
      EXPECT_EQ(outcome.errors, "");
      won = outcome.won;
    }
    EXPECT_TRUE(won);
  }
}

/// Not those of the bosses, who open theirs in turn: their missions show that.
TEST(Balance, EverySoreSpotBreaksUnderItsOwnSuperShot) {
  std::vector<Ptr<descr_Enemy>> kinds = GunBattle().battle->enemyDescriptions;
  for (auto& kind : kinds)
    for (size_t i = 0; i < kind->wparray.size() && !kind->isBoss; ++i) {
      SCOPED_TRACE(kind->name + " " + kind->wparray[i]);
      GunBattle game;
      auto enemy = game.target({650, kind->isAir ? -150.f : -560.f}, 100000, kind->name);
      game.seconds(3);  // some take their place first
      auto spot = enemy->view->weakpoints.at(i);
      if (!spot->isAvailable()) continue;  // only in another of its states
      game.superShot(*game.gun(kind->wparray[i] + "0", 3), spot->object->pos().xy());
      EXPECT_TRUE(game.secondsUntil([&] { return !spot->isNotHit(); }, 6));
    }
}
