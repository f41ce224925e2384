/*
 * Checks that a gem pack in the shop of a running battle is sold when the store is open and
 * refused with a message when it isn't. The shop items and the store come before the battle's
 * panels, and the shop is shown last.
 */
#include "battle/hud/fixture.hpp"
#include "battle/hud/player.hpp"
#include "battle/hud/windows/gui_battleShop.hpp"
#include "services/store/IAPManager.hpp"

namespace {

struct BattleShopTest : testing::Test {
  HudBattle game;
  BattlePlayer player;

  void openShop() {
    player.data.prepareShopItems({"data/shopitems"});
    player.setGems(0);
    game.w.make("store")->add<IAPManager>()->startInitialization();
    game.beginWithPanels();
    game.windows->battle_shop->show(false);
    game.seconds(1);
  }
  void buyAPack() { game.play("tap cash2/buy_button\nwait 90"); }
};

TEST_F(BattleShopTest, AClosedTillSaysSo) {
  openShop();
  buyAPack();
  EXPECT_EQ(Script::valueOf("msg_store_closed/Object.active"), "true");
  EXPECT_EQ(player.info().cashTotal(), 0);
}

TEST_F(BattleShopTest, AnOpenOneSellsGems) {
  // Written before openShop starts the store, which is to find it on.
  Files::writeValues(Files::data() + "/services.txt", {{"test_store", "on"}});
  openShop();
  buyAPack();
  EXPECT_NE(Script::valueOf("msg_store_closed/Object.active"), "true");
  EXPECT_EQ(player.info().cashTotal(), 160);
}

}  // namespace
