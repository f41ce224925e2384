#pragma once
// One kind of enemy, as the enemies document describes it.
#include "engine/engine.hpp"

class XMLNode;

class descr_Enemy {
 public:
  CLASS(descr_Enemy)
  STATE(int, id) = 0;
  STATE(std::string, name);
  STATE(int, health) = 0;
  STATE(vec2, speed);
  STATE(bool, calculate_ongoing_damage) = true;  ///< guns count on damage that is still on its way to it
  STATE(float, creation_shift_x) = 0;
  STATE(bool, allow_to_z_sort) = true;
  STATE(float, attack) = 0;        ///< damage of one attack on the tower
  STATE(float, attack_speed) = 0;  ///< seconds between attacks
  STATE(float, special_attack) = 0;
  STATE(int, armor) = 0;
  // Additional damage by the gun's line, as a fraction.
  STATE(float, vulMC) = 0;
  STATE(float, vulSC) = 0;
  STATE(float, vulHC) = 0;
  STATE(float, vulPC) = 0;
  STATE(float, vulEC) = 0;
  STATE(float, wpdamage) = 0;  ///< damage that its weak points deal
  STATE(float, vulRC) = 0;
  STATE(float, vulFC) = 0;
  STATE(float, stopPosition) = 0;  ///< distance from the tower's axis
  STATE(bool, isAir) = false;
  STATE(float, power) = 1;                    ///< its price in a wave
  STATE(std::vector<std::string>, wparray);   ///< the cannon line of each weak point
  STATE(std::string, quest_showing_barrier);  ///< the encyclopedia shows it once this quest is finished
  STATE(std::string, additional_description);
  STATE(bool, groundExplosion) = true;
  STATE(bool, noShock) = false;
  STATE(bool, invulnerable) = false;
  STATE(bool, isInfantry) = false;
  STATE(bool, isHeavyShotUnit) = false;
  STATE(bool, isCamicazeUnit) = false;
  STATE(bool, isTank) = false;
  STATE(bool, isBullet) = false;  ///< a shell or rocket that is an enemy itself
  STATE(bool, isCar) = false;
  STATE(bool, isRobot) = false;
  STATE(bool, showingInEncyclopedia) = true;
  STATE(bool, isBoss) = false;

  void loadFromXML(const XMLNode&);
  void load(int kind, int hitPoints, float velocity, std::string kindName, float damage, float interval);

 private:
  void deriveKindFromName();
};
