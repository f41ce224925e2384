// Panning and zooming the map, what walks on it, and the events that take it over.
#include "shell/text/loc_Text.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/map.hpp"
#include "worldmap/scenery/gmGlobalEvent.hpp"
#include "worldmap/scenery/gm_Carrier.hpp"
#include "worldmap/scenery/gm_Snake.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_Factory.hpp"

// Drives the map with scripted input, frame steps and direct calls, then compares the camera, the
// top window and the bounds of objects with what is expected. pan() is the offset of the map, so
// it has the opposite sign of the map position in view. The two helpers serve the tests about
// covered names: one gathers the plates of towns and factories, the other measures how much of
// them a thing hides.
struct MapView : MapTest {
  static std::vector<Ref<Object>> namePlates() {
    std::vector<Ref<Object>> plates;
    for (auto* town : map().backImg->all<gm_TrainMission>()) plates.push_back(town->title_back);
    for (auto* factory : map().backImg->all<gm_Factory>()) plates.push_back(factory->owner_title);
    return plates;
  }
  static void expectNoNameBehind(const Object& thing, const std::string& description) {
    for (auto& name : namePlates()) {
      // The overlap of the two rectangles may take up to a tenth of the plate: one of 200 by 40
      // may lose 800 square units.
      Rect plate = boundsBelow(name), hidden = boundsBelow(&thing).within(plate);
      EXPECT_LE(hidden.w * hidden.h, plate.w * plate.h / 10)
          << description << " stands before the name of " << name->parent()->name;
    }
  }
};

TEST_F(MapView, ADragMovesTheMapAndOpensNothing) {
  enterMap();
  for (std::string rules : {"pc", "mobile"}) {
    game.play("platform " + rules);
    lookAt("lock2");
    vec2 before = pan();
    game.play("drag 640,360 840,260 30\nwait 30");
    // Pan is counted in map units and the drag in pixels, hence the factor. The pointer goes 200
    // to the right and 260 - 360 = -100 in y, and the map has to follow it within 15 percent.
    vec2 moved = (pan() - before) * camera().pixelsPerUnit();
    EXPECT_NEAR(moved.x, 200, 30);
    EXPECT_NEAR(moved.y, -100, 15);
    EXPECT_EQ(topWindow(), "");
  }
  // The last drag carried the lock along to about 840,260, so this press lands on it. Straying by
  // 4 and 2 pixels still counts as a tap.
  game.play("drag 840,260 844,262 5\nwait 30");  // a shaky tap
  EXPECT_EQ(topWindow(), "openzoneWindow");
}

TEST_F(MapView, AWindowEndsADragWhereItIs) {
  enterMap();
  game.play("press 700,300\nmove 750,300\nmove 800,300\nmove 850,300");
  // Read while the button is still held. The message opens before the release, so neither the wait
  // nor the release may move the map further.
  vec2 before = pan();
  screens().showMessage("msg_nogold");
  game.play("wait 60\nrelease");
  EXPECT_EQ(pan(), before);
}

TEST_F(MapView, ZoomStaysWithinItsLimitsAndTheViewOnTheMap) {
  enterMap();
  game.play("repeat 9 wheel 1");
  EXPECT_FLOAT_EQ(camera().zoom, 1.5f);
  // The position lies far outside the map, so the pan is clamped, and zooming out afterwards
  // widens the view and moves that clamp. With a map 3000 wide and a view 1600 wide, pan.x could
  // reach 1500 - 800 = 700.
  map().jumpToPosition({-9000, 9000});
  game.play("repeat 9 wheel -1\nwait 1");
  EXPECT_FLOAT_EQ(camera().zoom, 0.8f);
  EXPECT_NEAR(pan().x + camera().view().w / 2, map().layout.size.x / 2, 1);
  EXPECT_NEAR(camera().view().h / 2 - pan().y, map().layout.size.y / 2, 1);

  game.play("platform mobile");
  lookAt("lock2");
  // The zoom still stands at 0.8. At one a second, 30 frames add 0.5, which gives 1.3 and stays
  // below the limit of 1.5.
  game.play("pinch 2 30\nwait 30");
  EXPECT_NEAR(camera().zoom, 1.3f, 0.05f) << "one a second";
  EXPECT_EQ(topWindow(), "");
  map().resetScale();
  game.seconds(0.5f);
  EXPECT_EQ(camera().zoom, 1);
  EXPECT_FALSE(map().forcedScaling);
}

TEST_F(MapView, AForcedMoveTakesASecondAndStopsAtTheEdge) {
  enterMap();
  // Only x lies beyond the map: it stops at boundX, while y arrives at 300 unchanged.
  map().GoToPosition({9000, 300});
  game.step(55);
  // Tab opens the map in the next test; here, in the middle of a forced move, it must not close
  // it.
  game.play("key tab");
  EXPECT_TRUE(map().forcedMoving && map().onScreen);
  game.step(8);
  EXPECT_FALSE(map().forcedMoving);
  EXPECT_EQ(pan(), (vec2{-map().boundX, -300}));
}

TEST_F(MapView, ItOpensAtHomeAndThenWhereItWasLeft) {
  enterMap();
  EXPECT_EQ(pan(), map().layout.firstView * -1);
  tapOnMap("home");
  EXPECT_FALSE(map().onScreen);
  vec2 left = pan();
  Saves::save();
  restart();
  game.play("key tab\nwait 2");
  EXPECT_TRUE(map().onScreen);
  // The new run has to open at the pan that was saved, not at firstView again.
  EXPECT_EQ(pan(), left);
}

TEST_F(MapView, NoMarkerHidesAName) {
  openZonesUpTo(13);
  finishQuests({"z0q3"});
  enterMap();
  for (auto& zone : map().zones) zone->captureAllRMPoints();
  game.seconds(1);
  // Markers that a factory has deactivated are passed over. The others are measured against the
  // plates of the whole map, not just the nearest one.
  for (auto* marker : map().backImg->all<gm_ZoneMissionPoint>())
    if (!marker->deactivated_by_factory) expectNoNameBehind(*marker->sprite->object, marker->object->name);
}

TEST_F(MapView, NoRaidIsAnnouncedInFrontOfAName) {
  openZonesUpTo(13);
  enterMap();
  // The length of the announcement changes with the language, so the overlap is measured anew for
  // all six.
  for (std::string language : {"en", "ru", "fr", "de", "es", "hu"}) {
    game.play("language " + language);
    for (auto& zone : map().zones)
      for (auto& point : zone->randomMissionPoints) {
        // State and text are set straight on the button, so all random points show their sign at
        // once and no countdown has to run out.
        point->button->setRandomStatusToAttack();
        point->button->infotext->say("gmCultAttack", {"02:22"});
      }
    game.step(3);
    for (auto& zone : map().zones)
      for (auto& point : zone->randomMissionPoints)
        expectNoNameBehind(*point->button->infotext->object->parent(), language + " " + point->object->name);
  }
}

TEST_F(MapView, AFactorysPlankLeavesTheSignOfTheNextRaidInSight) {
  openZonesUpTo(2);
  enterMap();
  auto& factory = *zone(2).factoryPoints[0];
  factory.factory_mission->randomMission = make<sav_MisRandom>();
  factory.factory_mission->button->setRandomStatusToAttack();
  zn_UIControl::self->GM_ADDITIONAL_SHOW = true;
  game.seconds(1);
  Rect sign = boundsBelow(factory.factory_mission->button->infotext->object);
  Rect hidden = boundsBelow(factory.additional_info_plank->object).within(sign);
  // Stricter than for names: the plank may touch the sign, which gives an area of zero, but not
  // cover any of it.
  EXPECT_LE(hidden.w * hidden.h, 0);
}

TEST_F(MapView, TheCarrierWalksInStepsAndFacesHerWay) {
  auto carrier = game.w.make("carrier", game.w.make("ground"))->add<gm_Carrier>();
  struct Case {
    vec3 to;
    bool slow;
    int frames;
    float facing;
  };
  // The cases follow on from each other: 1000 to the right, 250 back, then 120 in y alone. Needing
  // three frames for 250 and two for 120 puts an even slow step between 84 and 120 units. The move
  // without any x turns her back to 1 after she faced -1.
  for (auto& is : {Case{{1000, 0}, false, 2, 1}, {{750, 0}, true, 3, -1}, {{750, 120}, true, 2, 1}}) {
    carrier->goTo(is.to, is.slow);
    // Stopping one frame short shows that she does not arrive early.
    game.step(is.frames - 1);
    EXPECT_NE(carrier->object->pos(), is.to);
    game.step();
    EXPECT_EQ(carrier->object->pos(), is.to);
    EXPECT_EQ(carrier->object->scale().x, is.facing);
  }
}

TEST_F(MapView, MaudEarnsAMedalThatStays) {
  enterMap();
  map().snake->show_snake = true;
  game.step(2);
  // Which of the snakes comes out is not assumed: the active one is looked up and tapped by its
  // name.
  auto shown = std::ranges::find_if(map().snake->snakes, [](auto& snake) { return snake->object->active(); });
  tapOnMap((*shown)->object->name);
  restart();
  EXPECT_TRUE(profile().getSaveAchievementById(Medal::MaudGreeted)->finished);
}

TEST_F(MapView, EventsPlayOneAfterAnotherAndLeaveTheMapFree) {
  enterMap();
  // Takes the zoom away from 1, so that the check for 1 below shows that the event resets it.
  game.play("wheel 2");
  map().TUTORIAL_SCROLL_BLOCK = true;
  // Both are due at once. The wall's event has to run first, and the second must be finished when
  // the ten seconds below are over.
  profile().event1 = profile().event2 = gmGlobalEvent::Playing;
  game.seconds(2);
  EXPECT_FALSE(map().event_wall->activated) << "a tutorial holds the map";
  map().TUTORIAL_SCROLL_BLOCK = false;
  game.seconds(2);
  EXPECT_EQ(map().event_wall->state, gmGlobalEvent::Playing);
  EXPECT_EQ(camera().zoom, 1);
  // While the event plays, Escape must not close the map and the drag must not pull the view off
  // the wall.
  game.play("key escape\ndrag 640,360 840,260 10");
  EXPECT_TRUE(map().onScreen);
  EXPECT_EQ(pan(), map().mapCoordinates(*map().event_wall->object).xy() * -1);
  game.seconds(10);
  EXPECT_EQ(profile().event2, gmGlobalEvent::Finished);
  EXPECT_FALSE(map().TUTORIAL_SCROLL_BLOCK || zone(3).TUTORIAL_BLOCKED);

  // Saved as due but not yet shown: after the restart the lamp still stands until the map is
  // opened, while the wall from the first event stays gone.
  profile().event3 = gmGlobalEvent::Playing;
  Saves::save();
  restart();
  EXPECT_FALSE(game.w.named("british_wall")->active());
  EXPECT_TRUE(game.w.named("litlamp")->activeInScene());
  screens().showGlobalMap();
  game.seconds(8);
  // The first pass looks at the running game after the event, the second at a restarted one, which
  // has to rebuild the same end state from the save.
  for (int run = 0; run < 2; ++run) {
    EXPECT_FALSE(game.w.named("litlamp")->active());
    EXPECT_EQ(in<Dissolve>("wasteland")->progress, 0);
    if (run == 0) restart();
  }
}
