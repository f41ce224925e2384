// What is in a box that waits in the profile.
#include "city/city.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/player/Rewards.hpp"

using BoxContents = CityTest;
using Chest = rewardChestDescriptor;

// Opens boxes through Utilities::openShopBox: depending on the name, a box holds items, a fixed
// row of chests, or one item repeated by the amount.
TEST_F(BoxContents, GoByItsName) {
  enter();
  auto open = [](const char* name, int amount) { return Utilities::openShopBox({1, name, amount}); };

  auto sold = open("box_mc", 1);
  ASSERT_EQ(sold.size(), 1u);
  EXPECT_EQ(sold[0]->type, Chest::Items);
  EXPECT_FALSE(sold[0]->items.empty());

  std::vector<int> offered;
  for (auto& chest : open("starterpack", 1)) offered.push_back(chest->type);
  EXPECT_EQ(offered, (std::vector<int>{Chest::Gold, Chest::Coal, Chest::Gems}));

  EXPECT_EQ(open("Metall_8", 3).at(0)->items, std::vector(3, data.getItemByName("Metall_8")));
  // With nothing to give, the list still has one entry, and that entry is null.
  EXPECT_FALSE(open("Metall_8", 0).at(0));
  EXPECT_FALSE(open("no such thing", 1).at(0));
}
