// The chests of a won mission.
#include "battle/rules/LevelDecriptor.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/saves/sav_records.hpp"
#include "shell/Utilities.hpp"

using Chest = rewardChestDescriptor;

// Call it once per win: for a mission won before, expReward and goldReward are scaled in place, so
// a second call would scale them again. Endless missions leave at once with their chests
// untouched.
void LevelDecriptor::prepareFinishRewards() {
  if (type == Endless) return;
  chests.clear();
  if (wasWonBefore()) {
    expReward = expOfWin();
    goldReward = int(float(goldReward) * Constants::SECOND_WIN_EXP_MODIFIER);
    gift.clear();
    chests.push_back(make<Chest>(Chest::Gold, goldReward));
    return;
  }
  std::array fixed = {&nonRandomChest1, &nonRandomChest2, &nonRandomChest3};
  // chestsWon() gives 1 to 3, so fixed.at stays in range and chests[0] below exists. Fixed chests
  // are taken in order: a win worth one chest brings nonRandomChest1.
  for (int i = 0; i < chestsWon(); ++i)
    chests.push_back(isRandomReward ? randomChest() : fixedChest(*fixed.at(size_t(i))));
  chests[0]->cannonname = gift;
}

// Truncated so that a repeat pays whole points: with a modifier of 0.2, 57 gives trunc(11.4) = 11.
// It works on expReward as it stands, so ask before prepareFinishRewards() has reduced that.
float LevelDecriptor::expOfWin() const {
  return wasWonBefore() ? std::trunc(expReward * Constants::SECOND_WIN_EXP_MODIFIER) : expReward;
}

// Only Random missions look at the tower: a share of 0.85 brings 3 chests, 0.84 or 0.3 brings 2,
// 0.29 brings 1.
int LevelDecriptor::chestsWon() const {
  if (type != Random || towerHealth >= 0.85f) return 3;
  return towerHealth < 0.3f ? 1 : 2;
}

Ptr<Chest> LevelDecriptor::randomChest() const {
  switch (GameEnter::self->random_precalculator.getReward()) {
    case RandomRewardPrecalculator::Gold: return make<Chest>(Chest::Gold, goldReward);
    case RandomRewardPrecalculator::Details: {
      auto chest = make<Chest>(Chest::Items, 0);
      chest->items = generateItems();
      return chest;
    }
    default: return make<Chest>(Chest::Coal, coalReward);
  }
}

Ptr<Chest> LevelDecriptor::fixedChest(const std::string& content) const {
  if (content == "gold") return make<Chest>(Chest::Gold, goldReward);
  if (content == "coal") return make<Chest>(Chest::Coal, coalReward);
  auto chest = make<Chest>(Chest::Items, 0);
  // An unknown name is logged and skipped, so the other items still get in and the chest may end
  // up empty.
  for (auto& name : split(content, ','))
    if (auto item = GameEnter::self->getItemByName(name))
      chest->items.push_back(item);
    else
      logError("a chest of " + ordinal_name + " should hold '" + name + "', which is no item");
  return chest;
}

/// One detail for a cannon, then scrap for the rest of what a chest is worth in the zone.
std::vector<Ptr<descr_Item>> LevelDecriptor::generateItems() const {
  auto& zone = *GameEnter::self->zones.at(size_t(zoneId));
  constexpr int golden = 1, ordinary = 3;
  int kind = Utilities::randomNumber(0, 100) < zone.gold_chance ? golden : ordinary;
  std::vector<Ptr<descr_Item>> candidates, items;
  for (auto& line : zone.gun_details)
    for (auto& detail : detailsOfLine(kind, line)) candidates.push_back(detail);

  // The budget of the chest: with 100 and a detail worth 30, scrap is added for 70. Without
  // candidates all of it goes to scrap.
  auto left = float(zone.details_exp);
  RarityTable rarity;
  if (auto detail = pickAny(candidates)) {
    items.push_back(detail);
    left -= float(detail->points);
    if (kind == ordinary && detail->rclass > 1) rarity.rebalance(detail->rclass);
  }
  addScrap(items, rarity, left);
  return items;
}
