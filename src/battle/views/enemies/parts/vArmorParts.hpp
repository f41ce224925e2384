#pragma once
// The pieces of armour that fall off an enemy.
#include "engine/engine.hpp"

class vArmorParts : public Component {
 public:
  CLASS(vArmorParts, Component)
  FIELD(std::vector<Ref<Object>>, parts);
  FIELD(std::vector<Ref<Object>>, explosion_points);  ///< else it bursts at the enemy's middle

  void hide();
};
