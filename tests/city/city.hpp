#pragma once
// The city scene on a new profile, left in peace: no tutorial, no new quest, no gift and no question comes up
// unless a test asks for it. Change `profile()`, then `enter()`.
#include "city/zn_Level.hpp"
#include "gamedata/saves/OneSave.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/shell.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/missions/LevelManager.hpp"

struct CityTest : ShellTest {
  bool storyGoesOn = false;  ///< quests start when their time has come

  CityTest() {
    data.deInitialize();
    GameEnter::initialized = true;
    data.prepareAchievements({"data/achievements"});
    data.prepareShopItems({"data/shopitems"});
    data.prepareActions({"data/actions"});
    for (int id = 1; id <= 11; ++id) profile().finished_tutorials.push_back(id);
    profile().battle_tutorials.fill(true);
    profile().last_daily_pickup = 1e6;
    profile().DontShowRateUs = profile().autobattle_popup_shown = true;
  }
  ~CityTest() override {
    EXPECT_EQ(game.errors(), "");
    GameEnter::initialized = false;
    LevelManager::activeLevel = nullptr;
  }

  static SavesProfile& profile() { return *Saves::curSaves; }
  static PlayerInfo& player() { return *profile().player; }
  static zn_ScreensControl& screens() { return *zn_ScreensControl::self; }
  static std::string topWindow() {
    auto top = screens().getTopWindow();
    return top ? top->object->name : "";
  }

  /// Before `enter`.
  static void finishQuests(std::initializer_list<const char*> names) {
    for (auto name : names) profile().quest.emplace_back(make<sav_Quest>())->nm = name;
  }
  static void playByTouchRules() {
    Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
    Saves::deInitialize();  // these rules keep their profile in another file
    Saves::initialize();
  }

  void enter() {
    Saves::save();
    game.w.spawn("shellservices");
    game.w.loadScene("zone1");
    arriveIn("zone1");
  }
  void arriveIn(const std::string& scene) {
    game.play("wait-until scene=" + scene);
    if (!storyGoesOn) holdStory();
    game.play("wait-until LoadingPanel/Object.active=false\nwait 30");
  }
  static void holdStory() {
    auto control = QuestControl::self;
    if (!control) return;
    for (auto& quest : QuestControl::Quests(control->questStartQueue)) {
      quest->setInactive();
      control->move(*quest, &control->quests);
    }
    for (auto& quest : control->quests) quest->trigger.type.clear();
  }
  /// The wall clock jumps, and the city takes a few steps.
  void passTime(double seconds) {
    Clock::set(Clock::now() + seconds);
    game.step(3);
  }
  /// The power goes: only what is on disk is there when the city opens again, that many seconds later.
  void restart(double seconds = 0) {
    double then = Clock::now() + seconds;
    {
      OneSave noPower;  // what ends with the world must not save any more
      game.w.reset();
      Clock::set(data.curdate = then);
      LevelManager::activeLevel = nullptr;
      data.deInitialize();
      Saves::deInitialize();
      Saves::load();
    }
    enter();
  }
};
