// How the map changes as the city and the story go on: new rails, and the events that quests bring about.
#include "city/zn_GameControl.hpp"
#include "guidance/quests/story.hpp"
#include "worldmap/map.hpp"
#include "worldmap/roads/gm_roadController.hpp"
#include "worldmap/roads/gm_roadWrapper.hpp"
#include "worldmap/scenery/gmGlobalEvent.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"

// Follows two kinds of change on the map: rails laid after the station is improved, and events set
// off by quests. The rail tests start an upgrade in the city, let a day pass and measure which
// share of a road's pieces is active. The event tests finish a quest by hand and step through
// frames until its event is over, tapping away windows that came first. Both set up the profile
// before the city is entered.
struct MapRails : MapTest {
  void SetUp() override {
    openZonesUpTo(5);
    profile().train_station->l = 2;
    profile().industrial_center->l = 6;
    player().level = 19;
    player().resources[0] = 100000;
    enter();
    screens().showUpgradeBuilding(zn_GameControl::self->trainstation);
    game.play("wait 30\ntap button_build\nwait 30");
  }
  /// Of the road that leads to this zone's first town.
  static float shareLaidTo(int number) {
    auto& pieces = zone(number).trainMissionPoints[0]->curnode->getPreviousNodeConnection()->graphicparts;
    return float(std::ranges::count_if(pieces, [](auto& piece) { return piece->active(); })) /
           float(pieces.size());
  }
};

TEST_F(MapRails, AnImprovedStationLaysThemBeforeThePlayersEyes) {
  EXPECT_FALSE(zone(3).trmission);
  passTime(86400);
  closeWindows();
  EXPECT_TRUE(zone(3).trmission);
  // The errand is there as soon as the station is done, but its rails wait until somebody opens
  // the map.
  EXPECT_EQ(shareLaidTo(3), 0);
  screens().showGlobalMap();
  game.seconds(2);
  // Two seconds catch the work half done, and ten see it finished; zone 5 is not part of this
  // upgrade and stays bare.
  EXPECT_GT(shareLaidTo(3), 0);
  EXPECT_LT(shareLaidTo(3), 1);
  game.seconds(8);
  EXPECT_EQ(shareLaidTo(3), 1);
  EXPECT_EQ(shareLaidTo(5), 0);
}

TEST_F(MapRails, WhileTheMapStandsOpenTheyWaitForTheNextStart) {
  screens().showGlobalMap();
  game.step(30);
  passTime(86400);
  game.seconds(2);
  EXPECT_EQ(shareLaidTo(3), 0);
  restart();
  // After the restart the whole road lies there at once, with no building to watch.
  EXPECT_EQ(shareLaidTo(3), 1);
}

struct MapEventCase {
  const char *quest, *next;
  // Names the event by its place in the map, since the map itself does not exist yet when the
  // cases are made.
  Ref<gmGlobalEvent> gm_Main::*event;
  friend std::ostream& operator<<(std::ostream& out, const MapEventCase& is) { return out << is.quest; }
};
struct MapEvents : StoryTest, testing::WithParamInterface<MapEventCase> {};

TEST_P(MapEvents, AQuestsEventPlaysInPlainSightAndThenTheStoryGoesOn) {
  MapTest::openZonesUpTo(8);
  auto& is = GetParam();
  // The events before the tested one count as over: none for the wall, the first for the laser,
  // the first two for the last case.
  if (is.event != &gm_Main::event_wall) profile().event1 = gmGlobalEvent::Finished;
  if (is.event == &gm_Main::event_lvov) profile().event2 = gmGlobalEvent::Finished;
  player().resources[0] = 4000;  // the last of these quests asks for etherium
  begin(is.quest);
  screens().showGlobalMap();
  for (auto& task : quest(is.quest).tasks) task->state = quest_TaskDescription::Done;
  tell("enterZone");
  skipDialog();
  confirm("questComplete");

  auto& map = *gm_Main::self;
  auto& event = *(map.*is.event);
  ASSERT_TRUE(event.isDue());
  // At most 1200 frames are allowed. Windows may come before the event, and one tap in 60 frames
  // clears them, but none may be open once it is activated.
  for (int frame = 0; frame < 1200 && event.isDue(); ++frame, game.step()) {
    ASSERT_FALSE(event.activated && screens().hasWindowsOnScreen()) << topWindow();
    if (frame % 60 == 59) game.play("tap? skip\ntap? button_ok");  // what waited comes first
  }
  EXPECT_EQ(event.state, gmGlobalEvent::Finished);

  // The next quest may hide behind dialogs and messages, so twelve rounds tap them away before it
  // is looked for.
  for (int round = 0; round < 12; ++round) game.play("wait 30\ntap? skip\ntap? button_ok");
  EXPECT_TRUE(control().isQuestActive(is.next));
  game.play("tap btnCloseGlobalMap");
  EXPECT_FALSE(map.onScreen);
}

INSTANTIATE_TEST_SUITE_P(, MapEvents,
                         testing::Values(MapEventCase{"z5q4", "z6q1", &gm_Main::event_wall},
                                         MapEventCase{"z8q3", "z8q4", &gm_Main::event_laser},
                                         MapEventCase{"z8q4", "z9q1", &gm_Main::event_lvov}),
                         [](auto& row) { return row.param.quest; });
