// Buying bonuses and steam, and taking them along.
#include "engine/ui/widgets.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "meta/briefing/fixture.hpp"

struct Bonuses : MissionTest {
  void openFor(Ptr<Level> mission) { brief(std::move(mission), &zn_ScreensControl::showBonuses); }
  void enterWithAllBonuses() {
    finishQuests({"z1q1", "z2q1", "z3q1", "z3q2", "z4q1", "z4q4", "z4q5"});
    enterQuietly();
    // Both parts of the count are emptied, so that held starts from 0 whatever a new player owns.
    for (auto& bonus : player().bonuses) bonus->p = bonus->f = 0;
  }
  // Goes through the question that follows the button. A tap that raises no question has to use
  // tap instead.
  void buy(const std::string& button) {
    tap(button);
    tap("yesno/btn_ok");
  }
  static int held(size_t bonus) { return player().bonuses.at(bonus)->count(); }
  int listed(int bonus) { return data.getShopItemByCode(bonus)->price(); }
};

TEST_F(Bonuses, EachChoiceReachesItsOwnBonusAndIsRemembered) {
  enterWithAllBonuses();
  openFor(raid(0));
  int gold = player().money;
  buy("treacle/button_add");
  // The card of a bonus that isn't owned buys it, just as button_add does.
  buy("boiling/card");
  EXPECT_EQ(player().money, gold - listed(0) - listed(1));
  // Buying has already chosen both, and this tap takes boiling back. Boiling is bonus 0 and goes
  // with perm1active, treacle is bonus 1 and goes with perm2active, hence false, true, false.
  tap("boiling/card");
  auto mission = screens().activeLevel;
  game.tap("button_battle");
  EXPECT_EQ(std::tuple(mission->perm1active, mission->perm2active, mission->perm3active),
            std::tuple(false, true, false));

  // The choice has to come back from the save: boiling stays unticked although it is owned, and
  // treacle stays ticked.
  restart();
  hearThemOut();
  openFor(raid(0));
  EXPECT_FALSE(shows("boiling/img_ok"));
  EXPECT_TRUE(shows("treacle/img_ok"));
}

TEST_F(Bonuses, AZoneSetsItsOwnPriceOnTheDesktopOnly) {
  enterWithAllBonuses();
  // The index is the bonus. The 0 for boiling leaves the shop's price standing, the first 77
  // replaces treacle's, and the second 77 doesn't touch otto, which is paid in prisms.
  zone(0).bonuses_prices = {0, 77, 0, 77};
  openFor(raid(0));
  EXPECT_EQ(text("boiling/buy_text"), toText(listed(0)));
  // Exactly one treacle at the zone's price, so the purchase must leave 0.
  player().money = 77;
  buy("treacle/button_add");
  EXPECT_EQ(std::pair(player().money, held(1)), std::pair(0, 1));
  player().cashFree = listed(3);
  EXPECT_EQ(text("otto/buy_text"), toText(listed(3)));  // prisms are asked and taken as the shop lists them
  buy("otto/button_add");
  EXPECT_EQ(std::pair(player().cashTotal(), held(3)), std::pair(0, 1));
  // The window is closed before the rules change and opened anew, and then the same zone price of
  // 77 no longer counts for treacle.
  tap("close");
  playByTouchRules();
  openFor(raid(0));
  EXPECT_EQ(text("treacle/buy_text"), toText(listed(1)));
}

TEST_F(Bonuses, WhatCantBePaidLeadsToTheShop) {
  enterWithAllBonuses();
  // Enough for one otto. The first purchase empties the purse, and the second ends in the shop
  // with nothing taken or added.
  player().cashFree = listed(3);
  openFor(raid(0));
  buy("otto/button_add");
  buy("otto/button_add");
  EXPECT_EQ(std::pair(player().cashTotal(), held(3)), std::pair(0, 1));
  EXPECT_EQ(value("mainShop/gui_windMainShop.currentTab"), toText(int(zn_ScreensControl::GemsTab)));
  tap("mainShop/close");
  // Missing gold opens the tab for gems too, not one of its own.
  player().money = 0;
  buy("treacle/button_add");
  EXPECT_EQ(value("mainShop/gui_windMainShop.currentTab"), toText(int(zn_ScreensControl::GemsTab)));
}

TEST_F(Bonuses, ALessonLendsItsBonusOnceAndOthersStayLocked) {
  enterQuietly();
  for (auto& bonus : player().bonuses) bonus->p = bonus->f = 0;
  // The second visit shows that the loan isn't repeated: treacle is still held once, not twice.
  // Boiling's card is locked, so the tap on it must raise no question and leave the bonuses window
  // on top.
  for (int visit = 0; visit < 2; ++visit) {
    openFor(storyMission(3, 2));
    tap("treacle/card");
    tap("boiling/card");
    EXPECT_EQ(topWindow(), "bonuses");
    EXPECT_TRUE(shows("treacle/img_ok") && shows("boiling/text_locked"));
    EXPECT_EQ(held(1), 1);
    tap("close");
  }
}

TEST_F(Bonuses, SteamIsFilledToTheNextWholeCan) {
  playByTouchRules();
  enterWithAllBonuses();
  tower().laser_barrels_bonus = 2;
  // A can holds 200, so 250 is one full can and 50 in the second: "1/3" counts full cans only. The
  // two extra barrels make three cans, which leaves the fourth deactivated.
  player().laserCur = 250;
  player().bonuses[6]->f = 1;
  int gems = player().cashTotal();
  openFor(raid(0));
  EXPECT_EQ(text("amount_of_barrels"), "1/3");
  EXPECT_EQ(value("can2/gui_battleSteamCan.steamAmount"), "50");
  EXPECT_EQ(value("can4/gui_battleSteamCan.deactivated"), "true");
  // A plain tap, as the one piece in stock is used without a question. It fills only the can that
  // was begun, from 250 to 400, and costs no gems. The next one has to be bought and brings 600.
  tap("buy_some_button");
  EXPECT_EQ(std::pair(player().laserCur, player().cashTotal()), std::pair(400, gems));
  buy("buy_some_button");
  EXPECT_EQ(std::pair(player().laserCur, player().cashTotal()), std::pair(600, gems - listed(6)));
  EXPECT_EQ(held(6), 0);
}

TEST_F(Bonuses, TheDesktopSellsNoSteamThatDoesntFit) {
  enterWithAllBonuses();
  player().laserCur = 0;
  openFor(raid(0));
  buy("buy_some_button");
  EXPECT_EQ(text("amount_of_barrels"), "1/1");
  // The only can is full after one purchase, so the button must go dead and not sell steam that
  // has no room.
  EXPECT_FALSE(in<Button>("buy_some_button")->enabled());
  // Leads to battlearmory although the bonuses were opened directly, without passing through it.
  key("escape");
  EXPECT_EQ(topWindow(), "battlearmory");
}
