#pragma once
// The player's tower between battles, with the effects of its techs.
#include "engine/engine.hpp"

class pi_TowerGlobal {
 public:
  CLASS(pi_TowerGlobal)
  /// Asks `restoreHealth` for a full repair.
  static constexpr int fullRepair = -100;

  STATE(int, floorBonus) = 0;
  STATE(int, laser_damage_bonus) = 0;
  STATE(int, laser_barrels_bonus) = 0;
  STATE(float, health_bonus) = 0;
  STATE(float, curhealth) = 0;
  STATE(std::vector<int>, addedBonuses);  ///< techs whose effects are in the fields above
  STATE(float, current_tower_exp) = 0;

  /// Takes health and experience from the current profile.
  pi_TowerGlobal();

  float healthMax() const;
  int floors() const;
  float laser_min_damage() const;
  float laser_max_damage() const;
  float laser_damage() const;  ///< a new draw
  int laser_barrels() const;

  // These write the player's record, too.
  void addTowerExp(float add);
  void restoreHealth(int amount);
  void setHealth(int health);

  std::string getTowerHealthText() const;
  int calculateRepairPrice() const;
};
