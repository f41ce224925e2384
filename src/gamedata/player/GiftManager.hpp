#pragma once
// Gifts that wait at the train station until the player collects them, first in, first out.
#include "engine/engine.hpp"

class GiftManager {
 public:
  static void addNewGift(int type, std::string name);  ///< type 0: a cannon of that model
  static bool hasGifts();
  static void removeTopGift();
};
