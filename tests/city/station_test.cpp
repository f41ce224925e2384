// The station: trains leave it in turn, and what they bring back waits there until it is collected.
#include "city/town.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/player/GiftManager.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_Train.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"

// Follows the errands of the train characters and the plants' freight from departure to payment.
// send() puts an errand into the profile as if it had begun now, and bringHome() also moves its
// start into the past, so that the station finds it finished within a few steps. From there the
// tests let the train roll in, tap the passengers' icons and watch when it stays, leaves or
// returns. The waits in seconds are part of the checks: they decide whether the train is caught
// moving or standing.
struct Station : TownTest {
  // send() uses the zone after the character's number, so characters 0 to 2 need zones 1 to 3,
  // which are opened before enter() loads the town.
  Station() {
    for (size_t zone = 0; zone <= 3; ++zone) profile().global_zones[zone]->state = 1;
    profile().train_station->l = 2;
  }
  static zn_TrainStation& station() { return *city().trainstation; }
  static float& coal() { return player().resources[0]; }

  /// The character sets off now, on an errand in the zone of their number plus 1.
  Ptr<sav_TRWork> send(int character) {
    auto zone = gm_Main::getZoneFromId(character + 1);
    zone->trmission = TrainCharacterControl::generateMission(0, zone, 0);
    // The zone on the map and the one in the profile must hold the same errand.
    profile().getGlobalZone(character + 1)->trmission = zone->trmission->save;
    TrainCharacterControl::getCharById(character)->st = sav_Chr::Travelling;
    auto work =
        profile().trainworks.emplace_back(make<sav_TRWork>(character + 1, data.curdate, character, 0));
    gm_Main::self->trainpool->checkTrainsAmount();
    return work;
  }
  void bringHome(std::initializer_list<int> characters) {
    // Moves the start so far back that the errand is long over.
    for (int character : characters) send(character)->time -= 1e6;
    game.step(3);
  }
};

TEST_F(Station, TrainsLeaveOneAfterAnother) {
  enter();
  double now = data.curdate;
  auto first = send(0), second = send(1);
  game.step(3);
  // A speed of 10 would give 25 / 1 = 25 seconds between two trains. The second one waits in the
  // schedule for that long, then the schedule is empty.
  float gap = float(25 / (Constants::TRAIN_SPEED / 10));
  EXPECT_NEAR(first->time, now, 0.1);
  EXPECT_NEAR(second->time, now + double(gap), 0.1);
  EXPECT_EQ(city().trmissions_schedule.size(), 1u);
  game.seconds(gap);
  EXPECT_TRUE(city().trmissions_schedule.empty());
}

TEST_F(Station, TheTrainStaysUntilTheLastPassengerIsPaid) {
  enter();
  coal() = 0;
  bringHome({0, 1});
  auto train = station().trmis_train;
  game.seconds(5.2f);
  ASSERT_TRUE(train->arrived);
  EXPECT_FALSE(station().building_icon->shown());

  tapOn(station().icon_victor);
  float paid = coal();
  EXPECT_GT(paid, 0);
  EXPECT_FALSE(station().icon_victor->shown());
  EXPECT_FALSE(train->isMovingBackOrHidden());
  tapOn(station().icon_elizabeth);
  EXPECT_GT(coal(), paid);
  game.seconds(4.2f);
  EXPECT_FALSE(train->arrived);
  EXPECT_FALSE(station().finishedMission());
}

TEST_F(Station, AFullStoreLeavesThePayWaitingAlsoOverARestart) {
  enter();
  // Fills the store, so the first tap finds no room and must leave the pay where it is.
  player().addCoal(1e6, false);
  bringHome({0});
  game.seconds(5.2f);
  tapOn(station().icon_victor);
  restart();
  game.seconds(5.2f);
  ASSERT_TRUE(station().icon_victor->shown());
  coal() = 0;
  tapOn(station().icon_victor);
  EXPECT_GT(coal(), 0);
}

TEST_F(Station, ATrainThatHasJustLeftComesBackForTheNextPassenger) {
  enter();
  coal() = 0;
  bringHome({0});
  game.seconds(5.2f);
  // The click is called directly, so that the train is just leaving when the next passenger comes.
  station().onEtheriumBoxClick(station().icon_victor);
  bringHome({1});
  game.seconds(10);
  EXPECT_TRUE(station().trmis_train->arrived);
}

TEST_F(Station, ATrainEmptiedOnItsWayInHaltsBeforeItLeaves) {
  enter();
  coal() = 0;
  bringHome({0});
  game.seconds(2);
  // The train is still rolling in; once emptied, it goes on to its halt instead of turning at
  // once.
  station().onEtheriumBoxClick(station().icon_victor);
  game.step(2);
  EXPECT_TRUE(station().trmis_train->isMoving());
  game.seconds(8);
  EXPECT_TRUE(station().trmis_train->isNotMovingAndNotArrived());
}

TEST_F(Station, NoTrainComesWhileTheMapIsShown) {
  enter();
  screens().showGlobalMap();
  bringHome({2});
  game.seconds(1);
  EXPECT_FALSE(station().trmis_train->isMoving());
  // Passenger 2 came home while the map was open; the train sets off after it closes.
  screens().hideGlobalMap();
  game.step(2);
  EXPECT_TRUE(station().trmis_train->isMoving());
}

TEST_F(Station, FreightIsUnloadedIntoItsBoxAndCollectedOnce) {
  profile().addTrainPlantMission(make<sav_TRPlant>(2, 0, tripFinished));
  enter();
  EXPECT_TRUE(station().details_on_train->shown());
  game.seconds(6);
  ASSERT_TRUE(station().details_on_box->shown());
  EXPECT_FALSE(station().details_on_train->shown());
  // The second click finds the freight already taken and must add nothing.
  for (int tap = 0; tap < 2; ++tap) station().onDetailBoxClick();
  ASSERT_EQ(player().big_details.size(), 1u);
  EXPECT_EQ(player().big_details[0]->count, 1);
  EXPECT_TRUE(profile().plant_trains.empty());
  game.seconds(5);
  EXPECT_TRUE(station().giftbox_details->alphatween->invisible());
  EXPECT_FALSE(station().plantwork_train->arrived);
}

TEST_F(Station, TheGiftBoxStandsWhileGiftsWait) {
  enter();
  size_t guns = player().cannons.size();
  for (auto name : {"pc0", "mc0"}) GiftManager::addNewGift(0, name);
  game.step(2);
  // One gift goes with each tap, so the box has to stand for the second and be hidden after it.
  for (int gift = 0; gift < 2; ++gift) {
    ASSERT_FALSE(station().giftbox_cannons->hidden());
    tapOn(station().icon_guns);
  }
  EXPECT_EQ(player().cannons.size(), guns + 2);
  EXPECT_TRUE(station().giftbox_cannons->hidden());
}
