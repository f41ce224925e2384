// Taps, panning and zooming in the town, in windows of any shape.
#include "city/town.hpp"
#include "shell/input/HotKey.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "windows/interface/tooltips/gui_ToolTip.hpp"
#include "windows/interface/zn_UIControl.hpp"

// Handles the town as a player's fingers would, with presses, drags, taps and pinches, and reads
// the effect from the map's position, its zoom, the gold and the top window. readyQuarter() sets
// up a quarter whose payment is due while the player has no gold, so a tap that reaches it shows
// as money, and one that was held back as 0. Positions on the screen come from the cameras, so the
// tests go on working when the town is shifted.
struct TownPointer : TownTest {
  /// A tap on it is seen in the gold, and opens nothing.
  zn_GoldQuartal& readyQuarter() {
    profile().middleGold->l = 2;
    enter();
    player().money = 0;
    auto& quarter = *in<zn_GoldQuartal>("MiddleQuartal");
    passTime(quarter.time);
    return quarter;
  }
  // Two opposite corners are enough, as both are upright rectangles. They are moved in by 0.1, so
  // that rounding doesn't fail a town whose edge lies exactly on that of the screen.
  void expectTownFillsTheScreen() {
    Rect seen = level().cam->cam->view(), town = level().city_map_collider->bounds();
    EXPECT_TRUE(town.contains({seen.x + 0.1f, seen.y + 0.1f}));
    EXPECT_TRUE(town.contains({seen.x + seen.w - 0.1f, seen.y + seen.h - 0.1f}));
  }
};

TEST_F(TownPointer, ADragPansAndIsNoTap) {
  auto& quarter = readyQuarter();
  game.play("drag " + doorOf(&quarter) + " 700,400\nwait 5");
  EXPECT_LT(pan().x, -300);
  // The saved position is the map's shift with its sign turned: a pan of -400 is kept as 400.
  EXPECT_EQ(profile().cm_targetpos.xy(), pan() * -1);
  EXPECT_EQ(player().money, 0);
  vec2 icon = level().guicamera->cam->toScreen(quarter.icon_money->object->pos());
  // The icon belongs to the GUI camera and the quarter to the town's, so they can be compared on
  // the screen alone, here to half a pixel.
  EXPECT_NEAR(icon.x, level().cam->cam->toScreen(quarter.object->pos()).x, 0.5);

  tapOn(&quarter);
  EXPECT_EQ(player().money, quarter.money);
}

TEST_F(TownPointer, TheTownStandsWhereItWasLeftWhenTheMapCloses) {
  enter();
  game.play("drag 900,300 300,300\nwait 5");
  vec2 left = pan();
  ASSERT_LT(left.x, -300);
  game.play("key tab\nwait 2\nkey tab\nwait 2");
  EXPECT_EQ(pan(), left);
  // The map opens while the finger is down, and the release comes while it is shown; the 400
  // pixels dragged before that must not be lost.
  game.play("press 300,300\nmove 500,300\nmove 700,300\nkey tab\nrelease\nkey tab\nwait 5");
  EXPECT_GT(pan().x, left.x + 200);

  for (float x : {900.f, 700.f, 400.f}) {
    Input::touch(1, {x, 300}, true);
    game.step();
  }
  left = pan();
  for (bool down : {true, false})  // a second finger joins in, to zoom
    for (int finger : {2, 1}) {
      // Finger 2 goes down at 800 while finger 1 stays at 400, then both lift in that order; none
      // of it may shift the town.
      Input::touch(finger, {400.f * float(finger), 300}, down);
      game.step();
    }
  game.play("key tab\nwait 2\nkey tab\nwait 2");
  EXPECT_EQ(pan(), left);
}

TEST_F(TownPointer, APressLightsTheBuildingUntilItsFadeEndsOrTheMapComes) {
  auto& quarter = readyQuarter();
  auto glow = quarter.view->object->child("selecting_effect");
  game.play("press " + doorOf(&quarter) + "\nwait 2");
  EXPECT_TRUE(glow->active());
  game.play("release\nwait 8");
  EXPECT_TRUE(glow->active());
  game.step(10);
  EXPECT_FALSE(glow->active());
  game.play("press " + doorOf(&quarter) + "\nwait 2\nkey tab\nwait 2\nrelease\nkey tab\nwait 2");
  EXPECT_FALSE(glow->active());
}

TEST_F(TownPointer, WindowsAndTutorialsKeepThePointerFromTheTown) {
  auto& quarter = readyQuarter();
  LoadingPanel::self->object->setActive(true);
  tapOn(&quarter);
  LoadingPanel::self->object->setActive(false);
  EXPECT_EQ(player().money, 0);

  level().TUTORIAL_MOVING_BLOCK = level().TUTORIAL_SCROLL_BLOCK = true;
  tapOn(&quarter);
  game.play("drag 900,600 500,600\nkey escape\nwait 2");
  EXPECT_EQ(topWindow(), "");
  level().TUTORIAL_MOVING_BLOCK = level().TUTORIAL_SCROLL_BLOCK = false;

  screens().showMessage("msg_nogold");
  game.play("wait 30\ndrag 640,400 400,400");
  tapOn(&quarter);
  // Compared once for both: a drag let through by the tutorial's block or by the message would
  // have left the town off zero.
  EXPECT_EQ(pan(), vec2());
  EXPECT_EQ(player().money, 0);
}

TEST_F(TownPointer, ATapThatClosesATooltipGoesNoFurther) {
  profile().storage->l = 4;
  enter();
  startWork(city().storage);
  tapOn(city().storage);
  game.tap("gui_ToolTipSpeedup/back");
  EXPECT_FALSE(zn_UIControl::self->tooltips.back()->shown);
}

TEST_F(TownPointer, TheTownFillsEveryWindowAtEveryZoom) {
  enter();
  for (vec2 window : {vec2{1024, 768}, {1280, 720}, {2520, 1080}}) {
    Camera::pixels = window;  // the town still stands in the corner of the window before
    game.step(2);
    expectTownFillsTheScreen();
    EXPECT_NEAR(level().guicamera->cam->view().w, 2731, 1);
    game.play("pinch 2 50\nwait 2");
    EXPECT_EQ(level().cam->cam->zoom, 1.5f);
    // Far beyond the edge on purpose: zooming out from 1.5 to 1 shows more of the town, so it must
    // be pushed back to its bounds or the screen would no longer be filled.
    level().jumpToPosition({9000, 9000});
    game.play("pinch 0.5 50\nwait 2");
    EXPECT_EQ(level().cam->cam->zoom, 1);
    expectTownFillsTheScreen();
    EXPECT_EQ(pan(), vec2(-level().boundX, -level().boundY));
  }
}

TEST_F(TownPointer, AForcedMoveTakesASecondAndSaysWhenItEnds) {
  enter();
  struct Listener : Alive {
    int moves = 0;
    void onMoved(zn_Level*) { ++moves; }
  } listener;
  level().onMapMoved.add(&listener, &Listener::onMoved);
  level().goToPosition({400, -9000});
  // The move has to end between step 55 and step 65, and the listener must hear of it once.
  game.step(55);
  EXPECT_EQ(listener.moves, 0);
  game.step(10);
  EXPECT_EQ(listener.moves, 1);
  // The target of -9000 is held at the bound, and the map moves against the camera, so x 400
  // becomes -400.
  EXPECT_EQ(pan(), vec2(-400, level().boundY));
}

TEST_F(TownPointer, EveryBuildingOpensItsWindow) {
  playByTouchRules();
  finishQuests({"z1q1"});
  enter();
  for (auto [name, window] : {std::pair("Storage", "upgradebuilding"),
                              {"IndustrialCenter", "upgradebuilding"},
                              {"FuelFactory", "upgradebuilding"},
                              {"TrainQuartal", "upgradebuilding"},
                              {"UpperQuartal", "buildwindow"},
                              {"minorlab_mc", "upgradebuilding"},
                              {"minorlab_hc", "buildwindow"},
                              {"minorlab_rc", ""},
                              {"TrainStation", "buildwindow"},
                              {"armory", "carrArmory"},
                              {"Carrier", "carrier"},
                              {"mansion", "mansion"}}) {
    auto building = level().backMap->child(name)->get<zn_Building>();
    // Brings the building into view, since a tap is a point on the screen.
    level().jumpToPosition(building->object->localPos());
    game.step();
    tapOn(building);
    game.step(30);
    EXPECT_EQ(topWindow(), window) << name;
    screens().closeAllWindows();
    game.step(60);
  }
}
