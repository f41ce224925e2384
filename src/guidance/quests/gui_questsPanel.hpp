#pragma once
// Knows the two places of a panel that can slide off to the left. No scene uses it today.
#include "engine/engine.hpp"

class gui_questsPanel : public Component {
 public:
  CLASS(gui_questsPanel, Component)
  STATE(vec3, shown);
  STATE(vec3, hidden);

  void initialize();
};
