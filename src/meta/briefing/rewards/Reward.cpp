/*
 * Flattens a mission's chests into one list of rewards, in the order of the chests and skipping
 * empty entries.
 */
#include "meta/briefing/rewards/Reward.hpp"

#include "gamedata/GameEnter.hpp"

std::vector<Reward> Reward::in(const Chests& chests) {
  std::vector<Reward> rewards;
  for (auto& chest : chests) {
    if (!chest) continue;
    // The cannon is looked for whatever the chest's type, so a gold chest that names one gives two
    // rewards.
    if (GameEnter::self->getCannonDescriptionFromName(chest->cannonname))
      rewards.push_back({.kind = Cannon, .cannon = chest->cannonname});
    switch (chest->type) {
      case rewardChestDescriptor::Gold: rewards.push_back({Gold, chest->amount}); break;
      case rewardChestDescriptor::Coal: rewards.push_back({Resource, chest->amount}); break;
      case rewardChestDescriptor::Gems: rewards.push_back({Gems, chest->amount}); break;
      case rewardChestDescriptor::Fuel: rewards.push_back({Fuel, chest->amount}); break;
      default:
        // Each item is an entry of its own, so equal ones are not added up.
        for (auto& item : chest->items) rewards.push_back({.kind = Detail, .count = 1, .item = item});
    }
  }
  return rewards;
}
