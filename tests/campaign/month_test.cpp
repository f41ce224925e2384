// The story from the first tap to the credits, with battles decided on paper; tools/campaign/run fights them.
#include "campaign/keeper.hpp"
#include "game.hpp"

using namespace keeper;

TEST(Month, ThePurseCarriesTheStoryToTheCreditsAndTheTownToItsEnd) {
  Game game(Game::All);
  Keeper keeper(game, Rules::Touch, Battles::Decided);
  Month month;
  while (!Keeper::hasSeenTheCredits() && !isHopeless(month)) month.push_back(keeper.playDay());
  EXPECT_EQ(faultsOf(month), "") << tableOf(month);

  // What is left to earn takes a real battle.
  const std::vector ofTheBattle = {1, 2, 3, 8, 9, 10, 19, 20, 22, 23, 24, 25, 26, 27, 28, 29, 30};
  auto isTownDone = [&] { return std::ranges::includes(ofTheBattle, achievementsLeft()); };
  for (int days = 0; days < 10 && !isTownDone(); ++days) keeper.playDay();
  EXPECT_TRUE(isTownDone()) << testing::PrintToString(achievementsLeft());
}
