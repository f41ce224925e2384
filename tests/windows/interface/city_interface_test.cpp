/*
 * Drives the town's interface as a player would and reads the result from its widgets and from the
 * saved profile. A test usually changes the player or profile first, calls enter() to open the
 * town, then taps a button or asks the interface for a tooltip, and lets frames or game time pass
 * before it checks. The frames matter, because counters, windows and tooltips move into place over
 * time. The tests that pay for work compare the gems with the 20 a player starts with.
 */
#include "city/city.hpp"
#include "city/station/bubbles.hpp"
#include "city/zn_GameControl.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Techs.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "windows/interface/tooltips/gui_ToolTipSpeedUp.hpp"
#include "windows/interface/zn_UIControl.hpp"

namespace {

struct CityInterfaceTest : CityTest {
  static zn_UIControl& ui() { return *zn_UIControl::self; }
  static gui_TopPlank& bar() { return *ui().topplank; }
  // The wait after the tap gives windows and panels time to open or fold before the next check or
  // tap.
  void press(const std::string& name) { game.play("tap " + name + "\nwait 40"); }
  static Rect lastBack() { return boundsBelow(ui().tooltips.back()->back->object); }

  /// A work of this length that has so much time left.
  Ref<gui_ToolTipSpeedUp> tapOnWork(double length, double left) {
    // The work's start is worked out backwards: with a length of 7200 and 90 left, it began 7110
    // seconds ago.
    profile().buildwork = make<sav_BuildWork>("Storage", data.curdate - length + left);
    ui().showSpeedUpToolTip({}, 0, length);
    return ui().tooltips.back()->object->get<gui_ToolTipSpeedUp>();
  }
};

TEST_F(CityInterfaceTest, CountersFollowThePlayerUnlessAChestHoldsThemBack) {
  player().exp = 50;
  enter();
  EXPECT_EQ(bar().expbar->fill, 0.5f);
  auto& gold = *bar().goldplank;
  EXPECT_EQ(gold.labelplank->label->text, "5000/10000");
  rewardChestDescriptor(rewardChestDescriptor::Gold, 995000).openChest(true);
  // The gold is already the player's, but the counter must keep its old text until it is released.
  game.step(2);
  EXPECT_EQ(gold.labelplank->label->text, "5000/10000");
  bar().releaseCounters();
  game.step(4);
  EXPECT_EQ(gold.labelplank->label->text, "1000000/10000");
  // The bar stops at full although the gold is a hundred times the capacity.
  EXPECT_EQ(gold.bar->fill, 1);
  // The label swells when its number changes and must be back at its normal size 30 frames later.
  EXPECT_GT(gold.labelplank->object->scale().x, 1);
  game.step(30);
  EXPECT_EQ(gold.labelplank->object->scale().x, 1);
}

TEST_F(CityInterfaceTest, TheFuelClockRunsWhileFuelIsMissing) {
  playByTouchRules();
  enter();
  auto& fuel = *bar().fuelplank;
  EXPECT_FALSE(fuel.isTimeShown || fuel.fuel_add_button->active());
  player().energy = 49;
  profile().lastFuelHarvesting = data.curdate - 104.5;
  game.step();
  EXPECT_TRUE(fuel.isTimeShown && fuel.fuel_add_button->active());
  EXPECT_EQ(fuel.energytext->text, "49/50");
  EXPECT_EQ(fuel.clock->clock_text->text, "01:45");
  // Sets the time back, so the last harvest lies in the future.
  passTime(-5000);
  // Allows a fill from -0.001 to 1.001, so the bar has to stay within its frame.
  EXPECT_LT(std::abs(fuel.clock->clock_bar->fill - 0.5f), 0.501f);
}

TEST_F(CityInterfaceTest, ATutorialBlocksAllButTheToggles) {
  enter();
  ui().TUTORIAL_BLOCK = true;
  for (auto* button :
       {"till/shop", "gems/add", "rank/badge", "btnOptions/face", "btnGlobalMap/face", "main_icon"})
    press(button);
  EXPECT_EQ(topWindow(), "");
  // The map opens no window, so the blocked map button shows only in the unchanged state.
  EXPECT_EQ(zn_GameControl::self->gamestate, zn_GameControl::City);
  press("exp_resources_arrow");
  press("bottomInterfaceArrow");
  EXPECT_FALSE(bar().expanded || bar().bottomInterfaceExpanded);
}

TEST_F(CityInterfaceTest, ShortcutsOpenTheirBuildingsWindows) {
  enter();
  for (auto [shortcut, window] : {std::pair{"toguns/face", "carrArmory"},
                                  {"totower/face", "carrier"},
                                  {"fuelplank/plate", "upgradebuilding"}}) {
    press(shortcut);
    EXPECT_EQ(topWindow(), window);
    // An open window would cover the next shortcut, so it is closed and given time to go.
    screens().closeAllWindows();
    game.step(40);
  }
}

TEST_F(CityInterfaceTest, TheMapHasButtonsOfItsOwn) {
  enter();
  press("btnGlobalMap/face");
  EXPECT_FALSE(ui().btnGMAdditionalInfo->object->active() || ui().bottomplank->active());
  EXPECT_EQ(ui().btnResetScale->sprite->tint.a, 0.5f);
  press("btnCloseGlobalMap/face");
  EXPECT_TRUE(ui().btnOptions->object->active());
}

TEST_F(CityInterfaceTest, BubblesOfOneKindRiseOneAfterAnother) {
  enter();
  Object* town = zn_Level::self->backMap;
  for (int i = 0; i < 3; ++i) {
    ui().addTrainstationEtheriumBubble({}, town, 5, true);
    ui().addTrainstationDetailBubble({}, town, data.getItemByName("Metall_8"));
  }
  game.seconds(0.6f);
  auto rising = [](auto bubbles) {
    return std::ranges::count_if(bubbles, [](auto* b) { return b->running; });
  };
  // After 0.6 s the three numbers are all on their way, but only the first of the part bubbles, so
  // the two kinds are paced separately.
  EXPECT_EQ(rising(ui().object->all<gui_TrainStationEtheriumNumbers>()), 3);
  EXPECT_EQ(rising(ui().object->all<gui_TrainStationDetailsBubble>()), 1);
}

// --- tooltips -------------------------------------------------------------------------------------------

TEST_F(CityInterfaceTest, TooltipsStayOnTheScreenAndInTheirPanel) {
  enter();
  Rect view = Camera::of(InterfaceLayer)->view();
  // Asks for the lower right corner of the view, where the tooltip has to be pushed in to a margin
  // of 20 on both sides.
  ui().showToolTip({view.x + view.w, view.y}, ui().panel_gui, "msg_nocash");
  game.step(20);
  EXPECT_NEAR(lastBack().x + lastBack().w, view.x + view.w - 20, 0.5);
  EXPECT_NEAR(lastBack().y, view.y + 20, 0.5);

  auto list = game.w.make("list", ui().panel_gui->object)->add<Panel>();
  list->clip_size = {1600, 800};
  ui().showToolTip({0, 400}, list, "stMoney");
  game.step(20);
  // The list is 800 high around its centre, so its upper edge is at 400, and the tooltip asked for
  // there has to end 70 below it.
  EXPECT_NEAR(lastBack().y + lastBack().h, 400 - 70, 0.5);

  // The tooltip's panel goes first, so hiding has to cope with a panel that no longer exists.
  game.w.destroy(list->object);
  ui().hideTooltips();
  EXPECT_TRUE(ui().tooltips.empty());
}

TEST_F(CityInterfaceTest, ATooltipOverTheTownMovesWithItAndMakesWayForWindows) {
  enter();
  ui().showCharacterTooltip({}, ui().panel_city, "msg_area_is_closed");
  zn_Level::self->jumpToPosition({300, 0});
  game.step();
  // The view moved 300 to the right, which shifts things fixed to the town 300 to the left.
  EXPECT_NEAR(ui().tooltips.back()->object->pos().x, -300, 2);
  screens().showMessage("msg_nocash");
  game.seconds(0.5f);
  EXPECT_TRUE(ui().tooltips.empty());
}

TEST_F(CityInterfaceTest, ABigPartShowsItsGunAsAShadowUntilTheWorkshopIsReady) {
  enter();
  // This part brings up no tooltip, unlike the one below.
  ui().showSpecDetailTooltip({}, ui().panel_gui, "Metall_8");
  EXPECT_TRUE(ui().tooltips.empty());
  ui().showSpecDetailTooltip({}, ui().panel_gui, "detM3");
  ASSERT_EQ(ui().tooltips.size(), 1u);
  auto gun = in<Sprite>("turret_container");
  EXPECT_EQ(gun->tint, (color{0, 0, 0, 0.4f}));
  // The extra hundredth allows for rounding in the scaling.
  EXPECT_LE(gun->extent().x, 115.01f);
}

TEST_F(CityInterfaceTest, AConstructionIsFinishedForThePriceOfWhatIsLeft) {
  profile().storage->l = 4;
  enter();
  auto tooltip = tapOnWork(7200, 90);
  int price = Utilities::calculateSpeedingPrice(90);
  EXPECT_EQ(tooltip->price, price);
  // Confirmed twice in a row; the second call must not charge again.
  tooltip->onSpeedUp();
  tooltip->onSpeedUp();
  // Loads the game anew, so the checks see what was really saved.
  restart();
  // By the price curve 90 seconds cost 2 gems, which leaves 18.
  EXPECT_EQ(player().cashTotal(), 20 - price);
  EXPECT_EQ(profile().storage->l, 5);
}

TEST_F(CityInterfaceTest, ATutorialsSpeedUpStaysOpenAndCostsNothing) {
  profile().storage->l = 4;
  enter();
  auto tooltip = tapOnWork(7200, 7000);
  Tutorial lesson;
  // The type of the current step is what marks this tooltip as part of the lesson.
  lesson.steps.emplace_back().type = "speedup_confirm_trmission";
  TutorialControl::self->current_tutorial = &lesson;
  zn_Level::TUTORIAL_MODE = true;
  // Tries to close the tooltip, which has to withstand it during this step.
  ui().hideTooltips(true);
  EXPECT_TRUE(tooltip->shown);
  tooltip->onSpeedUp();
  zn_Level::TUTORIAL_MODE = false;
  game.step(2);
  EXPECT_EQ(player().cashTotal(), 20);
  EXPECT_FALSE(profile().isBuilding());
}

TEST_F(CityInterfaceTest, WithoutTheGemsTheWorkGoesOnAndItsEndClosesTheTooltip) {
  profile().storage->l = 4;
  player().cashFree = 0;
  enter();
  // With no free gems the purchase leads to the shop and leaves the work untouched.
  tapOnWork(7200, 7000)->onSpeedUp();
  EXPECT_EQ(topWindow(), "mainShop");
  EXPECT_TRUE(profile().isBuilding());
  // Replaces the work with one that ends in 100 seconds, so the jump of 101 passes its end.
  auto tooltip = tapOnWork(7200, 100);
  passTime(101);
  EXPECT_FALSE(tooltip->shown);
}

}  // namespace
