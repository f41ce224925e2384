/*
 * Reckons travel times between waypoints and copies waypoints for paths.
 */
#include "worldmap/roads/gm_roadPart.hpp"

#include "worldmap/roads/gm_roadWrapper.hpp"

vec2 directionBetween(vec2 from, vec2 to) {
  vec2 way = to - from;
  float length = way.length();
  return length > 0 ? vec2{way.x / length, way.y / length} : vec2{};
}

float travelTime(vec2 from, vec2 to, float speed) {
  // At speed 50, 100 units take 2 seconds on the level and about 3.3 straight up. Equal places
  // take none.
  return (to - from).length() / (speed * slopeFactor(directionBetween(from, to)));
}

// Links and times are copied so that a path can change them without touching the road. The pointer
// still refers to the road's own part, which must stay in place.
gm_roadPartInfo::gm_roadPartInfo(const gm_roadPart& part)
    : roadpart(&part), prev_part_id(part.prev_part_id), next_part_id(part.next_part_id),
      next_part_time(part.next_part_time), prev_part_time(part.prev_part_time), position(part.position) {}

bool gm_roadPartInfo::isSea() const { return roadpart->wrapper->isSeaRoad; }
