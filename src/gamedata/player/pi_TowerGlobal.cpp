/*
 * Works out the tower's values from constants and tech bonuses, and keeps its health and
 * experience in step with the player's record. The constructor copies both from the current
 * profile, which must be loaded by then; later changes through the methods write the copy and the
 * record together.
 */
#include "gamedata/player/pi_TowerGlobal.hpp"

#include "gamedata/Constants.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

REGISTER(pi_TowerGlobal)

static PlayerInfo& player() { return *Saves::curSaves->player; }

pi_TowerGlobal::pi_TowerGlobal() : curhealth(player().towerHealth), current_tower_exp(player().curTowerExp) {}

float pi_TowerGlobal::healthMax() const { return Constants::TOWER_BASIC_HEALTH + health_bonus; }
int pi_TowerGlobal::floors() const { return Constants::TOWER_BASIC_FLOORS + floorBonus; }
// The same bonus is added to both bounds, so the spread of the damage stays the same.
float pi_TowerGlobal::laser_min_damage() const {
  return float(Constants::TOWER_BASIC_LASER_DAMAGE_MIN + laser_damage_bonus);
}
float pi_TowerGlobal::laser_max_damage() const {
  return float(Constants::TOWER_BASIC_LASER_DAMAGE_MAX + laser_damage_bonus);
}
float pi_TowerGlobal::laser_damage() const {
  return float(Utilities::randomInt(laser_min_damage(), laser_max_damage()));
}
int pi_TowerGlobal::laser_barrels() const {
  return Constants::TOWER_BASIC_LASER_BARRELS + laser_barrels_bonus;
}

void pi_TowerGlobal::addTowerExp(float add) {
  current_tower_exp += add;
  player().curTowerExp += add;
}

void pi_TowerGlobal::restoreHealth(int amount) {
  // The marker is compared first, so -100 is never taken as a change of health.
  curhealth = amount == fullRepair ? healthMax() : curhealth + float(amount);
  player().towerHealth = curhealth;
}

void pi_TowerGlobal::setHealth(int health) {
  curhealth = std::min(float(health), healthMax());
  player().towerHealth = curhealth;
}

std::string pi_TowerGlobal::getTowerHealthText() const {
  return toText(curhealth) + "/" + toText(healthMax());
}

int pi_TowerGlobal::calculateRepairPrice() const {
  // At full health this is 0; otherwise a fraction of the price is dropped.
  return int((healthMax() - curhealth) * float(Constants::TOWER_LIFE_REPAIR_PRICE));
}
