/*
 * Draws random rewards and pays them out. Kinds of mission chests come from a queue of shuffled
 * bags, while an opened chest goes straight into the current player's record. Items are drawn by
 * filtering the game's item list, picking one candidate and charging its points against a budget
 * until that runs out or a draw fails. For scrap, a rarity table chooses the class and shifts with
 * what was drawn, so one table has to serve a whole draw.
 */
#include "gamedata/player/Rewards.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "gamedata/player/GiftManager.hpp"
#include "gamedata/player/PlayerInfo.hpp"
#include "gamedata/upstairs.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "shell/Utilities.hpp"

REGISTER(rewardChestDescriptor)

// --- the bags ---------------------------------------------------------------------------------------

static std::array<int, 10> shuffledBag() {
  constexpr int gold = Constants::RANDOM_GOLD_CHANCE, details = gold + Constants::RANDOM_DETAIL_CHANCE,
                coal = details + Constants::RANDOM_COAL_CHANCE;
  // Slots that the three chances leave over keep 0, which is none of the kinds.
  std::array<int, 10> bag = {};
  static_assert(coal <= int(bag.size()));
  std::fill(bag.begin(), bag.begin() + gold, RandomRewardPrecalculator::Gold);
  std::fill(bag.begin() + gold, bag.begin() + details, RandomRewardPrecalculator::Details);
  std::fill(bag.begin() + details, bag.begin() + coal, RandomRewardPrecalculator::Coal);
  // A Fisher-Yates shuffle: each round settles slot n - 1 by a swap, and later rounds don't touch
  // it again.
  for (size_t n = bag.size(); n > 1; --n)
    std::swap(bag[size_t(ThreadSafeRandom::ThisThreadsRandom().next(int(n)))], bag[n - 1]);
  return bag;
}

void RandomRewardPrecalculator::generate() {
  rewards.clear();
  for (int i = 0; i < 1000; ++i)
    for (int kind : shuffledBag()) rewards.push_back(kind);
}

int RandomRewardPrecalculator::getReward() {
  if (rewards.empty()) generate();
  int next = rewards.front();
  rewards.pop_front();
  // Refilled as soon as the last one is taken, so a call never leaves the queue empty; the check
  // above serves the first call.
  if (rewards.empty()) generate();
  return next;
}

// --- chests -----------------------------------------------------------------------------------------

void rewardChestDescriptor::openChest(bool ignore_max) {
  PlayerInfo& player = *PlayerInfo::self;
  switch (type) {
    case Gold:
      player.addMoney(amount, ignore_max);
      upstairs::freezeGoldCounter();
      break;
    case Coal:
      player.addCoal(float(amount), ignore_max);
      upstairs::freezeCoalCounter();
      break;
    case Gems: player.addPaidCash(amount); break;
    case Fuel: player.addEnergy(amount, ignore_max); break;
    default:
      for (auto& item : items) player.addInventoryItem(*item);
      upstairs::itemsChanged();
  }
  if (!cannonname.empty() && cannonname.find("bonus") == cannonname.npos)
    GiftManager::addNewGift(0, cannonname);
}

// --- drawing items ----------------------------------------------------------------------------------

int RarityTable::draw(int otherwise) const {
  // One number is held against each chance by itself, from the rarest class on, not against a
  // running sum. With the starting chances 5, 15, 30 and 50, a 12 fails the first and meets the
  // second, which gives class 3; a 60 meets none.
  float number = Utilities::randomNumber(0, 100);
  for (int i = 0; i < 4; ++i)
    if (chances_[size_t(i)] > number) return 4 - i;
  return otherwise;
}

void RarityTable::rebalance(int drawnClass) {
  size_t own = drawnClass >= 2 && drawnClass <= 4 ? size_t(4 - drawnClass) : 3;
  float before = chances_[own];
  // What the drawn class loses is shared equally by the other three, so the sum of the chances
  // stays the same. Class 2 drawn at 30 falls to 10 and the others gain about 6.67 each; class 4
  // falls to 0.
  const float after[] = {0, 5, std::max(before - 20, 5.f), std::max(before - 10, 5.f)};
  for (size_t i = 0; i < 4; ++i)
    chances_[i] = i == own ? after[own] : chances_[i] + (before - after[own]) / 3;
}

template <class Fits>
static std::vector<Ptr<descr_Item>> itemsThat(Fits&& fit) {
  std::vector<Ptr<descr_Item>> found;
  std::copy_if(GameEnter::self->items.begin(), GameEnter::self->items.end(), std::back_inserter(found), fit);
  return found;
}

std::vector<Ptr<descr_Item>> scrapOfClass(int rclass) {
  return itemsThat([=](auto& item) { return item->type == 2 && item->rclass == rclass; });
}

std::vector<Ptr<descr_Item>> detailsOfLine(int type, std::string_view line) {
  return itemsThat([=](auto& item) { return item->type == type && item->cannon == line; });
}

Ptr<descr_Item> pickAny(const std::vector<Ptr<descr_Item>>& candidates) {
  if (candidates.empty()) return nullptr;
  return Utilities::anyOf(candidates);
}

Ptr<descr_Item> pickScrap(const std::vector<Ptr<descr_Item>>& candidates) {
  if (candidates.empty()) return nullptr;
  return candidates[size_t(Utilities::randomInt(0, float(candidates.size() - 1)))];
}

// A refusal leaves both the list and the budget untouched. The last piece may cost more than is
// left, which takes the budget below 0.
bool addDrawn(std::vector<Ptr<descr_Item>>& drawn, const Ptr<descr_Item>& item, float& left) {
  if (!item || item->points <= 0) return false;
  drawn.push_back(item);
  left -= float(item->points);
  return true;
}

void addScrap(std::vector<Ptr<descr_Item>>& drawn, RarityTable& rarity, float points) {
  while (points > 0) {
    int rclass = rarity.draw(1);
    rarity.rebalance(rclass);
    if (!addDrawn(drawn, pickScrap(scrapOfClass(rclass)), points)) return;
  }
}

std::vector<Ptr<descr_Item>> ShopBoxItemsGenerator::generateItems() const {
  std::vector<Ptr<descr_Item>> drawn;
  // The first one is a treat on top of the box's worth.
  if (auto first = pickAny(forcannon.empty() ? scrapOfClass(4) : detailsOfLine(1, forcannon)))
    drawn.push_back(first);

  // The first item's points are not charged. For a cannon line, a worth of 10 and pieces of 4
  // leave 6, 2 and then -2, so three more are added.
  float left = detailsexp;
  if (forcannon.empty()) {
    RarityTable rarity;
    addScrap(drawn, rarity, left);
  } else {
    while (left > 0 && addDrawn(drawn, pickAny(detailsOfLine(3, forcannon)), left)) continue;
  }
  return drawn;
}
