#pragma once
// The end of a straight move.
#include "engine/core/math.hpp"

/// `at`, but not beyond the target. An axis that has reached the target loses its speed.
inline eng::vec2 stopAt(eng::vec2 target, eng::vec2 at, eng::vec2& speed) {
  auto axis = [](float goal, float now, float& pace) {
    if (!(pace > 0 && now >= goal) && !(pace < 0 && now <= goal)) return now;
    pace = 0;
    return goal;
  };
  return {axis(target.x, at.x, speed.x), axis(target.y, at.y, speed.y)};
}
