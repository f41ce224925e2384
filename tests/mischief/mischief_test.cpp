// Nothing breaks the city, the map or a window: not random hands, not a jumping clock, not a damaged profile.
// The profiles are those of a story that has really been played.
#include "campaign/hands.hpp"
#include "campaign/keeper.hpp"
#include "game.hpp"
#include "gamedata/spoil.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "mischief/meddler.hpp"

using namespace keeper;

struct Evening {
  Rules rules;
  int day;
};

struct Mischief : testing::TestWithParam<Evening> {
  Game game{Game::All};
  Keeper keeper{game, GetParam().rules, Battles::Decided, uint32_t(GetParam().day)};
  Meddler meddler{uint32_t(GetParam().day)};

  void SetUp() override {
    for (int day = 0; day < GetParam().day; ++day) keeper.playDay();
  }
  void TearDown() override {
    if (HasFailure()) std::cout << "The last deeds were\n" << meddler.lastDeeds();
  }

  void makeMischief(int deeds) {
    for (; deeds > 0 && !HasFailure(); --deeds) {
      meddler.act();
      if (!Keeper::isInTown()) keeper.comeHome();
      ASSERT_EQ(Game::errors(), "");
      expectNothingBelowZero();
    }
  }

  static void expectNothingBelowZero() {
    auto& has = player();
    EXPECT_GE(std::min({has.money, has.cashFree, has.cashCard, has.laserCur}), 0);
    EXPECT_GE(std::min({has.energy, has.resources[0], has.resources[1], has.resources[2]}), 0);
    for (auto& stacks : {has.inventory, has.big_details})
      for (auto& stack : stacks) EXPECT_GT(stack->count, 0);
    for (auto& bonus : has.bonuses) EXPECT_GE(std::min(bonus->f, bonus->p), 0);
  }

  static auto tasksDone() {
    auto& quests = QuestControl::self->finishedQuests;
    return std::ranges::count_if(quests, [](auto& quest) { return !quest->isChallenge(); });
  }
};

INSTANTIATE_TEST_SUITE_P(Story, Mischief,
                         testing::Values(Evening{Rules::Touch, 2}, Evening{Rules::Desktop, 5},
                                         Evening{Rules::Touch, 9}, Evening{Rules::Desktop, 14}),
                         [](auto& evening) {
                           return (evening.param.rules == Rules::Touch ? "TouchDay" : "DesktopDay") +
                                  toText(evening.param.day);
                         });

TEST_P(Mischief, TheStoryGoesOnAfterRandomHands) {
  makeMischief(3000);
  auto before = tasksDone();
  Month month;
  while (tasksDone() == before && month.size() < 5) month.push_back(keeper.playDay());
  EXPECT_GT(tasksDone(), before) << tableOf(month);
}
