#pragma once
// The packs of gems in the battle's shop.
#include "engine/engine.hpp"

class gui_battleCashPlank : public Component {
 public:
  CLASS(gui_battleCashPlank, Component)
  void initialize() {}
};
