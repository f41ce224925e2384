/*
 * Follows the Elizabeth and Vor strikes from their buttons through arming, cancelling, firing,
 * waiting and buying. Arming takes a charge and pauses the battle, and disarming gives both back,
 * so the tests compare the button's count, the player's stored charges and the battle's state
 * after each click. Charges, gems, platform and drill settings that a test needs at the start are
 * put in place before the battle begins.
 */
#include "battle/hud/fixture.hpp"
#include "battle/hud/gui_battleSWButton.hpp"
#include "battle/hud/player.hpp"
#include "battle/hud/windows/gui_battleShop.hpp"
#include "battle/hud/windows/gui_battleYesNo.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/LevelChallengeInfo.hpp"
#include "shell/Utilities.hpp"
#include "shell/input/HotKey.hpp"

struct Strikes : testing::Test {
  HudBattle game;
  BattlePlayer player;
  static constexpr auto Elizabeth = gui_battleSWButton::Elizabeth, Vor = gui_battleSWButton::Vor;

  // The player's charges are stored before the battle begins, so that the buttons start out with
  // them.
  void begin(int charges) {
    player.setCharges(Elizabeth, 0, charges);
    player.setCharges(Vor, 0, charges);
    game.beginWithPanels();
  }
  gui_battleSWButton& elizabeth() { return *game.ui->elizabeth_gun_button; }
  gui_battleSWButton& vor() { return *game.ui->vor_gun_button; }
};

TEST_F(Strikes, AChargeComesBackWhenTheStrikeIsDisarmed) {
  begin(2);
  elizabeth().Click();
  EXPECT_TRUE(elizabeth().armed());
  EXPECT_EQ(game.rules->state, GameControl_battle::PAUSE);
  EXPECT_TRUE(game.ui->elizabeth_tap_here->active());
  EXPECT_EQ(elizabeth().superweaponcount, 1);
  EXPECT_EQ(player.charges(Elizabeth), 1);

  // Vor has charges of its own here, so only the armed Elizabeth can be what holds it back.
  vor().Click();
  EXPECT_FALSE(vor().armed()) << "one strike at a time";

  elizabeth().Click();
  EXPECT_FALSE(elizabeth().armed());
  EXPECT_EQ(game.rules->state, GameControl_battle::GAME);
  EXPECT_EQ(player.charges(Elizabeth), 2);
  EXPECT_EQ(player.data.getBonusByCode(Elizabeth)->p, 1) << "as a bought one";
}

TEST_F(Strikes, OpeningTheOptionsDisarms) {
  begin(1);
  vor().Click();
  EXPECT_TRUE(game.rules->inVorSS);
  // The charge returns but the pause stays, because the options window now needs it.
  game.windows->showOptions();
  EXPECT_FALSE(game.rules->inVorSS);
  EXPECT_EQ(player.charges(Vor), 1);
  EXPECT_EQ(game.rules->state, GameControl_battle::PAUSE);
}

TEST_F(Strikes, KeysDontReachThroughAWindow) {
  begin(1);
  game.windows->showOptions();
  // A second click on an armed button disarms it and resumes the game, so two presses check both
  // directions.
  for (int presses = 0; presses < 2; ++presses) {
    game.ui->handleHotKey({"vor"});
    EXPECT_FALSE(vor().armed());
    EXPECT_EQ(game.rules->state, GameControl_battle::PAUSE);
  }
}

TEST_F(Strikes, AfterAStrikeTheButtonWaitsInBattleTime) {
  begin(1);
  vor().Click();
  game.step();
  EXPECT_FALSE(vor().add_sprite->active()) << "the cancel sign stands there";
  game.ui->onVorStrikePassed();
  EXPECT_FALSE(vor().armed());
  // The only charge is spent. Without the waiting time this click would open the question about
  // buying another.
  game.seconds(1);
  vor().Click();
  EXPECT_EQ(game.windows->yesnoscreen->shown, false) << "still waiting";
  // One second has passed since the strike. The paused second must not count, and the 1.1 after it
  // bring the wait to its end.
  float left = vor().cooldown;
  game.rules->pauseGame();
  game.seconds(1);
  EXPECT_EQ(vor().cooldown, left);
  game.rules->resumeGame();
  game.seconds(1.1f);
  EXPECT_EQ(vor().cooldown, 0);
  EXPECT_TRUE(vor().add_sprite->active()) << "none is left";
}

TEST_F(Strikes, WithoutChargesOneIsOfferedForGems) {
  begin(0);
  // Exactly one strike can be paid for, which leaves nothing for Elizabeth further down.
  player.setGems(BattlePlayer::strikePrice);
  vor().Click();
  auto& question = *game.windows->yesnoscreen;
  EXPECT_TRUE(question.shown);
  EXPECT_EQ(question.price->text, "6");
  EXPECT_TRUE(question.icons[2]->active());
  EXPECT_EQ(game.rules->state, GameControl_battle::PAUSE);
  question.onYesClick();
  EXPECT_EQ(player.info().cashTotal(), 0);
  EXPECT_EQ(vor().superweaponcount, 1);
  EXPECT_EQ(player.charges(Vor), 1);
  EXPECT_EQ(game.rules->state, GameControl_battle::GAME);

  // With no gems left, the same yes opens the shop, and the battle stays paused until that is
  // hidden.
  game.seconds(1);
  elizabeth().Click();
  question.onYesClick();
  EXPECT_TRUE(game.windows->battle_shop->shown) << "too expensive now";
  EXPECT_EQ(elizabeth().superweaponcount, 0);
  EXPECT_EQ(game.rules->state, GameControl_battle::PAUSE);
  game.windows->battle_shop->hide();
  game.seconds(1);
  EXPECT_EQ(game.rules->state, GameControl_battle::GAME);
}

TEST_F(Strikes, ADrillBringsItsOwnCharges) {
  // The drill has to be in place before the battle begins. Its single Vor charge stands in for the
  // profile's 5, which the strike leaves untouched, and Elizabeth, for which it sets nothing, is
  // hidden.
  game.battle->levelchallenge = make<LevelChallengeInfo>();
  game.battle->levelchallenge->vor = 1;
  begin(5);
  EXPECT_FALSE(elizabeth().object->active());
  EXPECT_EQ(vor().superweaponcount, 1);
  vor().Click();
  game.ui->onVorStrikePassed();
  EXPECT_EQ(player.charges(Vor), 5);
  game.ui->initializeStartGameParameters();
  EXPECT_EQ(vor().superweaponcount, 1) << "again after a restart";
}

TEST_F(Strikes, TheDesktopsEndlessModeHasNone) {
  Utilities::currentGlobalPlatform = CurrentGlobalPlatform::PC;
  LevelManager::activeLevel->type = LevelDecriptor::Endless;
  begin(3);
  EXPECT_FALSE(elizabeth().object->active());
  EXPECT_FALSE(vor().object->active());
  EXPECT_EQ(game.ui->right_interface_tween->to.x, -717) << "the panel keeps their places";
  // A hidden button must not be reachable by its key either.
  game.ui->handleHotKey({"vor"});
  EXPECT_FALSE(vor().armed());
}

TEST_F(Strikes, KeysWaitForThePanels) {
  player.setCharges(Vor, 1, 0);
  // Begins without the panels, so the first press finds them not yet moved in. The same press
  // works one second after they start.
  game.begin();
  game.ui->handleHotKey({"vor"});
  EXPECT_FALSE(vor().armed());
  game.ui->startInterfaceMoving();
  game.seconds(1);
  game.ui->handleHotKey({"vor"});
  EXPECT_TRUE(vor().armed());
}
