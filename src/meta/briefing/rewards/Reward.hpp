#pragma once
// One thing out of a chest, as the windows show it. It has been paid long before.
#include "engine/engine.hpp"

class descr_Item;
class rewardChestDescriptor;

using Chests = std::vector<Ptr<rewardChestDescriptor>>;

struct Reward {
  enum Kind : int { Gold, Resource, Detail, Gems, Fuel, Cannon };
  Kind kind = Gold;
  int count = 0;
  int resource = 0;
  Ptr<descr_Item> item = nullptr;
  std::string cannon{};  ///< name of the model

  /// Chest by chest: its cannon first, then its amount or its details one by one.
  static std::vector<Reward> in(const Chests&);
};
