#pragma once
// Buying for gems, the same way everywhere: a question, and after a yes the gems, the goods, a report, a
// save.
#include "engine/engine.hpp"

class descr_shopItem;
class qv7_YesNoHandler;

struct GemPurchase {
  std::string item;  ///< its name in the reports
  int gems = 0;
  std::string itemtype = "Shop";

  /// The buyer, a component that is a `qv7_YesNoHandler`, hears only a yes. A price of -1 is the item's.
  template <class Buyer>
  static void ask(Buyer* buyer, const Ptr<descr_shopItem>& goods, float price = -1) {
    ask(Ref<qv7_YesNoHandler>(buyer, *buyer), goods, price);
  }
  static void ask(Ref<qv7_YesNoHandler>, const Ptr<descr_shopItem>&, float price);

  /// False when the gems are too few: then the shop opens and nothing is taken.
  bool complete(const std::function<void()>& grant) const;
};
