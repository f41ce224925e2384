#pragma once
// What the calendar and the wheel give away.
#include "engine/engine.hpp"

class descr_Item;

struct Prize {
  std::string name;  ///< "Gold", "Etherium", "Fuel", "Cash", or that of an item
  int amount = 0;

  Ptr<descr_Item> item() const;
  /// Pays it, and opens the window that says so; items come in a box. Callers save.
  void grant(bool ignore_max) const;
};
