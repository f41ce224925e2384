// Buying a zone or a town, and ordering a part from a factory.
#include "meta/buildings/map/gui_windGMFactory.hpp"
#include "meta/buildings/map/gui_windOpenZone.hpp"
#include "shell/text/loc_Text.hpp"
#include "worldmap/map.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/zones/gm_Factory.hpp"

struct MapWindows : MapTest {
  // Gives the id the text was set with, not its translation, so the language doesn't matter.
  std::string message() { return in<loc_DynamicText>("message_text")->curtextid; }
  // The waits let the window finish coming before escape is pressed, and finish going before the
  // next step.
  void closeTop() { game.play("wait 30\nkey escape\nwait 30"); }
};

TEST_F(MapWindows, AZoneTakesLevelAndGoldAndIsPaidOnce) {
  enterMap();
  // A zone this far ahead opens no window, while lock1 below opens one whose button is hidden
  // until the level is reached.
  tapOnMap("lock14");
  EXPECT_EQ(topWindow(), "");
  tapOnMap("lock1");
  EXPECT_FALSE(game.w.named("button_explore")->active());
  closeTop();

  player().level = 2;
  // One short of the price of 1000, so the tap leads to the shop instead.
  player().money = 999;
  tapOnMap("lock1");
  game.tap("button_explore");
  EXPECT_FALSE(zone(1).isOpened);
  EXPECT_EQ(topWindow(), "mainShop");
  closeTop();

  // Enough to pay twice: 2500 - 1000 leaves 1500, while a second payment by the direct call would
  // leave 500.
  player().money = 2500;
  auto window = in<gui_windOpenZone>("openzoneWindow");
  game.tap("button_explore");
  window->buyNewZone();
  restart();
  EXPECT_TRUE(zone(1).isOpened);
  EXPECT_EQ(player().money, 1500);
}

TEST_F(MapWindows, AFactoryLeadsToItsBattleWhileItIsOccupied) {
  finishQuests({"z0q3", "z2q1"});
  enterMap();
  map().enterZone(3);
  game.seconds(2);
  tapOnMap("factory3_0");
  EXPECT_EQ(topWindow(), "battlebriefing");
  closeWindows();
  // With the mission won the factory is free, and the same tap opens its own window.
  zone(3).finishRandomMission(2);
  tapOnMap("factory3_0");
  EXPECT_EQ(topWindow(), "factorywindow");
}

TEST_F(MapWindows, AnOrderNeedsRailsEtheriumAndPartsInThisOrder) {
  finishQuests({"z2q1"});
  openZonesUpTo(9);
  // One level short of the rails to zone 9; level 6 reaches it.
  profile().train_station->l = 5;
  // One short of the 500 an order costs. The rails are refused first although etherium and the
  // part are missing too.
  player().resources[0] = 499;
  enterMap();
  tapOnMap("factory9_1");
  game.tap("button_claim");
  EXPECT_EQ(message(), "msgDoesntHaveRoadToFactory");
  closeTop();

  profile().train_station->l = 6;
  game.tap("button_claim");
  EXPECT_EQ(topWindow(), "mainShop");
  closeTop();

  // Covers two orders, and so do the two parts added below, so a second claim would show as 200
  // left and no part.
  player().resources[0] = 1200;
  EXPECT_EQ(in<Label>("second_detail_amount")->text, "0/1");
  game.tap("button_claim");
  EXPECT_EQ(message(), "msgNotEnoughItemsForPlant");
  closeTop();
  EXPECT_TRUE(profile().plant_trains.empty());

  player().inventory.push_back(make<sav_Item>("Metall_4", 2));
  auto window = in<gui_windGMFactory>("factorywindow");
  game.tap("button_claim");
  window->onClaimClicked();
  restart();
  EXPECT_EQ(player().resources[0], 700);
  EXPECT_EQ(player().getInventoryItem("Metall_4")->count, 1);
  ASSERT_EQ(profile().plant_trains.size(), 1u);
  EXPECT_EQ(std::pair(profile().plant_trains[0]->idz, profile().plant_trains[0]->idp), std::pair(9, 1));

  screens().showFactoryWindow(zone(9).getFactoryById(1));
  EXPECT_FALSE(in<Button>("button_claim")->enabled());
  // The factory takes no new order until these six hours are over.
  passTime(21600);
  EXPECT_TRUE(in<Button>("button_claim")->enabled());
}

TEST_F(MapWindows, ATownIsBoughtForGold) {
  enterMap();
  auto town = zone(0).getTrMissionCityById(1);
  // One more than the player has, so adding a single coin later meets the price exactly and leaves
  // 0.
  town->open_price = player().money + 1;
  game.play("language de");  // after the map was built
  screens().showOpenTrainMission(town);
  EXPECT_EQ(in<Label>("spot_name")->text, localized("city0_1"));
  game.play("wait 30\ntap buttonOpen");
  // This message is set as a plain sentence instead of an id, so it reads the same with German
  // chosen.
  EXPECT_EQ(message(), "You don't have enough gold for that");
  closeTop();
  ++player().money;
  game.tap("buttonOpen");
  EXPECT_TRUE(town->save->sh);
  EXPECT_EQ(player().money, 0);
}
