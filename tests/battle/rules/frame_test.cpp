/*
 * Runs a small battle frame by frame to see what an update does when the game is paused, when an
 * enemy throws and when one is removed. Cars come from the right, so progress shows as a falling
 * x.
 */
#include "battle/enemies/fixture.hpp"
#include "shell/input/HotKey.hpp"

TEST(BattleFrame, StandsStillWhileTheOptionsAreOpen) {
  EnemyBattle game;
  auto& battle = *game.battle;
  auto enemy = game.add("Car", {900, -500});
  game.step(10);
  auto state = [&] { return std::pair(enemy->getPosition().x, battle.gametime); };
  auto before = state();
  battle.handleHotKeys({"return"});
  EXPECT_EQ(battle.gamecontrol->state, GameControl_battle::PAUSE);
  game.seconds(2);
  EXPECT_EQ(state(), before);
  battle.handleHotKeys({"return"});
  game.seconds(2);
  EXPECT_LT(state().first, before.first);
  EXPECT_GT(state().second, before.second);
}

TEST(BattleFrame, GoesOnWhenOneEnemyFails) {
  struct Broken : mEnemy {
    void update() override { throw std::runtime_error("a wheel is off"); }
  };
  EnemyBattle game;
  auto broken = game.battle->make<Broken>();
  broken->createFromDescription(game.battle->getEnemyDescriptionFromName("Car"), 800, -500, "right");
  auto car = game.add("Car", {900, -500});
  // The broken enemy was created first. Its exception must end up in the log and not keep the car
  // from driving on.
  game.seconds(1);
  EXPECT_LT(car->getPosition().x, 850);
  EXPECT_TRUE(theLog().has("a wheel is off"));
}

TEST(BattleFrame, ForgetsThoseWhoLeftLongAgo) {
  EnemyBattle game;
  auto car = game.add("Car", {900, -500});
  car->onDelete = true;
  game.step();
  EXPECT_TRUE(game.battle->enemies.empty());
  EXPECT_TRUE(car) << "a shell may still be on its way to it";
  // Leaving the list and being freed are two steps: the reference still holds after one frame, and
  // is empty a little over a minute later.
  game.seconds(61);
  EXPECT_FALSE(car);
}
