/*
 * Checks the tooltips that finish errands, trips and raids early for gems. Each test prepares its
 * trains or zone, enters the map, opens a tooltip by tapping a train or asking the interface, and
 * confirms it. The outcome is read from the gems, which start at 500, and from the saved times.
 */
#include "gamedata/documents/descr_Item.hpp"
#include "windows/interface/tooltips/gui_ToolTipSpeedUp.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/trains/trains.hpp"
#include "worldmap/zones/gm_Factory.hpp"

namespace {

struct TrainTooltipTest : TrainTest {
  TrainTooltipTest() { player().cashFree = 500; }

  /// Dr. Finch is ten minutes into an errand of an hour.
  void enterWithErrand() {
    // An hour of which 600 seconds are gone leaves the 3000 that the tooltip has to show.
    offer(1, 0, 3600);
    send(1, 1, 600);
    enterMap();
  }
  Ref<gui_ToolTipTrain> tapOn(gm_Train& train) {
    train.onClickHandler();
    game.step(20);
    return zn_UIControl::self->tooltips.at(0)->object->get<gui_ToolTipTrain>();
  }
};

TEST_F(TrainTooltipTest, AnErrandIsFinishedForGemsOnce) {
  playByTouchRules();
  enterWithErrand();
  auto tooltip = tapOn(trainOf(1));
  EXPECT_TRUE(tooltip->elizabeth_face->active() && !tooltip->victor_face->active());
  EXPECT_NEAR(tooltip->time, 3000, 5);
  int price = tooltip->price;
  game.play("tap gui_ToolTipSpeedupgm/button_ok");
  // Confirms again after the tap; the gems may be taken only once.
  tooltip->onSpeedUp();
  restart();
  EXPECT_EQ(player().cashTotal(), 500 - price);
  EXPECT_EQ(profile().trainworks.at(0)->time, tripFinished);
}

TEST_F(TrainTooltipTest, OnTheDesktopAnErrandOnlyTellsItsTime) {
  enterWithErrand();
  auto tooltip = tapOn(trainOf(1));
  // Without the touch rules the tooltip has no button to pay with.
  EXPECT_FALSE(tooltip->button_ok);
  passTime(3000);
  EXPECT_FALSE(tooltip->shown);
}

TEST_F(TrainTooltipTest, ATripIsFinishedForGemsButNotWithoutItsTrain) {
  auto trip = fetch(2, 0, 10);
  enterMap();
  auto& ui = *zn_UIControl::self;
  // This trip is built by hand and no train is passed with it, so confirming must cost nothing.
  ui.showPlMisTooltipMobile({}, make<sav_TRPlant>(3, 0, data.curdate), 600, nullptr);
  game.play("wait 20\ntap gui_ToolTipSpeedupgm/button_ok");
  EXPECT_EQ(player().cashTotal(), 500);

  // Makes the next tooltip the first of the list, where tapOn() looks for it.
  ui.tooltips.clear();
  auto tooltip = tapOn(*pool().getActiveTrainForPlantWork(trip));
  EXPECT_EQ(tooltip->detail_face->sprite, zone(2).getFactoryById(0)->item->sprite);
  tooltip->onSpeedUp();
  EXPECT_EQ(player().cashTotal(), 500 - tooltip->price);
  EXPECT_EQ(trip->time, tripFinished);
}

TEST_F(TrainTooltipTest, AZonesNextRaidIsBroughtForwardAtThePriceFirstShown) {
  enterMap();
  zone(2).save->lrg = data.curdate;
  zn_UIControl::self->showSpeedUpToolTip({}, 0, zone(2));
  auto tooltip = in<gui_ToolTipSpeedUp>("gui_ToolTipSpeedupzn");
  int price = tooltip->price;
  // Half of the wait passes with the tooltip open, yet the price noted before is the one charged.
  passTime(tooltip->time / 2);
  tooltip->onSpeedUp();
  EXPECT_EQ(player().cashTotal(), 500 - price);
  // Paying moves the last raid back by one full interval, which makes the next one due now.
  EXPECT_NEAR(data.curdate - zone(2).save->lrg, zone(2).timeBetweenGenerations, 0.01);
}

}  // namespace
