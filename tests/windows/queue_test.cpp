// What waits for a quiet moment, and the windows behind the options.

#include "guidance/quests/story.hpp"
#include "shell/menu/gui_Authors.hpp"

// Checks that windows which come by themselves wait their turn behind those already open, and that
// the options lead where they should. A test puts entries into the queue or moves the clock, lets
// frames run and reads the name of the top window. The story is switched off in the constructor,
// so that no quest window mixes with the queued ones. The tests of the options share none of this
// and start from the plain city fixture.
struct WindowQueue : StoryTest {
  WindowQueue() { storyGoesOn = false; }
  static Ptr<zn_queueWindDescriptor> entry(const char* type, const char* quest, int level = 0) {
    auto made = make<zn_queueWindDescriptor>(type);
    made->questname = quest;
    made->newlevel = level;
    return made;
  }
  /// The windows that come by themselves, each closed in its turn.
  std::string whatComes() {
    std::string names;
    // Each window gets a second to appear after the last one is gone; the limit of 200 characters
    // ends the loop if windows never stop coming.
    for (game.seconds(1); screens().hasWindowsOnScreen() && names.size() < 200; game.seconds(1)) {
      names += topWindow() + " ";
      screens().getTopWindow()->hideImmediately();
    }
    return names;
  }
  static void giveStorePage() {
    Files::write(Files::data() + "/services.txt", "store_url=https://lanthorn.example\n");
  }
};

TEST_F(WindowQueue, ItSurvivesARestartAndDropsWhatIsUnknown) {
  enter();
  // Open options hold the queue back, so the entries are still waiting when the game restarts.
  screens().showOptions();
  // Five entries go in and two windows come out: both entries with an unknown quest vanish, and
  // the repeated level 2 is shown once.
  for (auto& waiting : {entry("dialogs", "nosuch"), entry("levelUp", "", 2), entry("levelUp", "", 2),
                        entry("questComplete", "nosuch"), entry("levelUp", "", 3)})
    screens().addWindowToQueue(waiting);
  game.seconds(1);
  EXPECT_EQ(topWindow(), "options");
  restart();
  EXPECT_EQ(whatComes(), "newlevel newlevel ");
  EXPECT_FALSE(screens().hasWindowsInQueue());
}

TEST_F(WindowQueue, ARatingIsAskedForOnceAWeekUntilNever) {
  finishQuests({"z1q2"});
  profile().DontShowRateUs = false;
  enter();
  EXPECT_EQ(whatComes(), "") << "there is no page to rate on";
  giveStorePage();
  restart();
  profile().last_daily_pickup = 1e6;  // gifts would come first
  await("RateUs");
  game.play("key escape\nwait 30");
  // Six days after the first question there is silence; the seventh brings it back.
  passTime(6 * 86400);
  EXPECT_EQ(topWindow(), "");
  passTime(86400);
  await("RateUs");
  game.play("tap never\nwait 30");
  passTime(30 * 86400);
  EXPECT_EQ(topWindow(), "");
}

TEST_F(WindowQueue, ClosingAllSparesTheKeptAndALockedArmory) {
  enter();
  // Two windows survive for different reasons: the options because they are named in the call, the
  // armory because its own flag locks it during the tutorial.
  screens().showCarrierArmoryImmediately()->TUTORIAL_CLOSE = true;
  zn_Level::TUTORIAL_MODE = true;
  screens().showMessage("msg_nocash");
  screens().showOptions();
  game.seconds(0.5f);
  screens().closeAllWindows({"options"});
  game.seconds(0.5f);
  EXPECT_TRUE(screens().isOnScreen("carrArmory"));
  EXPECT_FALSE(screens().isOnScreen("message"));
  EXPECT_TRUE(screens().isOnScreen("options"));
}

using CityOptions = CityTest;

TEST_F(CityOptions, TheWayToTheSlotsIsOnlyShownWhereTheGameLiesInOne) {
  for (bool touch : {false, true}) {
    if (touch) playByTouchRules();
    enter();
    game.play("key escape\nwait 30\nexpect mainmenu/Object.active=" + std::string(touch ? "false" : "true"));
  }
}

TEST_F(CityOptions, TheSmallPrintRollsTheCreditsAndHidesLinksWithoutAnAddress) {
  enter();
  game.play(
      "key escape\nwait 30\ntap terms\nwait 30\nexpect button_eula/Object.active=false\ntap "
      "button_authors\nwait 60");
  EXPECT_TRUE(screens().authors_panel->started_animation);
  // Two frames after the tap on back the window is still on its way out, and a tap on the authors
  // must no longer start the credits.
  game.play("tap button_back_button\nwait 60\ntap EULA/button_back\nwait 2\ntap button_authors\nwait 30");
  EXPECT_FALSE(screens().authors_panel->started_animation) << "from a window that was closing";
  EXPECT_EQ(topWindow(), "options");
}
