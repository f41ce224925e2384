#pragma once
// The words that a train, its models and its views share. A path runs from the far end (waypoint 0) to home.

namespace journey {

enum Stage {
  Queued = -5,    ///< at home, waiting for its turn to leave
  Finished = -1,  ///< at home, waiting to be collected
  Unbound = 0,
  Staying = 2,  ///< in the town of the errand
  Outbound = 10,
  Returning = 30
};
constexpr bool isMoving(int stage) { return stage >= Outbound; }

enum Direction { Homeward = -1, Outward = 1 };

}  // namespace journey
