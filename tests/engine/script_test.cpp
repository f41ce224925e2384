// The language of tours and tests.
#include "engine/platform/application.hpp"
#include "game.hpp"

namespace {

/// Counts taps; as a ground it follows the held pointer, as the map does.
class Tally : public Component {
 public:
  CLASS(Tally, Component)
  FIELD(bool, pans) = false;
  STATE(std::string, taps);
  STATE(int, quits) = 0;
  void note(std::string word) { taps += word; }
  ACTION(note)
  void onQuit() override { ++quits; }
  void onFocus(bool focused) override { taps += focused ? "focus " : "blur "; }
  void onPause(bool paused) override { taps += paused ? "pause " : "resume "; }
  void frame() override {
    vec3 now = Camera::of(0)->toWorld(Input::pointer());
    // The first frame of a press doesn't move the ground, as the pointer may have jumped there
    // from elsewhere. From then on the ground shifts by as much as the pointer did in the world.
    if (pans && Input::held() && !Input::down()) object->setPos(object->pos() + now - last_);
    last_ = now;
  }

 private:
  vec3 last_;
};
REGISTER(Tally)

struct ScriptTest : testing::Test {
  // Three buttons share the name ok: one far outside the view, one on a lower panel and one on an
  // upper. The list shows 300 of its width, so "last" at 900 must be scrolled to, and the lid
  // covers everything once it is switched on.
  Game g{Game::None,
         "base key +Sprite 200x100 1 sprite=white +BoxCollider +Button\n"
         "template all layer=10 +Tally\n"
         "  parked @0,9000 +Panel 9\n    ok:key click=note(parked)\n"
         "  lower +Panel 1\n    ok:key @-300,300 click=note(lower)\n"
         "  upper +Panel 2\n    ok:key @300,300 click=note(upper)\n"
         "  list @0,-400 +Panel 1 clip_size=300x100\n    cells +ScrollView\n"
         "      first:key click=note(first)\n      last:key @900,0 click=note(last)\n"
         "  lid off +Panel 5 +Sprite 9000x9000 sprite=white +BoxCollider\n"
         "template land +Tally true\n  mill @4000,-2000 +BoxCollider 100x100\n"};
  // One step lets the objects start before a script looks at them.
  ScriptTest() {
    g.addCameras();
    g.w.spawn("all");
    g.step();
  }
  // Gives the message of the error, or an empty text if the script ran through. The "t" is the
  // script's name and leads the message, as in "t:2:".
  static std::string failure(const std::string& lines) {
    try {
      Script::run("t", lines);
      return "";
    } catch (const std::exception& why) {
      return why.what();
    }
  }
};

TEST_F(ScriptTest, MeansWhatThePlayerWouldMean) {
  // A name with a space can only be reached with quotes, which the third case tries.
  g.w.named("lower")->name = "two words";
  // A bare ok means the topmost one and ok[1] the next. With a question mark, what can't be tapped
  // is passed over without error. The count of 3 includes the parked button.
  for (auto [lines, taps] : {std::pair{"tap ok", "upper"},
                             {"tap ok[1]", "lower"},
                             {"tap \"two words/ok\"", "lower"},
                             {"tap cells/la*\ntap first", "lastfirst"},
                             {"tap? parked/ok\ntap? nothing\ntap? first", "first"},
                             {"if ok/Object.count=3 repeat 2 call +Tally/Tally.note x", "xx"},
                             {"if nothing/Object.x!=0 tap ok", ""}}) {
    // Taps are cleared before each case, as the cases share one world.
    EXPECT_EQ(failure("set all/Tally.taps=\n" + std::string(lines)), "");
    EXPECT_EQ(Script::valueOf("all/Tally.taps"), taps) << lines;
  }
}

TEST_F(ScriptTest, PansToWhatLiesOnTheGroundAndNoticesWhatCoversIt) {
  g.w.spawn("land");
  // The mill lies outside the view, so the script has to drag the ground until it can be tapped.
  EXPECT_EQ(failure("wait 1\ntap mill"), "");
  EXPECT_EQ(failure("set lid/Object.active=true\ntap mill"), "t:2: tap mill: 'mill' is covered by 'lid'");
}

TEST_F(ScriptTest, TheClockIgnoresTheBattlesSpeedAndTheGameEndsOnce) {
  double before = Clock::now();
  g.play("speed 3\nwait 60\nclock 1d\nclock -30m");
  // Sixty frames count as one second in spite of speed 3; a day adds 86400 and the half hour takes
  // off 1800.
  EXPECT_NEAR(Clock::now() - before, 1 + 86400 - 1800, 0.01);
  Application::quit();
  EXPECT_EQ(failure("wait-until quit=true\nexpect all/Tally.quits=1\nwait 1"),
            "t:3: wait 1: the game has quit");
}

TEST_F(ScriptTest, TellsOfFocusAndMinimising) {
  g.play("focus off\nfocus on\nminimise on\nminimise off");
  // Minimising takes the focus before it pauses, and coming back gives it before resuming.
  EXPECT_EQ(Script::valueOf("all/Tally.taps"), "blur focus blur pause focus resume ");
}

TEST_F(ScriptTest, IncludedFilesAreNamedFromTheirIncluderAndPlayedInPlace) {
  std::string folder = Files::data() + "/parts";
  Files::createFolder(folder);
  Files::write(folder + "/outer.txt", "call all/Tally.note b\ninclude inner.txt\ncall all/Tally.note d");
  Files::write(folder + "/inner.txt", "call all/Tally.note c");
  Files::write(folder + "/wrong.txt", "wait 1\nexpect all/Tally.quits=1");
  Script::run(Files::data() + "/tour.txt",
              "call all/Tally.note a\nrepeat 2 include parts/outer.txt\ncall all/Tally.note e");
  // Each round of the repeat plays b, then c from the inner file, then d. The inner name is looked
  // up beside outer.txt, not beside the tour.
  EXPECT_EQ(Script::valueOf("all/Tally.taps"), "abcdbcde");
  // The error carries the included file's own path and line instead of those of the script that
  // included it.
  EXPECT_TRUE(failure("include " + folder + "/wrong.txt").starts_with(folder + "/wrong.txt:2: expect"));
}

TEST(Script, ARestartReadsWhatWasSaved) {
  Game g(Game::All);
  // The 77 is there when consent is tapped and gets saved; the 88 comes after and is lost in the
  // restart. Forgetting at both ends keeps saved data from leaking in or out.
  g.play(
      "forget\nscene VeryFirstScene\nwait-for consent/ok\nset PlayerInfo.self.money=77\ntap consent/ok\n"
      "set PlayerInfo.self.money=88\nrestart 2h\nexpect PlayerInfo.self.money=77\nexpect "
      "clock>1798280873\nforget");
}

}  // namespace
