// Windows of the city: opening, closing, questions and their answers.
#include "windows/common/gui_windYesNoBuyExit.hpp"

#include "gamedata/documents/descr_shopItem.hpp"
#include "services/games/GamesService.hpp"
#include "services/games/gui_windGames.hpp"
#include "shell/shell.hpp"
#include "windows/common/gui_windMessage.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

namespace {

// Drives the window manager in a small scene with a single camera and no city around it. The
// fixture is both the listener and the asker: manager events are appended to one string and
// answers to another, so a comparison of strings checks order and number at once. Frames must run
// between a tap and its check, because opening and closing take time. The purchase test also leans
// on the shared player's cash, which it sets before the first window opens.
struct WindowTest : ShellTest, qv7_YesNoHandler {
  std::string events, answers;

  WindowTest()
      : ShellTest(
            "scene windows +zn_ScreensControl\n  cameraGuiWindows +Camera 10 10 presets=\"main fit\"\n") {
    game.play("scene windows\nwait 1");
    manager().onStartWindowOpening.add(&listener, &Listener::starts);
    manager().onWindowOpen.add(&listener, &Listener::opened);
    manager().onStartWindowsClose.add(&listener, &Listener::closes);
    manager().onWindowClose.add(&listener, &Listener::closed);
    // The listener writes through this pointer, so it has to be set before the first window is
    // shown.
    listener.test = this;
  }
  struct Listener : Alive {
    WindowTest* test = nullptr;
    void tell(const char* what, const std::string& name) {
      test->events.append(what).append(name).append(" ");
    }
    void starts(const std::string& name) { tell("starts:", name); }
    void opened(gui_windInterfaceWindow*, const std::string& name) { tell("opened:", name); }
    void closes(gui_windInterfaceWindow*, const std::string& name) { tell("closes:", name); }
    void closed(const std::string& name) { tell("closed:", name); }
  } listener;

  void YesNoResult(int result) override { answers.append(std::to_string(result)).append(" "); }
  Ref<qv7_YesNoHandler> me() { return {this, listener}; }
  static zn_ScreensControl& manager() { return *zn_ScreensControl::self; }
};

TEST_F(WindowTest, TellsOfItsWay) {
  auto window = manager().showMessage("msg_nocash");
  EXPECT_EQ(manager().getTopWindow(), window);
  // The click is lost: no closing event turns up in the half second that follows.
  window->onClickClose();  // still opening
  game.seconds(0.5f);
  EXPECT_EQ(events, "starts:message opened:message ");
  // With this flag set the button does nothing, and the window is still there after 30 frames;
  // clearFromTutorial gives the button its effect back.
  window->TUTORIAL_CLOSE = true;
  game.play("tap button_ok\nwait 30");
  EXPECT_TRUE(window);
  window->clearFromTutorial();
  // Two frames are enough for the closing to begin but not to end, so only the first of the two
  // closing events has come.
  game.play("tap button_ok\nwait 2");
  EXPECT_EQ(events, "starts:message opened:message closes:message ");
  game.seconds(0.5f);
  EXPECT_EQ(events, "starts:message opened:message closes:message closed:message ");
  EXPECT_FALSE(window);
  EXPECT_FALSE(manager().hasWindowsOnScreen());
}

TEST_F(WindowTest, MedalsAndWatchesAreOnShow) {
  data.prepareAchievements({"data/achievements"});
  // Only the second medal is earned, so row 1002 shows its own picture while 1001 keeps the empty
  // one.
  Saves::curSaves->getSaveAchievementById(2)->finished = true;
  LocalGames games;
  EXPECT_FALSE(games.showAchievements({}));  // no failure
  EXPECT_EQ(manager().getTopWindow()->object->name, "medalswindow");
  for (auto [medal, picture] : {std::pair{"1001", "medal_none"}, {"1002", "2"}})
    EXPECT_EQ(in<GamesRow>(medal)->icon->sprite, picture);
  EXPECT_FALSE(games.showLeaderboards());
  EXPECT_EQ(manager().getTopWindow()->object->name, "scoreswindow");
  EXPECT_EQ(value("watch_none/Object.active"), "true");
}

TEST_F(WindowTest, LaterWindowsLieAboveEarlierOnes) {
  auto first = manager().showMessage("msg_nocash"), second = manager().showYesNoBuyExit(1, nullptr, nullptr);
  EXPECT_EQ(first->panels.at(0)->depth, 11);
  EXPECT_EQ(second->panels.at(0)->depth, 12);
  // Hiding at once skips the animation and the event that announces it, hence a closed without a
  // closes. The window above moves down from depth 12 to 11.
  first->hideImmediately();
  EXPECT_EQ(second->panels.at(0)->depth, 11);
  EXPECT_EQ(events, "starts:message starts:yesno closed:message ");
}

TEST_F(WindowTest, AnswersReachTheAskerOnce) {
  struct {
    int type;
    // An empty string means that the asker hears nothing: refusing to sign out gives no answer,
    // while refusing the preferences gives 0.
    const char *yes, *no;
  } cases[] = {{gui_windYesNoBuyExit::Preferences, "1 ", "0 "}, {gui_windYesNoBuyExit::SignOut, "1 ", ""}};
  for (auto& [type, yes, no] : cases) {
    for (bool agrees : {true, false}) {
      answers.clear();
      manager().showYesNoBuyExit(type, nullptr, me(), true);
      game.step();
      // The second tap lands on a window that is already closing and must not add a second answer.
      for (int taps = 0; taps < 2; ++taps) game.tap(agrees ? "btn_ok" : "btn_no");  // an impatient finger
      game.seconds(0.5f);
      EXPECT_EQ(answers, agrees ? yes : no) << type;
      EXPECT_FALSE(manager().hasWindowsOnScreen());
    }
  }
}

TEST_F(WindowTest, BuysTheItemOrTellsWhatIsMissing) {
  auto item = make<descr_shopItem>();
  item->name = "bonus6";
  item->icon = "bonus6";
  item->money_icon = "dmnd_small";
  item->id = 6;
  item->isBonus = true;
  item->pricetype = 1;
  item->int_price = 15;
  // The price of 15 leaves 5 of the 20, too little for the second purchase.
  PlayerInfo::self->cashFree = 20;
  PlayerInfo::self->cashCard = 0;

  auto window = manager().showYesNoBuyExit(gui_windYesNoBuyExit::BuyItem, item, me(), true);
  game.step();
  EXPECT_EQ(value("yesno/price/Label.text"), "15");
  game.play("tap btn_ok\nwait 30");
  EXPECT_EQ(answers, "1 ");
  EXPECT_EQ(PlayerInfo::self->cashTotal(), 5);
  EXPECT_FALSE(window);

  window = manager().showYesNoBuyExit(gui_windYesNoBuyExit::BuyItem, item, me(), true);
  game.play("tap btn_ok\nwait 30");
  // The failed purchase answers 0 but keeps its window open beneath the shop, so that the player
  // can return to it.
  EXPECT_EQ(answers, "1 0 ");
  EXPECT_TRUE(window);
  EXPECT_EQ(manager().getTopWindow()->object->name, "mainShop");
  PlayerInfo::self->cashCard = 50;  // bought there
  manager().getTopWindow()->onClickClose();
  game.seconds(0.5f);
  EXPECT_EQ(manager().getTopWindow(), window);
  // The label has followed the purchase in the shop: 5 left over and 50 new ones make 55.
  EXPECT_EQ(value("yesno/current_cash_label/Label.text"), "55");

  // The price handed over here, 99, takes the place of the item's own 15.
  manager().showYesNoBuyExit(gui_windYesNoBuyExit::Buy, item, me(), true, 99);  // the asker pays
  game.step();
  EXPECT_EQ(manager().getTopWindow()->object->below("price")->get<Label>()->text, "99");
}

}  // namespace
