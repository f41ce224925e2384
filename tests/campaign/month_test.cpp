// The story from the first tap to the credits, with battles decided on paper; tools/campaign/run fights them.
#include "campaign/keeper.hpp"
#include "game.hpp"
#include "gamedata/Medal.hpp"

using namespace keeper;

TEST(Month, ThePurseCarriesTheStoryToTheCreditsAndTheTownToItsEnd) {
  Game game(Game::All);
  Keeper keeper(game, Rules::Touch, Battles::Decided);
  Month month;
  while (!Keeper::hasSeenTheCredits() && !isHopeless(month)) month.push_back(keeper.playDay());
  EXPECT_EQ(faultsOf(month), "") << tableOf(month);

  // What is left to earn takes a real battle.
  using enum Medal::Id;
  const std::vector<int> ofTheBattle = {
      HourStruck,  TenGuns,    WonByAHair,   HundredsSentHome, ThousandsSentHome, ThreeStrikes,
      BySuperShot, WeakPoints, Shocked,      Burning,          BySawCrit,         TanksByMC,
      FlyersBySC,  CarsByEC,   SoldiersByHC, RobotsByRC,       TenByOneBlade};
  auto isTownDone = [&] { return std::ranges::includes(ofTheBattle, achievementsLeft()); };
  for (int days = 0; days < 10 && !isTownDone(); ++days) keeper.playDay();
  EXPECT_TRUE(isTownDone()) << testing::PrintToString(achievementsLeft());
}
