#pragma once
// The Keeper in Port Tallow and off its shore. Each deed is true when something was done.
#include "engine/engine.hpp"

class zn_Building;

namespace keeper {

bool collectGold();
bool spinTheWheel();
bool greetMaud();
bool handIn();  ///< the gold or etherium that a quest asks for
bool build();
std::vector<Ref<zn_Building>> growingBuildings();

}  // namespace keeper
