// Trains on the game's own map.
#include "gamedata/documents/descr_Item.hpp"
#include "worldmap/trains/trains.hpp"
#include "worldmap/trains/views/gm_Ship.hpp"
#include "worldmap/trains/views/gm_Wagon.hpp"
#include "worldmap/trains/views/gm_Zeppeling.hpp"
#include "worldmap/zones/gm_Factory.hpp"

namespace {

using namespace journey;
// Watches trains, ships and zeppelins on the real map, most of them through simulated time. A
// journey is a record in the profile with a start time; the pool works out from the clock where
// its train belongs, and the tests compare stage and waypoint with that. Moving the start time
// back therefore has the same effect as waiting. Restarts, long absences and a clock set back must
// all lead to a place that fits the record.
struct Journeys : TrainTest {
  static float apart(const Component& a, const Component& b) {
    return (a.object->pos().xy() - b.object->pos().xy()).length();
  }
};

TEST_F(Journeys, AnErrandRunsOutStaysComesHomeAndWaitsAtTheStation) {
  offer(0, 0, 40);
  enterMap();
  send(0, 0);
  std::vector<int> stages;
  // Two seconds more than the journey's 40, so that the last stage is reached. A stage is noted
  // only when it changes, which turns the list into the order of events.
  for (int frame = 0; frame < 42 * 60; ++frame) {
    game.step();
    if (stages.empty() || stages.back() != trainOf(0).stage) stages.push_back(trainOf(0).stage);
  }
  EXPECT_EQ(stages, (std::vector<int>{Queued, Outbound, Staying, Returning, Finished}));
  EXPECT_EQ(profile().trainworks[0]->time, tripFinished);
  EXPECT_TRUE(station().finishedTrainMission());
  // Back at the station the train itself is out of sight, but the character's icon remains.
  EXPECT_TRUE(trainOf(0).isInAlpha());
  EXPECT_TRUE(trainOf(0).character->live());
}

TEST_F(Journeys, AfterAnyAbsenceATrainStandsWhereTheClockPutsIt) {
  offer(4, 1, 1000);
  enterMap();
  send(0, 4, 20);
  game.step();
  passTime(500);  // the machine has slept
  EXPECT_EQ(trainOf(0).stage, Staying);

  double road = trainOf(0).roadtime;
  // Waypoints count down on the way out: the train starts at the last one, stays at 0 and climbs
  // back to the last on its return.
  int last = trainOf(0).pathleng() - 1;
  struct Case {
    double elapsed;
    int stage, waypoint;
  };
  // A negative time means that the departure is still to come. Three quarters of the road before
  // the end, a quarter of the return is done, hence waypoint last / 4.
  for (auto [elapsed, stage, waypoint] : {Case{-30, Queued, last},
                                          {road / 2, Outbound, last / 2},
                                          {road + 0.01, Staying, 0},
                                          {999 - road, Staying, 0},
                                          {1000 - road * 0.75, Returning, last / 4},
                                          {999.9, Returning, last}}) {
    profile().trainworks[0]->time = data.curdate - elapsed;
    pool().reCalculateTrainsPositions();
    EXPECT_EQ(trainOf(0).stage, stage) << elapsed;
    EXPECT_NEAR(trainOf(0).curposition, waypoint, 1) << elapsed;
    // Only a train that has yet to leave keeps an entry in the schedule.
    EXPECT_EQ(zn_GameControl::self->trmissions_schedule.size(), stage == Queued ? 1u : 0u);
  }
  runTrains(2);
  EXPECT_EQ(trainOf(0).stage, Finished);
  for (auto& wagon : trainOf(0).wagons) EXPECT_FALSE(wagon->wagoninfo->moving());  // none runs on alone

  Saves::save();
  restart(600);
  EXPECT_EQ(trainOf(0).stage, Finished);
  EXPECT_TRUE(station().finishedTrainMission());
}

TEST_F(Journeys, AClockThatIsSetBackMakesNoWaitLongerThanItsWholeLength) {
  constexpr double day = 86400;
  offer(2, 0, 1000);
  send(0, 2, 10);
  fetch(2, 0, 5);
  enter();
  zone(2).factoryPoints[0]->save->t = data.curdate;
  Saves::save();
  // The same must hold when the clock changes between two sessions and when it changes under a
  // running game.
  for (bool whileClosed : {true, false}) {
    whileClosed ? restart(-day) : passTime(-day);
    game.seconds(7);
    EXPECT_EQ(trainOf(0).stage, Outbound);
    // A start that lies a day ahead is pulled back to the present, so after 7 seconds of play
    // about that much has passed, not a day less.
    EXPECT_NEAR(pool().getActiveTrainForPlantWork(profile().plant_trains[0])->elapsed_time(), 8, 3);
    EXPECT_NEAR(zone(2).factoryPoints[0]->secondsAtWork(), 8, 3);
    EXPECT_NEAR(data.curdate - zone(1).trmission->save->gt, 8, 3);
  }
  passTime(1010);
  EXPECT_TRUE(station().finishedTrainMission() && station().finishedPlantMission());
}

TEST_F(Journeys, TrainsLeaveInTurnAndOneThatWasHurriedHomeLeavesNoMore) {
  for (int number : {1, 2, 3}) offer(number, 1, 1000);
  enterMap();
  for (int character : {0, 1, 2}) send(character, character + 1);
  // Trains leave 6 seconds apart. At 5.9 the second still waits, at 6.2 it has been under way for
  // 0.2, and the third is due at 12.
  game.seconds(5.9f);
  EXPECT_EQ(trainOf(0).stage, Outbound);
  EXPECT_EQ(trainOf(1).stage, Queued);
  EXPECT_TRUE(trainOf(1).character->waiting_text->activeInScene());
  game.seconds(0.3f);
  EXPECT_EQ(trainOf(1).stage, Outbound);
  EXPECT_NEAR(trainOf(1).elapsed_time(), 0.2, 0.1);
  EXPECT_NEAR(profile().trainworks[2]->time - profile().trainworks[0]->time, 12, 0.1);

  trainOf(2).setMissionToFinish();
  // This passes the third train's turn at 12 seconds, which must not send it out again.
  game.seconds(7);
  EXPECT_EQ(trainOf(2).stage, Finished);
}

TEST_F(Journeys, WagonsKeepTheirDistanceAndTheTrainItsTimeAllTheWay) {
  offer(7, 0, 5000);
  enterMap();
  send(0, 7, 3);
  runTrains(600);
  auto& train = trainOf(0);
  while (train.moving()) {
    // Each wagon is measured against the one in front of it, the first against the engine, so a
    // gap anywhere in the chain is noticed.
    const Component* before = &train;
    for (auto& wagon : train.wagons) {
      ASSERT_LT(apart(*wagon, *before), 100) << train.curposition;
      ASSERT_GT(apart(*wagon, *before), 15) << train.curposition;
      before = wagon;
    }
    runTrains(30);
  }
  // The drive may differ from the computed time by 2 percent, so wagons and clock stay in step
  // over the whole road.
  EXPECT_NEAR(train.elapsed_time(), train.roadtime, train.roadtime * 0.02);
}

TEST_F(Journeys, AtSeaTheShipIsSeenWithTheIconAlsoAfterARestart) {
  offer(10, 0, 5000);
  enterMap();
  send(0, 10, 3);
  auto expectAtSea = [&] {
    game.seconds(1);
    auto& train = trainOf(0);
    EXPECT_FALSE(train.ship->isInAlpha());
    EXPECT_TRUE(train.isInAlpha() && train.wagons[2]->isInAlpha());
    EXPECT_LT(apart(*train.ship, train), 1);
    EXPECT_LT(apart(*train.ship, *train.character), 1);
  };
  // Being at sea begins with the engine; the 1500 frames after it bring the last wagon on board
  // too.
  do runTrains(60);
  while (!trainOf(0).traininfo.isSeaPosition);
  runTrains(1500);
  expectAtSea();
  Saves::save();
  restart();
  expectAtSea();

  while (trainOf(0).wagons[2]->wagoninfo->isSeaPosition) runTrains(10);
  // The last wagon has just left the water, and only now do ship and train change places.
  game.seconds(1);
  EXPECT_TRUE(trainOf(0).ship->isInAlpha());
  EXPECT_FALSE(trainOf(0).isInAlpha());
}

TEST_F(Journeys, WhereverATrainIsPlacedBeyondTheSeaItsIconAndItsShipAreWithIt) {
  offer(10, 1, 9000);
  send(0, 10);
  enter();
  auto& train = trainOf(0);
  // Goes through the second half of the road one waypoint at a time. The added half puts the train
  // between two waypoints, away from the borders where rounding could decide.
  for (int passed = train.pathleng() / 2; passed < train.pathleng(); ++passed) {
    double share = (passed + 0.5) / train.pathleng();
    profile().trainworks[0]->time = data.curdate - train.roadtime * share;
    pool().reCalculateTrainsPositions();
    game.step(2);
    EXPECT_LT(apart(*train.character, train), 300) << passed;
    EXPECT_TRUE(train.ship->isInAlpha() || apart(*train.ship, train) < 300) << passed;
  }
}

TEST_F(Journeys, AFactoryTripBringsItsOwnPartOnceAndItsTrainIsUsedAgain) {
  enterMap();
  auto trip = fetch(5, 1, -500);  // the clock was set back
  game.step();
  auto train = pool().getActiveTrainForPlantWork(trip);
  EXPECT_EQ(train->stage, Returning);
  // This start leaves 3 seconds of the trip, and the 5 seconds below cover them. The pool has to
  // read the record again to notice the change.
  trip->time = data.curdate - train->roadtime + 3;
  pool().reloadPlantTrains();
  game.seconds(5);
  EXPECT_EQ(trip->time, tripFinished);
  EXPECT_TRUE(station().finishedPlantMission());

  EXPECT_EQ(pool().finishPlantWork(trip)->name, "detM2");
  // The first call handed over the part and closed the trip, so a second one yields nothing and
  // the count stays at 1.
  EXPECT_FALSE(pool().finishPlantWork(trip));
  EXPECT_EQ(player().getBigDetail("detM2")->count, 1);
  auto second = fetch(2, 0);
  game.step();
  // The pool gives the train of the finished trip to the next one instead of making another.
  EXPECT_EQ(pool().getActiveTrainForPlantWork(second), train);
}

TEST_F(Journeys, DamagedRecordsStopNothing) {
  // Three broken records: a zone without an offer, a zone that does not exist and a factory that
  // does not exist. The map must still open with them.
  send(0, 2, 5);  // its zone has no offer
  send(1, 99);
  fetch(2, 7);
  enterMap();
  EXPECT_TRUE(trainOf(0).inmission);
  // The broken trip brings no part, but it is removed all the same and cannot block the list.
  EXPECT_FALSE(pool().finishPlantWork(profile().plant_trains[0]));
  EXPECT_TRUE(profile().plant_trains.empty());
}

TEST_F(Journeys, ThreeZeppelinsFlyAndAreReplaced) {
  enterMap();
  ASSERT_EQ(pool().zeppelings.size(), 3u);
  auto first = pool().zeppelings[0];
  EXPECT_NE(first->from, first->to);
  // The flight's length at 50 a second, with two seconds to spare, turned into frames.
  runTrains(int((first->to - first->from).length() / 50 + 2) * 60);
  EXPECT_FALSE(first);
  runTrains(1);
  EXPECT_GE(pool().zeppelings.size(), 2u);
}

TEST(TrainPictures, AHeadingChoosesAngleSuffixAndSide) {
  // Headings are rounded to steps of 5 degrees, so 12.4 becomes 10 and 17.6 becomes 20. Those to
  // the left use the mirrored picture: -145 is 35 degrees below the level on the other side. The
  // suffix tells up from down, and 0 has none.
  gm_TrainObject model(nullptr);
  for (auto [angle, name, side] : {std::tuple{0.f, "0", -1},
                                   {180, "0", 1},
                                   {12.4f, "10u", -1},
                                   {17.6f, "20u", -1},
                                   {-2, "0", -1},
                                   {90, "90u", -1},
                                   {-145, "35d", 1}}) {
    model.getRotationSpriteName({std::cos(radians(angle)), std::sin(radians(angle))});
    EXPECT_EQ(model.sprite_name, name) << angle;
    EXPECT_EQ(model.side_x, side) << angle;
  }
  // Here the angle is given and the heading only settles suffix and side: a level one counts as
  // down, and 0 again goes without a suffix.
  model.getOnlySides({1, 0}, "30");
  EXPECT_EQ(model.sprite_name, "30d");
  model.getOnlySides({-1, 1}, "0");
  EXPECT_EQ(model.sprite_name, "0");
}

}  // namespace
