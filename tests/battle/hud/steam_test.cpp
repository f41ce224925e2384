/*
 * Pins down how the steam bar spreads its level over four cans, when its button shows, and how the
 * open eye burns steam. Setting the level directly and refreshing the bar gives a known start,
 * while adding steam goes through the bar's own rules for limits and flashes. Game time must pass
 * before the button is looked at, because it shows and hides itself as the battle runs.
 */
#include "battle/hud/gui_battleSteamBar.hpp"

#include "battle/hud/fixture.hpp"
#include "shell/text/loc_Text.hpp"

struct SteamBar : testing::Test {
  SteamBar() {
    game.beginWithPanels();
    bar = game.ui->steambar;
    button = bar->steambutton;
  }
  // The old level is set along with the new one, so the refresh sees no difference between them.
  void setSteam(int steam) {
    bar->cursteam = bar->oldcursteam = steam;
    bar->setParametersToFinishedEye();
  }
  std::vector<int> amounts() const {
    std::vector<int> all;
    for (auto& can : bar->cans) all.push_back(can->steamAmount);
    return all;
  }
  // In these tests one full can lights joint 0 and two light joint 1, so the index is one less
  // than the full cans.
  std::vector<size_t> litJoints() const {
    std::vector<size_t> lit;
    for (size_t i = 0; i < button->joints.size(); ++i)
      if (button->joints[i]->object->active()) lit.push_back(i);
    return lit;
  }
  void openEye() {
    game.rules->EyeShotMode = true;
    bar->findActive();
  }

  HudBattle game;
  Ref<gui_battleSteamBar> bar;
  Ref<gui_battleSteamButton> button;
};

TEST_F(SteamBar, FillsItsCansFromTheLeft) {
  struct Case {
    int steam;
    std::vector<int> amounts;
    std::vector<std::string> pictures;
  };
  std::string full = "steam_cell_full", open = "steam_cell_notfull";
  // A can holds 200. At 399 the second has 199 and so keeps the open picture.
  for (auto& [steam, expected, pictures] :
       std::vector<Case>{{0, {0, 0, 0, 0}, {open, open, open, open}},
                         {399, {200, 199, 0, 0}, {full, open, open, open}},
                         {800, {200, 200, 200, 200}, {full, full, full, full}}}) {
    setSteam(steam);
    EXPECT_EQ(amounts(), expected);
    for (size_t i = 0; i < 4; ++i)
      EXPECT_EQ(bar->cans[i]->steamBack->sprite, pictures[i]) << steam << " " << i;
  }
  EXPECT_EQ(Game::errors(), "");
}

TEST_F(SteamBar, FlashesACanThatHasBecomeFullAndHoldsNoMoreThanItsCans) {
  // 780 leaves 180 in the last can. Adding 50 would make 830, but the bar stops at 800.
  setSteam(780);
  bar->addSteam(50);
  EXPECT_EQ(bar->cursteam, 800);
  EXPECT_TRUE(bar->cans[3]->notification_go->active());
  game.seconds(0.6f);
  EXPECT_FALSE(bar->cans[3]->notification_go->active());
}

TEST_F(SteamBar, ShowsItsButtonWhileACanIsFull) {
  setSteam(199);
  game.seconds(2);
  EXPECT_TRUE(button->hidden());
  bar->addSteam(1);
  game.seconds(1);
  EXPECT_TRUE(button->shown());
  EXPECT_EQ(litJoints(), std::vector<size_t>{0});

  // 100 fills no can, so only the open eye can keep the button up now.
  game.rules->EyeShotMode = true;
  setSteam(100);
  game.seconds(1);
  EXPECT_TRUE(button->shown()) << "the eye is still open";
  game.rules->EyeShotMode = false;
  game.seconds(1);
  EXPECT_TRUE(button->hidden());
}

TEST_F(SteamBar, TheEyeBurnsTheLastFullCanAndWhatIsAddedMeanwhile) {
  setSteam(600);
  game.seconds(1);
  openEye();
  // 600 less 100 leaves 100 in the third can, half of its 200, hence the 50 percent.
  bar->cursteam -= 100;
  game.step(2);
  EXPECT_EQ(amounts(), (std::vector<int>{200, 200, 100, 0}));
  EXPECT_EQ(button->button_text->curtextid, "batbt_percent");
  EXPECT_EQ(button->button_text->vars, std::vector<std::string>{"50"});
  EXPECT_TRUE(litJoints().empty());

  bar->addSteam(13);
  bar->cursteam -= 100;
  game.step(2);
  EXPECT_EQ(amounts(), (std::vector<int>{200, 200, 13, 0}));
  // The level was 413, so taking 16 overshoots to 397. The expected 400 shows that the eye's end
  // doesn't eat into the next can.
  bar->cursteam -= 16;  // it takes 4 at a time
  game.step(2);
  EXPECT_FALSE(game.rules->EyeShotMode);
  EXPECT_EQ(bar->curCan, -1);
  EXPECT_EQ(bar->cursteam, 400);
  EXPECT_EQ(button->button_text->curtextid, "batbt_steam");
  EXPECT_EQ(litJoints(), std::vector<size_t>{1});
}
