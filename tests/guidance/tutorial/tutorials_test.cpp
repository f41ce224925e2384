// The city's tutorials, played from a new profile to their end in every way that a first hour can go.
#include <random>
#include <set>

#include "campaign/town.hpp"
#include "city/zn_GameControl.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "guidance/tutorial/newcomer.hpp"

// Plays the first hours through to z2q2, once under desktop rules and once under touch rules, with
// a different disturbance in each test. The disturbances sit in the hooks of the newcomer: they
// act when a tutorial step is first pointed out, or between two deeds. However the play is
// disturbed, it must reach the quest with no tutorial running and none given up. The set of steps
// already seen belongs to the fixture, so it outlives restarts inside a test.
struct FirstHour : Newcomer, testing::WithParamInterface<bool> {
  std::set<std::pair<int, int>> seen;  // tutorial and step

  void SetUp() override {
    if (GetParam()) playByTouchRules();
    enter();
  }
  // Asking also marks the step as seen, so it is true just once for each step. Other conditions
  // have to be checked before it.
  bool isNew(int tutorial, int step) { return seen.insert({tutorial, step}).second; }
  void playThrough() {
    // A failure here leaves only this method; whatever the test checks after it still runs.
    ASSERT_TRUE(playUntil("z2q2")) << whereTheyAre();
    EXPECT_FALSE(zn_Level::TUTORIAL_MODE);
    EXPECT_EQ(tutorialsGivenUp, 0);
  }
};
INSTANTIATE_TEST_SUITE_P(Rules, FirstHour, testing::Bool(),
                         [](auto& touch) { return touch.param ? "Touch" : "Desktop"; });

TEST_P(FirstHour, LeadsThroughAllTutorials) {
  beforeStep = [&](int tutorial, int step) {
    if (!isNew(tutorial, step)) return false;
    game.step(20);
    auto& overlay = *gui_tutPanel::self;
    Rect screen = gui_tutBlackCover::screen();
    EXPECT_TRUE(screen.contains(overlay.cover->hole().middle())) << whereTheyAre();
    // Words cut by the frame are looked for only when no window is open.
    if (!screens().hasWindowsOnScreen()) {
      EXPECT_EQ(wordsCutByTheFrame(), "") << whereTheyAre();
    }
    bool isResearch = tutorial == Tutorial::TowerResearch || tutorial >= 10;  // plans are full of words
    if (!isResearch) {
      EXPECT_EQ(wordsUnderTheBubble(), "") << whereTheyAre();
    }
    if (auto& target = overlay.arrow->target_transform; target && overlay.chartext->object->active()) {
      EXPECT_FALSE(
          boundsBelow(overlay.chartext->object).contains(gui_tutBlackCover::placeOf(*target).middle()))
          << whereTheyAre();
    }
    // Frames have passed since the overlay was read, so the tap waits for a later turn. By then
    // the step is no longer new and goes through.
    return true;
  };
  playThrough();
  EXPECT_EQ(profile().finished_tutorials, (std::vector{1, 2, 4, 8, 3, 6, 9, 7, 5, 10, 11}));
}

TEST_P(FirstHour, FitsEveryShapeOfWindow) {
  beforeStep = [&](int tutorial, int step) {
    if (!isNew(tutorial, step)) return false;
    static constexpr const char* sizes[] = {"1024x768", "1680x720", "1280x720"};
    // The step is already in the set, so the count starts at 1: the first step gets 1680x720, the
    // second 1280x720, the third 1024x768, and so on in turn.
    game.play(std::string("size ") + sizes[seen.size() % 3] + "\nwait 10");
    return true;
  };
  playThrough();
}

TEST_P(FirstHour, GoesOnAfterARestartAtEveryStep) {
  // The comma runs the restart only for a new step and then answers true. Without the check for
  // new steps the game would restart at the same one for ever.
  beforeStep = [&](int tutorial, int step) { return isNew(tutorial, step) && (restart(), true); };
  playThrough();
}

TEST_P(FirstHour, GoesOnAfterADayAwayAtEveryStep) {
  beforeStep = [&](int tutorial, int step) { return isNew(tutorial, step) && (restart(86400), true); };
  playThrough();
}

TEST_P(FirstHour, WaitsForSomebodyWhoWalksOff) {
  beforeStep = [&](int tutorial, int step) {
    // First four seconds of running frames, then a whole day on the clock, without a restart in
    // between.
    return isNew(tutorial, step) && (game.seconds(4), passTime(86400), true);
  };
  playThrough();
}

/// Nothing is scrolled away, and no swipe counts as a tap that the target has refused.
TEST_P(FirstHour, KeepsWhatItPointsAtUnderWheelAndSwipe) {
  beforeStep = [&](int tutorial, int step) {
    auto& target = gui_tutPanel::self->arrow->target_transform;
    // The target is checked first, so that a step is not marked as seen while there is nothing to
    // swipe on.
    if (!target || !isNew(tutorial, step)) return false;
    vec2 middle = gui_tutBlackCover::placeOf(*target).middle();
    // Long swipes both ways would scroll a list, while the four short ones of 30 are close to a
    // tap. The wheel turns by a hundredth of each, so by -5, 0.3 and 5.
    for (float way : {-500.f, 30.f, 30.f, 30.f, 30.f, 500.f}) {
      game.play("move " + pixelsOf(middle) + "\nwheel " + toText(way / 100));
      game.play("drag " + pixelsOf(middle) + " " + pixelsOf(middle + vec2{way, 0}) + " 5\nwait 70");
    }
    return true;
  };
  playThrough();
}

TEST_P(FirstHour, BearsLostBattles) {
  battlesToLose = 3;
  playThrough();
}

TEST_P(FirstHour, BearsStrayTapsAndKeys) {
  // A fixed seed gives the same row of numbers in every run, so a failure can be repeated.
  std::mt19937 whim(7);
  betweenDeeds = [&] {
    for (int deeds = 0; deeds < 4 && zn_Level::TUTORIAL_MODE; ++deeds) {
      static constexpr const char* keys[] = {"escape", "tab", "space"};
      auto place = [&] { return toText(int(whim() % 1280)) + "," + toText(int(whim() % 720)); };
      // One kind in five is a key, one a drag, and the other three are taps.
      auto kind = whim() % 5;
      game.play(kind == 0   ? std::string("key ") + keys[whim() % 3]
                : kind == 1 ? "drag " + place() + " " + place() + " 4"
                            : "tap " + place());
    }
  };
  playThrough();
}

/// Buys all that the town offers, and only then does what the quest says.
struct Spendthrift : FirstHour {
  // The stock at which nothing was left to buy. While it stays the same the quest goes on; once it
  // changes, the shops are tried again. The -1 differs from any real stock, so the first look
  // always happens.
  float nothingToBuyFor = -1;

  static float etherium() { return player().resources[0]; }

  void followTheQuest() override {
    if (etherium() != nothingToBuyFor) {
      if (gm_Main::self->onScreen) return game.play("key tab\nwait 60");
      // At most one purchase per turn: if a gun was bought, the buildings wait for the next one.
      if (buyAGun() || improveTheTown()) return;
      nothingToBuyFor = etherium();
    }
    Newcomer::followTheQuest();
  }
  bool buyAGun() {
    size_t owned = player().cannons.size();
    if (!profile().isCityOpened() || etherium() < 150 || int(owned) >= player().warehousecells())
      return false;
    // Taps the first free cell, the one after the guns already owned: with 2 guns that is
    // guncell03.
    game.play("tap toguns/face\nwait 40\ntap @top/guncell0" + toText(owned + 1) +
              "\nwait 40\ntap gunShop/cell1/buy_button\nwait 40\nkey escape\nwait 30");
    // Judged by the number of guns and not by the taps, so a purchase that did not come about lets
    // the buildings have their turn.
    return player().cannons.size() > owned;
  }
  bool improveTheTown() {
    for (auto& building : keeper::growingBuildings()) {
      if (!building->building_icon || !building->building_icon->shown()) continue;
      auto next = building->description->getNextUpdate(building->level);
      if (!next || next->price_coal > etherium()) continue;
      building->onBuildingClick();
      game.play("wait 40\ntap @top/button_build\nwait 30");
      // The tap may not have started the work; then the next building is tried.
      if (!profile().isBuilding()) continue;
      // Lets the building time go by at once, so that work on one building does not stand in the
      // way of the next.
      passTime(next->time);
      return true;
    }
    return false;
  }
};
INSTANTIATE_TEST_SUITE_P(Rules, Spendthrift, testing::Bool(),
                         [](auto& touch) { return touch.param ? "Touch" : "Desktop"; });

TEST_P(Spendthrift, CanPayForWhatTheStoryAsks) { playThrough(); }

TEST_P(Spendthrift, CanPayForItAfterALostBattleThatOpensTheTownTooEarly) {
  battlesToLose = 1;
  playThrough();
}

using TutorialTest = Newcomer;

TEST_F(TutorialTest, AStepThatCantBePaidSetsThePlayerFree) {
  enter();
  beforeStep = [&](int tutorial, int) {
    // Emptied again at each step of this tutorial, so nothing earned on the way can pay for it.
    if (tutorial == 4) player().resources[0] = 0;
    return false;
  };
  betweenDeeds = [&] {
    if (tutorialsGivenUp == 0) return;
    EXPECT_FALSE(zn_Level::TUTORIAL_MODE);
    // Ends the play from inside the hook as soon as the tutorial has been given up, before the
    // newcomer can do anything more.
    throw std::domain_error("free");
  };
  EXPECT_THROW(playUntil("z0q2"), std::domain_error);
  for (int i = 0; i < 4 && screens().hasWindowsOnScreen(); ++i) game.play("key escape\nwait 30");
  EXPECT_FALSE(screens().isOnScreen("carrArmory"));
}

TEST_F(TutorialTest, ASavedStepBeyondTheLastIsForgotten) {
  finishQuests({"z0q1"});
  profile().current_tutorial = 3;
  // Far beyond the steps there are. Entering must drop the saved tutorial instead of looking for
  // such a step.
  profile().current_tutorial_step = 99;
  enter();
  EXPECT_FALSE(zn_Level::TUTORIAL_MODE);
  EXPECT_EQ(profile().current_tutorial, noTutorial);
}
