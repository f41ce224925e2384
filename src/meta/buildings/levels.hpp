#pragma once
// The kinds of building by their names, and the levels that the player reads.
#include <string_view>

inline bool isGoldQuarter(std::string_view building) { return building.ends_with("Quartal"); }
inline bool isMinorLab(std::string_view building) { return building.starts_with("minorlab"); }

/// Where level 1 is the empty plot, the player counts from the first house.
inline int levelAsShown(std::string_view building, int level) {
  return isGoldQuarter(building) || isMinorLab(building) || building == "TrainStation" ? level - 1 : level;
}
