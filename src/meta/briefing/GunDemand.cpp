/*
 * Reads the guns that a mission demands, tests a gun against a demand and names the models that
 * would meet it.
 */
#include "meta/briefing/GunDemand.hpp"

#include "gamedata/documents/descr_Cannon.hpp"
#include "gamedata/player/pi_Cannon.hpp"

std::vector<GunDemand> GunDemand::listedIn(std::string_view requirements) {
  std::vector<GunDemand> demands;
  // An entry is two characters and one digit: "mc3" gives line "mc" and level 3, while "mc10" is
  // dropped for its length.
  for (auto& entry : split(requirements, ','))
    if (int level = 0; entry.size() == 3 && parseNumber(entry.substr(2), level))
      demands.push_back({entry.substr(0, 2), level});
  return demands;
}

bool GunDemand::isMetBy(const pi_CannonGlobal& cannon) const {
  return cannon.cannonline() == cannonline && cannon.description->cannon_level() >= minlevel;
}

std::vector<std::string> GunDemand::models() const {
  // Line "mc" at level 3 gives "mc21" and "mc31", at level 4 "mc22" and "mc32".
  switch (minlevel) {
    case 1: return {cannonline + "0"};
    case 2: return {cannonline + "1"};
    case 3: return {cannonline + "21", cannonline + "31"};
    default: return {cannonline + "22", cannonline + "32"};
  }
}
