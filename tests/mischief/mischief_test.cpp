// Nothing breaks the city, the map or a window: not random hands, not a jumping clock.
// The hands begin where somebody has really played, and the same player goes on afterwards.
#include "campaign/hands.hpp"
#include "campaign/keeper.hpp"
#include "game.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "mischief/meddler.hpp"
#include "shell/debug/growUpTo.hpp"

using namespace keeper;

/// A whole month takes too long here, so the late town is a grown one.
struct Start {
  Rules rules;
  int days;
  // Empty means that nothing is grown and the days are played from the beginning.
  const char* grownTo = "";
  // The printed form becomes the name of the test, so it may hold only letters, digits and
  // underscores, as in "Touchz7q1Day1".
  friend std::ostream& operator<<(std::ostream& out, const Start& is) {
    return out << (is.rules == Rules::Touch ? "Touch" : "Desktop") << is.grownTo << "Day" << is.days;
  }
};

// The game stands before the keeper because members are built in this order and the keeper is
// given the game.
struct Mischief : testing::TestWithParam<Start> {
  Game game{Game::All};
  Keeper keeper{game, GetParam().rules, Battles::Decided};
  Meddler meddler{1};

  void SetUp() override {
    // Growing restarts the game, so it has to come before the days that the keeper plays.
    if (*GetParam().grownTo) growUp();
    for (int day = 0; day < GetParam().days; ++day) keeper.playDay();
  }
  static void growUp() {
    play("restart\nwait-until scene=firstScene");
    growUpTo(GetParam().grownTo);
    // Set before the save is written, so that the grown town is stored with these tutorials
    // finished.
    for (int id = 1; id <= 11; ++id) profile().finished_tutorials.push_back(id);
    Saves::save();
  }
  void TearDown() override {
    if (HasFailure()) std::cout << "The last deeds were\n" << meddler.lastDeeds();
  }

  // Stops at the first failure, so the last deeds in the log are those that led to it. A failed
  // ASSERT leaves only this function; the calling test goes on with its next line.
  void makeMischief(int deeds) {
    for (; deeds > 0 && !HasFailure(); --deeds) {
      meddler.act();
      // Hands that wandered out of town are brought back after each deed, so the next one starts
      // in town again.
      if (!Keeper::isInTown()) keeper.comeHome();
      ASSERT_EQ(Game::errors(), "");
      expectNothingBelowZero();
    }
  }

  static void expectNothingBelowZero() {
    auto& has = player();
    EXPECT_GE(std::min({has.money, has.cashFree, has.cashCard, has.laserCur}), 0);
    EXPECT_GE(std::min({has.energy, has.resources[0], has.resources[1], has.resources[2]}), 0);
    // A stack that is used up has to leave the list; one that stays with a count of 0 fails here.
    for (auto& stacks : {has.inventory, has.big_details})
      for (auto& stack : stacks) EXPECT_GT(stack->count, 0);
    for (auto& bonus : has.bonuses) EXPECT_GE(std::min(bonus->f, bonus->p), 0);
  }

  // Challenges are left out, so finishing one doesn't pass for progress in the story.
  static auto tasksDone() {
    auto& quests = QuestControl::self->finishedQuests;
    return std::ranges::count_if(quests, [](auto& quest) { return !quest->isChallenge(); });
  }
};

INSTANTIATE_TEST_SUITE_P(Story, Mischief,
                         testing::Values(Start{Rules::Touch, 2}, Start{Rules::Desktop, 4},
                                         Start{Rules::Touch, 7}),
                         testing::PrintToStringParamName());

// The count is taken after the mischief, so tasks finished by the random hands don't help. The
// keeper then has at most five days to finish one more, and the table of those days is printed if
// none was enough.
TEST_P(Mischief, TheNextTaskCanBeDoneAfterRandomHands) {
  makeMischief(3000);
  auto before = tasksDone();
  Month month;
  while (tasksDone() == before && month.size() < 5) month.push_back(keeper.playDay());
  EXPECT_GT(tasksDone(), before) << tableOf(month);
}

// A type of its own lets the grown towns have their own list of starts and their own test.
struct LateMischief : Mischief {};
INSTANTIATE_TEST_SUITE_P(Story, LateMischief,
                         testing::Values(Start{Rules::Touch, 1, "z7q1"}, Start{Rules::Desktop, 1, "z12q1"}),
                         testing::PrintToStringParamName());

// A lost battle counts as well as a won one: the day only has to contain a fight that came to its
// end.
TEST_P(LateMischief, AnotherDayCanBePlayedAfterRandomHands) {
  makeMischief(3000);
  Day day = keeper.playDay();
  EXPECT_GT(day.won + day.lost, 0) << day.line();
}
