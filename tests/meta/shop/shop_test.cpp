/*
 * Checks the main shop: goods for gems, packs for real money, and offers that run for a time. Most
 * tests fill the purse, enter the city, open a tab by number and buy through the question that
 * follows. They then compare purse, profile and reported events, often after a restart to see that
 * the purchase was saved. The till is closed unless a test opens it before entering.
 */
#include "meta/shop/fixture.hpp"
#include "meta/shop/goods/gui_shopCell.hpp"
#include "meta/shop/offers/gui_TopSalesPlank.hpp"
#include "meta/shop/offers/gui_shopSalesPlank.hpp"

TEST_F(ShopTest, GoldAndEtheriumPassTheStoresLimitAndAreOnDisk) {
  player().cashFree = 10;
  player().cashCard = 600;
  enter();
  openShop(3);
  buy("gold3");
  EXPECT_EQ(value("CongratForBuy/amount/Label.text"), "+25000");
  press("CongratForBuy/button_ok");
  buy("etherium3");
  EXPECT_EQ(heard("GEMS_SPENT"), 2);
  restart();
  EXPECT_EQ(player().money, 30000);
  EXPECT_EQ(player().resources[0], 4300);
  EXPECT_EQ(player().cashFree, 0);
  // Both purchases cost 580 together. The 10 free gems go first and the other 570 come from the
  // 600 bought ones.
  EXPECT_EQ(player().cashCard, 30);
}

TEST_F(ShopTest, TooFewGemsLeadToTheGemPacksAndCostNothing) {
  player().cashFree = 5;
  enter();
  for (auto [tab, item] : {std::pair{2, "box_mc"}, {3, "gold1"}, {4, "shop_pc0"}, {5, "shop_fuel2"}}) {
    openShop(tab);
    // The question is answered with yes, and the lack of gems then leads to tab 1 with its
    // message.
    buy(item);
    game.play("expect @top/gui_windMainShop.currentTab=1\nexpect @top/gui_windMainShop.message=msg_nocash");
    screens().closeAllWindows();
    game.step(30);
  }
  EXPECT_EQ(player().cashTotal(), 5);
  EXPECT_EQ(heard("GEMS_SPENT"), 0);
}

TEST_F(ShopTest, ABoxIsPaidAtOnceAndAGunWaitsAtTheStation) {
  // Exactly enough for the box and the gun together, so nothing is left at the end.
  player().cashFree = 360;
  enter();
  openShop(2);
  buy("box_mc");
  EXPECT_EQ(topWindow(), "ShopBox");
  // The box is opened with the purchase and its contents are already in the inventory, before the
  // window is closed.
  EXPECT_TRUE(profile().shop_boxes.empty());
  EXPECT_FALSE(player().inventory.empty());
  game.play("tap ShopBox/button_ok\nwait 120");
  press("tab4");
  buy("shop_pc0");
  restart();
  EXPECT_EQ(player().cashTotal(), 0);
  ASSERT_EQ(profile().gifts.size(), 1u);
  EXPECT_EQ(profile().gifts[0]->nm, "pc0");
}

TEST_F(ShopTest, ABoxOfNothingKnownGoesWithoutAWindow) {
  // A box whose name isn't known must be dropped on entering, not kept waiting.
  profile().addShopBox("no such thing", 1);
  enter();
  EXPECT_TRUE(profile().shop_boxes.empty());
  EXPECT_EQ(topWindow(), "");
}

TEST_F(ShopTest, FillingUpCostsWhatIsMissingWhenTheAnswerComes) {
  playByTouchRules();
  player().cashFree = 500;
  enter();
  openShop(5);
  auto cell = in<gui_shopCell>("shop_fuel3");
  // The fuel is full at first, so there is nothing to sell and no price.
  EXPECT_FALSE(cell->buy_button->enabled());
  EXPECT_EQ(cell->amount->text, "-");
  player().energy = 20;
  game.step();
  EXPECT_EQ(cell->amount->text, "30");
  press("shop_fuel3/buy_button");
  // The fuel rises between question and answer, so the price of 30 no longer fits. The yes buys
  // nothing: the 500 gems stay, and the next purchase brings 50 to 75.
  player().energy = 50;
  press("yesno/btn_ok");
  EXPECT_EQ(player().cashTotal(), 500);

  buy("shop_fuel2");
  EXPECT_EQ(player().energy, 75);
}

TEST_F(ShopTest, AShopOpenedForWhatIsMissingClosesOnceItIsThere) {
  player().cashFree = 100;
  enter();
  // Opened for a purpose, the shop hides its tabs and goes away once the gold is bought, without
  // reporting that it was hidden.
  screens().showMainShop(3, true, "msg_nogold");
  game.step(30);
  EXPECT_EQ(value("tabs_go/Object.active"), "false");
  buy("gold1");
  EXPECT_FALSE(screens().isOnScreen("mainShop"));
  EXPECT_EQ(heard("SHOP_hide"), 0);
}

TEST_F(ShopTest, VisitsAreReportedOnceInThreeMinutes) {
  enter();
  // Visits come at about 0, 100 and 200 seconds. The second is too soon after the first; the third
  // counts because the time runs from the last reported visit, not from the last one made.
  for (double pause : {0, 100, 100}) {
    passTime(pause);
    openShop(1);
    press("mainShop/close");
  }
  EXPECT_EQ(heard("GEMS_shop_show"), 2);
  EXPECT_EQ(heard("GEMS_shop_hide"), 2);
}

// --- real money -----------------------------------------------------------------------------------------

TEST_F(ShopTest, AClosedTillSaysSo) {
  enter();
  openShop(1);
  press("cash1/buy_button");
  EXPECT_EQ(topWindow(), "message");
  EXPECT_EQ(player().cashCard, 0);
}

TEST_F(ShopTest, APackOnSaleShowsTheSavingAndCostsLessUntilTheSaleEnds) {
  openTheTill();
  enter();
  // The sale ends an hour from now, and the cell must show both prices until then.
  Constants::SALES_Cash5time = data.curdate + 3600;
  openShop(1);
  auto cell = in<gui_shopCell>("cash5");
  EXPECT_EQ(cell->price->text, "15.99 €");
  EXPECT_EQ(cell->old_price_text->text, "28.99 €");
  // The saving is 1 - 15.99 / 28.99, about 44.8 percent, and is cut down to 44 instead of rounded
  // up.
  EXPECT_EQ(cell->discounttext->text, "-44%");
  game.play("tap cash5/buy_button\nwait 120");
  EXPECT_EQ(topWindow(), "CongratForBuy");
  EXPECT_FLOAT_EQ(Saves::statistics->income_cash_from_user, 15.99f);
  // One second past the end; the cell still open has to return to the full price.
  passTime(3601);
  EXPECT_EQ(cell->price->text, "28.99 €");
  restart();
  EXPECT_EQ(player().cashCard, 1800);
}

// --- offers ---------------------------------------------------------------------------------------------

TEST_F(ShopTest, OffersForGemsStayAndThoseForMoneyEnd) {
  openTheTill();
  player().cashFree = 120;
  for (auto* name : {"goldaction", "starterpack"}) startOffer(name);
  enter();
  press("sales_element/tag");
  EXPECT_EQ(heard("SHOP_show_topplank"), 1);
  buy("goldaction");
  // The offer for gems is still there after the first purchase and gives its 9000 again, while the
  // one for money goes once it is bought.
  buy("goldaction");
  EXPECT_EQ(player().money, 5000 + 2 * 9000);
  game.play("tap starterpack/buy_btn\nwait 120");
  EXPECT_EQ(topWindow(), "ShopBox");
  EXPECT_EQ(player().cashTotal(), 150);
  EXPECT_EQ(in<gui_shopSalesPlank>("plank_offers")->actions.size(), 1u) << "it can't be bought twice";
}

TEST_F(ShopTest, CardsGoWithTheirTimeAndThoseBelowMoveUp) {
  startOffer("goldaction");
  // An action the game has no description for must get no card, so three actions give two.
  profile().actions.push_back(make<sav_Action>("of another game", data.curdate, 1e6));
  startOffer("gunspack");
  enter();
  openShop(0);
  auto& cards = in<gui_shopSalesPlank>("plank_offers")->actions;
  ASSERT_EQ(cards.size(), 2u);
  EXPECT_EQ(cards[1]->object->localPos().y, 120);
  EXPECT_EQ(cards[1]->description_text->text,
            "[AB58C3]+200 craft in parts[/c]\n[AB58C3]+4 rare guns[/c]\n[65D9F6]You save 520 prisms![/c]");
  passTime(86401);
  ASSERT_EQ(cards.size(), 1u);
  EXPECT_EQ(cards[0]->action->name, "gunspack");
  // The first offer runs out after a day, and the card below moves up by 440 into its place.
  EXPECT_EQ(cards[0]->object->localPos().y, 120 + 440);
}

TEST_F(ShopTest, TheOffersButtonSpeaksUpTwice) {
  startOffer("goldaction");
  enter();
  auto button = in<gui_TopSalesElement>("sales_element");
  int spoken = 0;
  for (int second = 0, before = 0; second < 62; ++second) {
    game.seconds(1);
    // Counts the seconds in which the state is higher than one second before; staying the same or
    // falling adds nothing.
    spoken += std::exchange(before, button->messagestate) < button->messagestate;
  }
  EXPECT_EQ(spoken, 2);
  // With its one offer over, the button has nothing to lead to and hides.
  passTime(86401);
  EXPECT_FALSE(button->object->active());
}
