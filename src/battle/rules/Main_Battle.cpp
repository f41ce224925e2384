#include "battle/rules/Main_Battle.hpp"

#include "gamedata/descr_Cannon.hpp"

REGISTER(Main_Battle)

Ptr<descr_Cannon> Main_Battle::getCannonDescriptionFromName(std::string_view name) const {
  for (auto& cannon : cannonDescriptions)
    if (cannon->name == name) return cannon;
  return nullptr;
}
