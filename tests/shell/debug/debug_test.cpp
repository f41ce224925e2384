// The testers' windows.
#include <gmock/gmock-matchers.h>

#include "shell/debug/gui_windDebug.hpp"
#include "shell/debug/gui_windDebugStatistics.hpp"
#include "shell/shell.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

namespace {

// Each test puts known values into the shared profile, the statistics or the debug window's static
// queue, opens a window through zn_ScreensControl, lets time pass and reads the label or the
// profile back. The constructor enters a small scene first, because the tests open their windows
// through zn_ScreensControl::self and tap them through the scene's camera.
struct DebugTest : ShellTest {
  DebugTest()
      : ShellTest(
            "scene windows +zn_ScreensControl\n  cameraGuiWindows +Camera 10 10 presets=\"main fit\"\n") {
    game.play("scene windows\nwait 1");
  }
};

TEST_F(DebugTest, ShowsLinesThatWereWrittenBeforeItCame) {
  // The queue is static, so lines left by an earlier test would stand before "first".
  gui_windDebug::queue.clear();
  gui_windDebug::setMainText("first");
  gui_windDebug::setMainText("second");
  zn_ScreensControl::self->showDebugWindow();
  game.step(2);
  EXPECT_TRUE(gui_windDebug::self->maintext->text.starts_with("first\nsecond\ndiff between"));
  EXPECT_TRUE(gui_windDebug::queue.empty());
}

TEST_F(DebugTest, AJumpBringsNearerWhatIsStillOnItsWay) {
  auto& profile = *Saves::curSaves;
  double now = Clock::now();
  profile.techwork = make<sav_TWork>();
  profile.techwork->time = profile.last_ged_action[2] = profile.lrg = now;
  profile.last_ged_action[1] = 77;  // a delay, no moment
  // One trip is still on its way; the other bears the tripFinished mark, which a jump has to leave
  // alone.
  for (double time : {now, tripFinished}) {
    profile.trainworks.push_back(make<sav_TRWork>());
    profile.trainworks.back()->time = time;
  }
  double started = Saves::statistics->timeStartedGame;
  zn_ScreensControl::self->showDebugWindow();
  game.play("wait 30\ntap minutes30");
  // Thirty minutes are 30 * 60 = 1800 seconds, taken off each stored moment.
  EXPECT_EQ(profile.techwork->time, now - 1800);
  EXPECT_EQ(profile.last_ged_action[2], now - 1800);
  EXPECT_EQ(profile.last_ged_action[1], 77);
  EXPECT_EQ(profile.lrg, now - 1800);
  EXPECT_EQ(profile.trainworks[0]->time, now - 1800);
  EXPECT_EQ(profile.trainworks[1]->time, tripFinished);
  EXPECT_EQ(Saves::statistics->timeStartedGame, started - 1800);
}

TEST_F(DebugTest, OffersAreAddedOnce) {
  data.prepareActions({"data/actions"});
  zn_ScreensControl::self->showDebugWindow();
  game.play("wait 30\ntap offers\ntap offers");
  // The second tap finds the offers already there; adding them again would double the size.
  EXPECT_EQ(Saves::curSaves->actions.size(), data.actions.size());
}

TEST_F(DebugTest, StatisticsAddUp) {
  Saves::statistics->goldFromQuests = 10;
  // The sum is 1 + 0 + 4 = 5, and zone1 gets no line because it gave nothing.
  Saves::statistics->goldFromRMzones = {1, 0, 4};
  // Index 1 is listed as level 3.
  Saves::statistics->nlevelTime[1] = 90;
  zn_ScreensControl::self->showStatisticsWindow();
  game.play("wait 30");
  auto window = game.w.first<gui_windDebugStatistics>();
  EXPECT_THAT(window->infolabel->text,
              testing::HasSubstr(
                  "Gold from RandomMissions: 5\n    zone0 +1\n    zone2 +4\nGold from StaticMissions: 0"));
  EXPECT_THAT(window->infolabel->text, testing::HasSubstr("Total income: 5015\n"));
  game.play("tap tab1");
  std::string experience = window->infolabel->text;
  EXPECT_THAT(experience, testing::HasSubstr("\nTimestamps at levelups\n    Level 3 at "));
  game.play("tap tab2");
  EXPECT_EQ(window->infolabel->text, experience);
}

}  // namespace
