// The player's stores, bonuses, cannons and items, the rewards that fill them, and the tower.
#include <gmock/gmock-matchers.h>

#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/GiftManager.hpp"
#include "gamedata/profile.hpp"
#include "shell/ThreadSafeRandom.hpp"

using testing::ElementsAre;
using testing::FloatNear;

namespace {

// The fixed seed makes the random draws below repeat from run to run.
struct Player : ProfileTest {
  PlayerInfo& p = player();
  Player() { ThreadSafeRandom::seed(1); }
};

// --- gold, gems, fuel, resources --------------------------------------------------------------------

TEST_F(Player, StoresHoldWhatFits) {
  // The limit is 10000 and the flag lets a gain pass it. From 5000, adding 9000 would make 14000
  // and is cut; 500 with the flag then gives 10500.
  p.addMoney(9000, false);
  EXPECT_EQ(p.money, 10000);
  p.addMoney(500, true);
  EXPECT_EQ(p.money, 10500);
  EXPECT_EQ(Saves::statistics->currentGold, 10500);
  p.addMoney(1, false);  // cuts what was above, too
  EXPECT_EQ(p.money, 10000);
  EXPECT_FALSE(p.removeGold(10001, true));
  EXPECT_TRUE(p.removeGold(10000, true));

  // The result is the change in the store, not the amount offered. Coal holds 1000: 990 takes 10,
  // the flag lifts it to 1030, and the next plain gain cuts it back, which is a change of -30.
  p.resources = {990, 95, 11};
  EXPECT_EQ(p.addCoal(30, false), 10);
  EXPECT_EQ(p.addCoal(30, true), 30);
  EXPECT_EQ(p.addCoal(30, false), -30);
  EXPECT_EQ(p.addEtherium(10), 5);
  EXPECT_TRUE(p.isCoalFull() && p.isEtheriumFull() && p.isBEtheriumFull());
  // A removal is all or nothing: 12 out of 11 fails and must leave the 11 for the next line.
  EXPECT_FALSE(p.removeResource(12, 2, true));
  EXPECT_TRUE(p.removeResource(11, 2, true));
  EXPECT_THAT(p.resources, ElementsAre(1000, 100, 0));
}

TEST_F(Player, FreeGemsAndBonusesGoFirst) {
  // The player starts with 20 free gems. A price of 30 uses these up and takes the other 10 from
  // cashCard, 50 to 40.
  p.cashCard = 50;
  p.removeCash(30);
  EXPECT_EQ(std::pair(p.cashFree, p.cashCard), std::pair(0, 40));
  p.cashFree = 40;
  p.removeCash(30);
  EXPECT_EQ(std::pair(p.cashFree, p.cashCard), std::pair(10, 40));

  p.addBonus(3, 2);
  // Now there are 1 in f and 2 in p. Asking for 4 takes nothing, as only 3 are there; asking for 2
  // empties f first and then takes one from p.
  p.bonuses[3]->f = 1;
  p.removeBonus(3, 4);
  EXPECT_EQ(p.bonuses[3]->count(), 3);
  p.removeBonus(3, 2);
  EXPECT_EQ(std::pair(p.bonuses[3]->f, p.bonuses[3]->p), std::pair(0, 1));
}

// The clock may start only when the fuel falls from full to below full. At 49 of 50 it is running
// already, so resetting it would lose the time gathered. The last removal asks for more than is
// left and stops at 0.
TEST_F(Player, SpendingFromAFullTankStartsTheFuelClock) {
  profile().lastFuelHarvesting = 7;
  p.energy = 49;
  p.removeEnergy(5);
  EXPECT_EQ(profile().lastFuelHarvesting, 7);
  p.addEnergy(100, true);
  p.removeEnergy(90);
  EXPECT_EQ(profile().lastFuelHarvesting, 7);  // 54 are still more than the tank holds
  p.removeEnergy(90);
  EXPECT_EQ(p.energy, 0);
  EXPECT_EQ(profile().lastFuelHarvesting, data.curdate);
}

// However large the gain, one call raises one level at most; the surplus stays, so that even a
// gain of 0 brings the next level. At 19 there is none left to reach, and getLevelExp(false) tells
// it by -1.
TEST_F(Player, OneGainRaisesOneLevel) {
  p.energy = 3;
  data.curdate += 100;
  p.addExp(700);
  EXPECT_EQ(std::tuple(p.level, p.money, p.cashFree, p.energy), std::tuple(2, 5800, 30, 50.f));
  EXPECT_EQ(std::pair(Saves::statistics->level, Saves::statistics->nlevelTime[0]), std::pair(2, 100.));
  p.addExp(0);
  EXPECT_EQ(p.level, 3);
  EXPECT_EQ(std::pair(data.getLevelExp(true), data.getLevelExp(false)), std::pair(300.f, 600.f));
  p.level = 18;
  p.addExp(1e6f);
  p.addExp(1e6f);
  EXPECT_EQ(p.level, 19);
  EXPECT_EQ(data.getLevelExp(false), -1);
}

// buyShopItem gives 1 for bought, 0 for too little money and 2 for a price type it does not sell
// by. Type 0 is paid in gold, type 1 in gems.
TEST_F(Player, ShopItemsArePaidForAndGranted) {
  auto item = [](int pricetype, int price) {
    auto made = make<descr_shopItem>();
    made->pricetype = pricetype;
    made->int_price = price;
    return made;
  };
  auto bonus = item(0, 3000);
  bonus->id = 4;
  bonus->isBonus = true;
  EXPECT_EQ(p.buyShopItem(*bonus), 1);
  EXPECT_EQ(p.buyShopItem(*bonus), 0);
  // The second argument replaces the item's own price: 2000 are left of the 5000, too few for 3000
  // but just enough here.
  EXPECT_EQ(p.buyShopItem(*bonus, 2000), 1);
  EXPECT_EQ(std::pair(p.money, p.bonuses[4]->p), std::pair(0, 2));
  auto gold = item(1, 15);
  gold->isGold = true;
  // Bought gold ignores the limit of 10000, as otherwise the player would lose what was paid for.
  gold->value = 20000;
  EXPECT_EQ(p.buyShopItem(*gold), 1);
  EXPECT_EQ(p.buyShopItem(*gold), 0);
  EXPECT_EQ(std::pair(p.money, p.cashFree), std::pair(20000, 5));
  EXPECT_EQ(p.buyShopItem(*item(2, 1)), 2);
}

TEST_F(Player, ItemsAreKeptInStacks) {
  auto gear = addItem("gear", 2, 1, 5), cog = addItem("cog", 2, 1, 2);
  for (int i = 0; i < 3; ++i) p.addInventoryItem(*gear);
  p.addInventoryItem(*cog);
  // A stack whose name has no item in the data must not break the weighing.
  p.inventory.push_back(make<sav_Item>("forgotten", 9));
  EXPECT_EQ(p.calculateInventoryWeight(), 7);
  // Taking more than the stack holds changes nothing; taking exactly the 3 removes the stack
  // itself, so the lookup then finds null.
  EXPECT_FALSE(p.removeItemFromInventory("gear", 4));
  EXPECT_TRUE(p.removeItemFromInventory("gear", 3));
  EXPECT_FALSE(p.getInventoryItem("gear"));
  p.addBigDetail(*cog);
  EXPECT_TRUE(p.removeBigDetail("cog", 1));
  EXPECT_EQ(Saves::statistics->unique_details_spent, 1);
}

// --- cannons and tower ------------------------------------------------------------------------------

TEST_F(Player, CannonsAreBoughtWhileThereIsMoneyAndPlace) {
  auto model = data.getCannonDescriptionFromName("mc1");
  EXPECT_EQ(p.buyCannon(model), PlayerInfo::Bought);
  EXPECT_EQ(data.cannons.back()->save(), p.cannons.back());
  EXPECT_EQ(std::pair(p.cannons.back()->id, p.cannons.back()->upgrades), std::pair(3, std::vector{0}));
  EXPECT_EQ(p.resources[0], 200);
  // Two cannons at the start and this one fill the place. With no coal either, the answer turns to
  // TooExpensive, so the price is checked before the place. Only the purchase that succeeded is
  // counted.
  EXPECT_EQ(p.buyCannon(model), PlayerInfo::NoPlace);
  p.resources[0] = 0;
  EXPECT_EQ(p.buyCannon(model), PlayerInfo::TooExpensive);
  EXPECT_EQ(Saves::statistics->cannons_bought[0], 1);
}

// Ids are used again: after number 2 is sold, the next cannon bought is number 2. Research and
// tower slots refer to cannons by id, so a sale has to clear both, or the new cannon would inherit
// them.
TEST_F(Player, ASoldCannonLeavesNothingToTheNextWithItsId) {
  // This copy of the pointer outlives the sale, so the same cannon can be offered twice.
  auto last = data.cannons.at(1);
  profile().techwork = make<sav_TWork>(5, data.curdate, 2);
  p.tow1cannons[4] = 2;
  EXPECT_TRUE(p.sellCannon(data.cannons[1]));
  EXPECT_FALSE(p.sellCannon(last));
  EXPECT_FALSE(profile().isResearching());
  EXPECT_EQ(p.tow1cannons[4], 0);
  EXPECT_EQ(data.cannons.size(), 1u);
  p.buyCannon(data.cannonDescriptions[0]);
  EXPECT_EQ(p.cannons.back()->id, 2);
}

TEST_F(Player, ACannonFightsWithItsModelAndItsTechs) {
  auto& gun = *data.cannons[0];
  gun.description->energyMax = 90;
  gun.attackMinBonus = gun.attackMaxBonus = 1;
  // The steam bonus divides: 90 / 1.5 = 60.
  gun.steamBonus = 0.5f;
  // Bonuses for abilities that the model lacks must have no effect, however high they are.
  gun.ECShockBonus = gun.SCSSDamageBonus = 9;
  std::set<int> damages;
  for (int i = 0; i < 200; ++i) damages.insert(gun.attack());
  EXPECT_THAT(damages, ElementsAre(11, 12, 13));
  EXPECT_FLOAT_EQ(gun.steamfull(), 60);
  EXPECT_EQ(gun.shock_chance(), 0);
  EXPECT_EQ(gun.megaShotDamage(), gun.description->attackMegaShot);

  auto better = addTech(0, "mc1");
  gun.setNewBigTech(*better);
  EXPECT_EQ(std::pair(gun.save()->cannonID, gun.description->name), std::pair(1, std::string("mc1")));
  // No model is called zz9, so this tech must leave the cannon's model as it was.
  addTech(0, "zz9");
  gun.setNewBigTech(*data.techs.back());
  EXPECT_EQ(gun.save()->cannonID, 1);

  // The smaller one comes first in a sorted list. The model decides before experience does, so 50
  // points do not help against mc1 until both cannons are mc1.
  data.cannons[1]->setExperience(50);
  EXPECT_TRUE(pi_CannonComparable(data.cannons[0]) <
              pi_CannonComparable(data.cannons[1]));  // the better model
  data.cannons[1]->setNewBigTech(*better);
  EXPECT_TRUE(pi_CannonComparable(data.cannons[1]) <
              pi_CannonComparable(data.cannons[0]));  // the more experienced
}

TEST_F(Player, CannonsOfUnknownModelsAreLeftOutButKept) {
  // Neither model 99 nor upgrade 12345 is known. Both calls have to get past them, and the record
  // stays in the profile so that saving does not lose the cannon.
  p.cannons.push_back(make<pi_Cannon>(99, 3, std::vector{0, 12345}));
  data.createGlobalCannons();
  data.reCalculateTechBonuses();
  EXPECT_EQ(data.cannons.size(), 2u);
  EXPECT_EQ(p.cannons.size(), 3u);
}

TEST_F(Player, ADismantledCannonYieldsScrapForHalfItsExperience) {
  for (int rclass = 1; rclass <= 4; ++rclass)
    for (int i = 0; i < 3; ++i)
      addItem("r" + std::to_string(rclass) + std::to_string(i), 2, rclass, rclass * 3);
  auto& gun = *data.cannons[0];
  // Half of 1 does not pay for even the cheapest item. Half of 2001 is a budget of 1000, which the
  // drawn items may come close to but not exceed.
  gun.setExperience(1);
  EXPECT_TRUE(gun.generateItemsForDisassembling().empty());
  gun.setExperience(2001);
  auto chests = gun.getDisassemblingResult();
  EXPECT_EQ(std::pair(chests[0]->type, chests[0]->amount), std::pair(1, 50));
  int worth = 0;
  for (auto& item : chests[1]->items) {
    worth += item->points;
    EXPECT_NE(item->name.back(), '2');  // the last of a class is never drawn
  }
  EXPECT_GT(worth, 900);
  EXPECT_LE(worth, 1000);
}

TEST_F(Player, TheTowerIsRepairedAndWritesThePlayersRecord) {
  auto& tower = *data.tower;
  EXPECT_EQ(std::tuple(tower.curhealth, tower.healthMax(), tower.floors(), tower.laser_barrels()),
            std::tuple(270.f, 300.f, 2, 1));
  // 30 points are missing, at 2 each.
  EXPECT_EQ(tower.calculateRepairPrice(), 60);
  tower.setHealth(120);
  tower.restoreHealth(50);
  EXPECT_EQ(p.towerHealth, 170);
  tower.setHealth(500);
  EXPECT_EQ(p.towerHealth, 300);
  // Set directly, not through setHealth, to get a fraction into the text.
  tower.curhealth = 250.5f;
  EXPECT_EQ(tower.getTowerHealthText(), "250.5/300");
  tower.restoreHealth(pi_TowerGlobal::fullRepair);
  EXPECT_EQ(p.towerHealth, 300);
  tower.laser_damage_bonus = 4;
  for (int i = 0; i < 100; ++i) EXPECT_TRUE(tower.laser_damage() >= 24 && tower.laser_damage() <= 29);
}

// A barrel holds 200, and the bonus makes two of them. From 250 the rest of the second is filled;
// from exactly 200 a whole one is added. At 400 the call refuses and must not use up a bonus, so 1
// of 3 remains.
TEST_F(Player, SteamRisesToTheNextFullBarrel) {
  data.tower->laser_barrels_bonus = 1;
  p.addBonus(6, 3);
  for (auto [before, after] : {std::pair(250, 400), {200, 400}}) {
    p.laserCur = before;
    EXPECT_TRUE(p.refillSteamBarrel());
    EXPECT_EQ(p.laserCur, after);
  }
  EXPECT_FALSE(p.refillSteamBarrel());
  EXPECT_EQ(p.bonuses[6]->count(), 1);
}

// --- rewards ----------------------------------------------------------------------------------------

TEST_F(Player, EveryTenChestsHaveTheirExactShares) {
  // One bag serves all rounds, so the shares must hold for each ten in turn and not just on
  // average.
  RandomRewardPrecalculator bag;
  for (int round = 0; round < 1002; ++round) {
    std::map<int, int> kinds;
    for (int i = 0; i < 10; ++i) ++kinds[bag.getReward()];
    ASSERT_EQ(kinds, (std::map<int, int>{{1, 5}, {2, 3}, {3, 2}}));
  }
}

TEST_F(Player, WhatWasDrawnBecomesRarer) {
  RarityTable table;
  table.rebalance(1);
  EXPECT_THAT(table.chances(),
              ElementsAre(FloatNear(8.33f, 0.01f), FloatNear(18.33f, 0.01f), FloatNear(33.33f, 0.01f), 40));
  // The list runs from class 4 down to class 1. Class 4 has only 8.33 left and falls to 0, not
  // below; each of the others gains a third of that, 2.78, so the sum stays 100.
  table.rebalance(4);
  EXPECT_THAT(table.chances(),
              ElementsAre(0, FloatNear(21.11f, 0.01f), FloatNear(36.11f, 0.01f), FloatNear(42.78f, 0.01f)));
}

TEST_F(Player, BoxesHoldATreatAndTheirWorth) {
  auto names = [](float worth, const std::string& line) {
    std::string all;
    for (auto& item : ShopBoxItemsGenerator(worth, line).generateItems()) all += item->name + " ";
    return all;
  };
  EXPECT_EQ(names(50, ""), "");  // nothing to draw from
  addItem("top", 2, 4, 5);
  addItem("gold", 1, 1, 9, "mc");
  addItem("part", 3, 1, 4, "mc");
  addItem("other", 3, 1, 4, "hc");
  // The treat comes even when the worth is 0. For 10, parts of 4 points follow until the sum
  // reaches it: 4, 8, 12. The item of the other line stays out.
  EXPECT_EQ(names(0, ""), "top ");
  EXPECT_EQ(names(10, "mc"), "gold part part part ");
  data.items[2]->points = 0;
  EXPECT_EQ(names(10, "mc"), "gold ");  // a worthless one would go on for ever
}

TEST_F(Player, ChestsPayAndBringCannonsAsGifts) {
  rewardChestDescriptor gold(rewardChestDescriptor::Gold, 9000);
  gold.cannonname = "pc0";
  gold.openChest(false);
  EXPECT_EQ(p.money, 10000);
  rewardChestDescriptor gems(rewardChestDescriptor::Gems, 5);
  gems.cannonname = "somebonus";
  gems.openChest(false);
  EXPECT_EQ(p.cashCard, 5);

  // Gifts wait in a queue and take effect when removed. A name without a model brings no cannon
  // and must not stop the loop; two cannons join the first two, the last with id 4.
  GiftManager::addNewGift(0, "nosuchgun");
  GiftManager::addNewGift(1, "pc0");
  GiftManager::addNewGift(0, "pc0");
  while (GiftManager::hasGifts()) GiftManager::removeTopGift();
  EXPECT_EQ(p.cannons.size(), 4u);
  EXPECT_EQ(p.free_warehouse_cells, 2);
  EXPECT_EQ(std::pair(data.cannons[3]->save()->id, data.cannons[3]->getTechs()),
            std::pair(4, std::vector{84}));
}

}  // namespace
