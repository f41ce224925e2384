#pragma once
// The Keeper's errands and orders. Each deed is true when something was done.
#include <vector>

class gm_Factory;

namespace keeper {

bool meetTrains();
bool sendErrand();
bool orderPart();
/// Those whose part is wanted and that a train could leave from, were they free.
std::vector<gm_Factory*> factoriesNeeded();

}  // namespace keeper
