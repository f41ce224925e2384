/*
 * Checks the calendar of daily gifts and the wheel with its second, paid spin. A prize must be
 * paid once whether it is taken, closed, swept away or cut short by quitting, and a restart from a
 * save made during a paid spin must give back gems and free spin. The wheel tests set the first
 * speed to choose the sector, spin, and compare the player's goods afterwards.
 */
#include "meta/shop/fixture.hpp"
#include "meta/shop/gifts/gui_windWheelOfHappiness.hpp"

namespace {

struct GiftTest : ShopTest {
  void claim() {
    game.play("wait-for EveryDayGift/claim");
    press("EveryDayGift/claim");
    // Whatever a gift brings up is cleared, so the next day starts without windows.
    screens().closeAllWindows();
    game.step(30);
  }
};

TEST_F(GiftTest, TenDaysGiveTenGiftsAndThenItBeginsAnew) {
  profile().last_daily_pickup = 0;
  enter();
  for (int day = 0; day < 10; ++day) {
    claim();
    EXPECT_EQ(topWindow(), "");
    passTime(86400);
  }
  EXPECT_EQ(player().money, 5000 + 500 + 2000);
  EXPECT_EQ(player().resources[0], player().coalMax()) << "gifts don't pass the store's limit";
  EXPECT_EQ(player().cashFree, 20 + 30);
  for (auto* part : {"Metall_8", "MC_gold", "HC_gold", "EC_gold", "SC_gold"})
    EXPECT_TRUE(player().getInventoryItem(part)) << part;
  // Ten claims bring the step round to the beginning again.
  EXPECT_EQ(value("EveryDayGift/gui_windEveryDayGift.curstep"), "0");
}

TEST_F(GiftTest, AMissedDayStartsAnewAndAClockSetBackGivesNothing) {
  // The pickup is kept as a whole number of days. Two days ago means that yesterday was missed, so
  // step 5 is dropped and the first gift comes.
  profile().last_daily_pickup = std::floor(Clock::now() / 86400) - 2;
  profile().daily_gift_step = 5;
  enter();
  claim();
  // The clock goes back three days after the claim: no window may open, and step and gold stay as
  // they were.
  restart(-3 * 86400);
  EXPECT_EQ(topWindow(), "");
  EXPECT_EQ(profile().daily_gift_step, 1);
  EXPECT_EQ(player().money, 5500);
}

TEST_F(GiftTest, TapsDuringItsFadesPayOnce) {
  enter();
  screens().showEveryDayGift();
  auto calendar = screens().getTopWindow();
  // Closes again in each step until the window is gone and the reference is empty; the gift of 500
  // may be added once.
  while (calendar) {
    calendar->onClickClose();
    game.step();
  }
  EXPECT_EQ(player().money, 5500);
}

struct WheelTest : ShopTest {
  Ref<gui_windWheelOfHappiness> wheel;

  void open() {
    press("wheel/main_icon");
    wheel = in<gui_windWheelOfHappiness>("wheelOfHappines");
  }
  /// A wheel turns by very nearly 3.97 times its first speed.
  void aimAt(int sector) { wheel->spin_speed_initial = (8 * 360 + 45 * float(sector) + 22) / 3.97f; }
  void letItStop() { game.play("wait-until wheelOfHappines/gui_windWheelOfHappiness.isSpinning=false"); }
  void spinTo(int sector) {
    // Set before the tap, since the spin starts from this speed. For sector 4 the way is 8 * 360 +
    // 45 * 4 + 22 = 3082 degrees, eight full turns and then about the middle of the sector, so the
    // speed is about 776.
    aimAt(sector);
    press("spin_button");
    letItStop();
  }
};

TEST_F(WheelTest, ThePrizeUnderThePointerIsMultipliedAndPaidOnce) {
  player().money = 9000;
  enter();
  open();
  spinTo(4);
  vec3 prize = wheel->element_to_gift->element_icon->object->pos() - wheel->wheel_1->pos();
  // More than twice as high as it is wide of the centre means within about 27 degrees of straight
  // up.
  EXPECT_GT(prize.y, 2 * std::abs(prize.x)) << "it stands at the top";
  aimAt(4);
  press("spin_button");
  press("yesno/btn_ok");
  press("wheelOfHappines/close");  // not while it turns
  letItStop();
  // Closed twice in a row, yet 9000 grows by 5000 once.
  wheel->onClickClose();
  wheel->onClickClose();
  EXPECT_EQ(value("CongratForBuy/amount/Label.text"), "+5000");
  restart();
  EXPECT_EQ(player().money, 14000);
  EXPECT_EQ(player().cashTotal(), 20 - 12);
}

TEST_F(WheelTest, ThePrizeOutlastsARefusedSecondSpinAndThenTheWheelRests) {
  player().cashFree = 0;
  enter();
  open();
  spinTo(1);
  press("spin_button");
  press("yesno/btn_ok");
  // These gems arrive while the prize is still waiting, and a save made now must hold them.
  player().cashCard = 5;
  Saves::save();
  EXPECT_EQ(Saves::getSavesFromSlot(1)->player->cashCard, 5) << "gems bought meanwhile are safe";
  press("mainShop/close");
  press("get_button");
  EXPECT_EQ(player().getInventoryItem("Metall_82")->count, 1);
  game.play("tap ShopBox/button_ok\nwait 120");

  open();
  // The question mark lets the tap find no button; what counts is that the wheel stays still until
  // its waiting time is over.
  game.play("tap? spin_button");
  EXPECT_FALSE(wheel->isSpinning);
  passTime(Constants::wheel_wait_time);
  press("spin_button");
  EXPECT_TRUE(wheel->isSpinning);
}

TEST_F(WheelTest, EndingTheGameInAPaidSpinPaysThePrize) {
  enter();
  open();
  spinTo(0);
  aimAt(4);
  press("spin_button");
  press("yesno/btn_ok");
  ASSERT_TRUE(wheel->isSpinning);
  // Quitting has to pay at once what the turning wheel will give: 500 times 10.
  game.w.tellQuit();
  restart();
  EXPECT_EQ(player().money, 5000 + 10 * 500);
}

TEST_F(WheelTest, APowerCutBeforeThePrizeIsTakenGivesBackGemsAndFreeSpin) {
  enter();
  // The loss is tried with the wheel turning and with it stopped but the prize not taken. The
  // second round can start like the first because everything was given back.
  for (bool stopped : {false, true}) {
    open();
    spinTo(0);
    Saves::save();  // as fuel and research do at any time
    press("spin_button");
    press("yesno/btn_ok");
    ASSERT_TRUE(wheel->isSpinning);
    ASSERT_EQ(player().cashTotal(), 20 - 12);
    if (stopped) letItStop();
    // The live player has 8 gems here, but what the restart reads must give 20 and an unused free
    // spin.
    Saves::save();
    restart();
    EXPECT_EQ(player().cashTotal(), 20);
    EXPECT_EQ(player().money, 5000);
    EXPECT_TRUE(wheelRest().isOver());
  }
}

TEST_F(WheelTest, APowerCutInTheShopThatSellsTheSecondSpinsGemsGivesBackTheFreeSpin) {
  player().cashFree = 0;
  enter();
  open();
  spinTo(0);
  press("spin_button");
  press("yesno/btn_ok");
  ASSERT_EQ(topWindow(), "mainShop");
  restart();
  EXPECT_EQ(player().money, 5000);
  EXPECT_TRUE(wheelRest().isOver());
}

TEST_F(WheelTest, NeitherAStallNorBeingSweptAwayLosesThePrize) {
  enter();
  open();
  wheel->SpinWheel1();
  // One step of three seconds must bring the spin to its end.
  wheel->turn(3);
  EXPECT_FALSE(wheel->isSpinning);
  aimAt(0);
  wheel->SpinWheel2();
  // Closing from outside doesn't go through the window's own button, but the doubled prize must
  // arrive all the same.
  screens().closeAllWindows();
  EXPECT_EQ(player().money, 5000 + 2 * 500);
}

}  // namespace
