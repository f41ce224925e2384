// Nothing breaks the city, the map or a window: not random hands, not a jumping clock, not a damaged profile.
#include <random>

#include "gamedata/spoil.hpp"
#include "guidance/tutorial/newcomer.hpp"
#include "shell/debug/growUpTo.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"

struct Outing {
  const char* quest;
  bool touch;
  unsigned seed;
};

struct Mischief : Newcomer, testing::WithParamInterface<Outing> {
  std::mt19937 whim{GetParam().seed};
  std::string lastDeeds;

  void SetUp() override {
    if (GetParam().touch) playByTouchRules();
    for (int id = 1; id <= 11; ++id) profile().finished_tutorials.push_back(id);
    growUpTo(GetParam().quest);
    ThreadSafeRandom::seed(GetParam().seed);
    enter();
  }

  size_t upTo(size_t count) { return whim() % count; }
  std::string anywhere() {
    return toText(int(upTo(size_t(Camera::pixels.x)))) + "," + toText(int(upTo(size_t(Camera::pixels.y))));
  }

  /// Mostly on something that can be tapped, and in the top window when there is one.
  std::string somePlace() {
    auto top = screens().getTopWindow();
    std::vector<std::string> places;
    for (BoxCollider* box : top ? top->object->all<BoxCollider>() : BoxCollider::all()) {
      auto camera = Camera::of(box->object->layer);
      if (!box->live() || !camera) continue;
      vec2 at = camera->toScreen({box->bounds().middle(), 0});
      if (Rect{0, 0, Camera::pixels.x, Camera::pixels.y}.contains(at))
        places.push_back(toText(int(at.x)) + "," + toText(int(at.y)));
    }
    return places.empty() || upTo(10) == 0 ? anywhere() : places[upTo(places.size())];
  }

  static bool isAskedToQuit() {
    auto top = screens().getTopWindow();
    auto question = top ? top->object->get<gui_windYesNoBuyExit>() : nullptr;
    return question && question->windowType == gui_windYesNoBuyExit::Quit;
  }

  std::string someDeed() {
    if (isAskedToQuit()) return "key escape";
    static constexpr const char* keys[] = {"escape", "escape", "tab", "space"};
    static constexpr const char* jumps[] = {"90", "20m", "5h", "2d", "-10m", "-1d"};
    static constexpr const char* sizes[] = {"1024x768", "1680x720", "1280x720"};
    size_t kind = upTo(100);
    std::string place = somePlace();
    if (kind < 58) return "tap " + place;
    if (kind < 70) return "tap " + place + "\ntap " + place;
    if (kind < 80) return "drag " + place + " " + somePlace() + " 5";
    if (kind < 91) return std::string("key ") + keys[upTo(4)];
    if (kind < 94) return upTo(2) ? "wheel 3" : "wheel -3";
    if (kind < 96) return upTo(2) ? "pinch 1.5 4" : "pinch 0.6 4";
    if (kind < 99) return std::string("clock ") + jumps[upTo(6)];
    return std::string("size ") + sizes[upTo(3)];
  }

  void makeMischief(int deeds) {
    for (; deeds > 0 && !HasFailure(); --deeds) {
      std::string deed = topWindow() + ": " + someDeed();
      game.play(deed.substr(deed.find(": ") + 2));
      game.step(int(upTo(4) == 0 ? 25 : upTo(6)));
      lastDeeds = (lastDeeds + deed + "\n").substr(lastDeeds.size() > 600 ? deed.size() : 0);
      ASSERT_EQ(game.errors(), "") << lastDeeds;
      bool left = !zn_Level::self || zn_Level::self->started_loading_level;
      if (left && LevelManager::activeLevel) {
        battlesToLose = int(upTo(2));
        fight();
      } else if (left || value("LoadingPanel/Object.active") == "true" || upTo(250) == 0) {
        restart();
      }
      expectNothingBelowZero();
    }
  }

  void expectNothingBelowZero() const {
    auto& has = player();
    EXPECT_GE(std::min({has.money, has.cashFree, has.cashCard, has.laserCur}), 0) << lastDeeds;
    EXPECT_GE(std::min({has.energy, has.resources[0], has.resources[1], has.resources[2]}), 0) << lastDeeds;
    for (auto& stacks : {has.inventory, has.big_details})
      for (auto& stack : stacks) EXPECT_GT(stack->count, 0) << lastDeeds;
    for (auto& bonus : has.bonuses) EXPECT_GE(std::min(bonus->f, bonus->p), 0) << lastDeeds;
  }
};

INSTANTIATE_TEST_SUITE_P(Story, Mischief,
                         testing::Values(Outing{"z4q1", false, 1}, Outing{"z4q1", true, 2},
                                         Outing{"z7q1", true, 3}, Outing{"z7q1", false, 4},
                                         Outing{"z12q1", false, 5}, Outing{"z12q1", true, 6}),
                         [](auto& outing) {
                           return outing.param.quest + std::string(outing.param.touch ? "Touch" : "Desktop");
                         });

TEST_P(Mischief, RandomHandsLeaveAGameThatGoesOn) {
  makeMischief(3000);
  restart(3 * 86400);
  for (int patience = 300; patience > 0 && (screens().hasWindowsOnScreen() || screens().hasWindowsInQueue());
       --patience) {
    if (topWindow() == "dialogWindow") game.play("tap 640,300");
    game.play("key escape\nwait 20");
  }
  EXPECT_EQ(topWindow(), "");
  EXPECT_FALSE(QuestControl::self->activequests.empty());
  bool wasOnMap = gm_Main::self->onScreen;
  game.play("key tab\nwait 30");
  EXPECT_NE(gm_Main::self->onScreen, wasOnMap);
}

/// A damaged profile may be set aside or mended, with a line in the log; but the city must open and live.
TEST_P(Mischief, ADamagedProfileStillOpensTheCity) {
  makeMischief(400);
  const std::string sound = saveXml(profile());
  const std::string file = Files::data() + (GetParam().touch ? "/Saves/save.xml" : "/Saves/save1.xml");
  for (int round = 0; round < 25 && !HasFailure(); ++round) {
    ASSERT_TRUE(Files::exists(file));
    Files::write(file, spoilValues(sound));
    restart();
    game.play("key escape\nwait 20\nkey tab\nwait 20");
    size_t errors = game.errors().size();
    game.step(30);
    EXPECT_TRUE(zn_Level::self->started) << round;
    EXPECT_EQ(game.errors().substr(errors), "") << "it fails in every frame, in round " << round;
    theLog().clear();
  }
}
