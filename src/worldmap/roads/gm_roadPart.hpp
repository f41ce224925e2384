#pragma once
// A waypoint of a road, and its copy in a train's path.
#include "engine/engine.hpp"

class gm_roadWrapper;

/// The share of their speed that trains keep in a direction: all of it on the level, 60 % straight up or
/// down.
inline float slopeFactor(vec2 unitDirection) { return 1 - 0.4f * std::abs(unitDirection.y); }
/// The direction from one place to another; zero when they are one.
vec2 directionBetween(vec2 from, vec2 to);
/// Seconds that a train takes along a straight line.
float travelTime(vec2 from, vec2 to, float speed);

struct gm_roadPart {
  vec2 position;  ///< in map units
  /// The angle of a vehicle's picture here, away from home and toward it; empty to follow the direction.
  std::string angle_name{}, back_angle_name{};

  // Set by its road.
  const gm_roadWrapper* wrapper = nullptr;
  int current_wrapper_id = 0;
  int prev_part_id = -1, next_part_id = -1;
  float next_part_time = 0, prev_part_time = 0;  ///< seconds
  bool bordering_part = false;                   ///< the road begins or ends here, in a town
};

/// In a path, a road's end is linked to the next road.
struct gm_roadPartInfo {
  const gm_roadPart* roadpart;
  int prev_part_id, next_part_id;
  float next_part_time, prev_part_time;
  vec2 position;

  explicit gm_roadPartInfo(const gm_roadPart&);
  bool isSea() const;
};
