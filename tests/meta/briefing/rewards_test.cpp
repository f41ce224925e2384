// Chests, what flies out of them, and the row that it lands in.
#include "gamedata/documents/descr_Item.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/briefing/fixture.hpp"
#include "meta/briefing/results/gui_windInfiniteFinish.hpp"
#include "meta/briefing/rewards/RewardRow.hpp"
#include "meta/briefing/rewards/gui_VictoryWindowItemBack.hpp"
#include "meta/briefing/rewards/gui_rewardChest.hpp"
#include "meta/briefing/rewards/gui_windRewards.hpp"
#include "windows/interface/zn_UIControl.hpp"

struct Victory : MissionTest {
  using Chest = rewardChestDescriptor;
  // Turns false when the window is gone, which is how the tests see that it has closed.
  Ref<gui_windRewards> window;

  void SetUp() override { enterQuietly(); }
  static Ptr<Chest> gold(int amount, const char* cannon = "") {
    auto chest = make<Chest>(Chest::Gold, amount);
    chest->cannonname = cannon;
    return chest;
  }
  Ptr<Chest> parts(std::initializer_list<const char*> names) {
    auto chest = make<Chest>(Chest::Items, 0);
    for (auto name : names) chest->items.push_back(data.getItemByName(name));
    return chest;
  }
  // The type is set first and the test's chests are put in afterwards, so they are what the window
  // gets.
  void show(Level::Type type, Chests chests) {
    auto mission = make<Level>();
    mission->initialize(type);
    mission->chests = std::move(chests);
    window = screens().finishMission(true, mission)->object->get<gui_windRewards>();
    game.step();
  }
  /// The cells that can be seen.
  std::string row() {
    // A cell is made while its piece is still flying and stays inactive until then, so this can be
    // empty although loaded_items is not.
    std::string names;
    for (auto& cell : window->row->loaded_items)
      if (cell->object->active()) names += cell->itemname + ":" + toText(cell->count) + " ";
    return names;
  }
};

TEST_F(Victory, PiecesFlyOneAfterAnotherAndTheRowMakesRoom) {
  show(Level::Story, {gold(0, "hc0"), parts({"MC_part", "MC_gold", "Metall_1", "Metall_1", "Metall_8"}),
                      make<Chest>(Chest::Coal, 40)});
  // Taken before anything lands, to measure how far the row slides.
  float start = window->row->scroll_for_items->localPos().x;
  game.tap("chest/frame_sprite");
  game.seconds(0.5f);
  game.tap("chest/frame_sprite");  // changes nothing
  EXPECT_TRUE(window->row->loaded_items.empty());
  // 1.1 seconds after the first tap the first cell exists but isn't visible yet. Had the second
  // tap started the chest anew, there would be more or fewer cells.
  game.seconds(0.6f);
  EXPECT_EQ(window->row->loaded_items.size(), 1u);
  EXPECT_EQ(row(), "");
  game.seconds(10);
  // The gun comes before the gold of its chest, gold of 0 still gets a cell, and two equal details
  // stay two cells instead of one with a count of 2.
  EXPECT_EQ(row(), "hc0:1 gold:0 MC_part:1 MC_gold:1 Metall_1:1 Metall_1:1 Metall_8:1 coal:40 ");
  // Eight cells of 197 each, and the row has moved by two of them, so six fit without sliding.
  EXPECT_EQ(window->row->scroll_for_items->localPos().x, start - 2 * 197);
  // Index 3 is MC_gold and index 6 is Metall_8, each with a frame of its own.
  EXPECT_EQ(window->row->loaded_items[3]->frame_sprite->sprite, "det_l5");
  EXPECT_EQ(window->row->loaded_items[6]->frame_sprite->sprite, "det_l4");

  tap("victory_window_item[-1]/plate");
  EXPECT_EQ(zn_UIControl::self->tooltips.size(), 1u);
  tap("button_ok");
  EXPECT_FALSE(window);
}

TEST_F(Victory, TheButtonOpensWhatIsClosedAndShowsItAllAtOnce) {
  show(Level::Random,
       {parts({"MC_part", "Metall_1", "Metall_2"}), gold(150, "bonus1"), make<Chest>(Chest::Gems, 5)});
  game.tap("chest1/frame_sprite");
  game.seconds(1.1f);
  // The first chest is open and the other two are closed, so this press opens them and the window
  // goes only after that. At 0.8 seconds their content isn't there yet, at 1.1 it is there all at
  // once and HIDING is set.
  game.tap("button_ok");
  game.seconds(0.8f);
  EXPECT_EQ(row(), "MC_part:1 Metall_1:1 Metall_2:1 ");
  EXPECT_FALSE(window->HIDING);
  game.seconds(0.3f);
  // The name bonus1 in the gold chest gets no cell, while hc0 in the test above does.
  EXPECT_EQ(row(), "MC_part:1 Metall_1:1 Metall_2:1 gold:150 gems:5 ");
  EXPECT_TRUE(window->HIDING);
}

TEST_F(Victory, FewChestsOrNoneDontKeepTheWindowOpen) {
  // One chest, one chest with nothing in it, and no chests at all for two kinds of mission. In
  // each case escape alone must be enough to close the window within a second.
  for (auto& [type, chests] : {std::pair{Level::Random, Chests{gold(1)}},
                               {Level::Random, {parts({})}},
                               {Level::Endless, {}},
                               {Level::Story, {}}}) {
    show(type, chests);
    EXPECT_FALSE(shows("chest2"));
    key("escape");
    game.seconds(1);
    EXPECT_FALSE(window);
  }
}

TEST_F(Victory, ACounterWaitsForItsChestButNotForEver) {
  auto& bar = *zn_UIControl::self->topplank;
  Chests chests = {gold(10), make<Chest>(Chest::Coal, 10)};
  // Opened in the data before the window shows them, so the counters at the top have something to
  // hold back.
  for (auto& chest : chests) chest->openChest(false);
  show(Level::Random, chests);
  EXPECT_TRUE(bar.goldplank->block);
  game.tap("chest1/frame_sprite");
  // Opening the gold chest frees the gold counter only. Coal stays held, as its chest is still
  // closed.
  game.seconds(1.1f);
  EXPECT_FALSE(bar.goldplank->block);
  EXPECT_TRUE(bar.res_planks[0]->block);
  // The coal chest is never tapped, so closing the windows has to free its counter, or it would
  // stay stuck.
  screens().closeAllWindows();
  EXPECT_FALSE(bar.res_planks[0]->block);
}

TEST_F(Victory, ATutorialHoldsTheButtonUntilItsStep) {
  show(Level::Story, {gold(1)});
  // Handed over by address and changed in place, so it has to live as long as the window may look
  // at it.
  TutorialStep step;
  step.type = "chestClicked";
  window->expandTutorialStep(&step);
  tap("button_ok");
  EXPECT_FALSE(window->finished);
  step.type = "victory_btn_ok";
  window->expandTutorialStep(&step);
  // Even in the button's own step escape doesn't finish the window; only the button does.
  key("escape");
  EXPECT_FALSE(window->finished);
  tap("button_ok");
  EXPECT_TRUE(window->finished);
}

TEST_F(Victory, ARoundScoreOfTheLongWatchIsWrittenOut) {
  auto result = screens().open<gui_windInfiniteFinish>("infinite_finish");
  // A float in its shortest form, as std::to_chars writes it, would turn 100000 into 1e+05. The
  // labels must show all the digits.
  result->setParameters(100000, 10, 200000, 100, 0);
  EXPECT_EQ(text("curscore"), "100000");
  EXPECT_EQ(text("recordtext"), "Your record: 200000");
}
