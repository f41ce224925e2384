#include "engine/platform/clock.hpp"

#include <chrono>
#include <optional>

#include "engine/core/world.hpp"

namespace eng::Clock {

static std::optional<double> atStart;  // what a clock that was set shows when the game's time is 0

double now() {
  if (atStart) return *atStart + world().time;
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

void set(double seconds) { atStart = seconds - world().time; }
void release() { atStart.reset(); }

}  // namespace eng::Clock
