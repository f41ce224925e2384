/*
 * Reports the time from the system clock or, while a start is stored, from that start plus the
 * time the frames have played.
 */
#include "engine/platform/clock.hpp"

#include <chrono>
#include <optional>

#include "engine/core/world.hpp"

namespace eng::Clock {

static std::optional<double> atStart;  // what a clock that was set shows in frame 0

static double played() { return double(world().frameNo) * double(World::frameTime); }

double now() {
  if (atStart) return *atStart + played();
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// Keeps the start and not the time itself: 1000 set after 20 seconds played stores 980.
void set(double seconds) { atStart = seconds - played(); }
void shift(double seconds) { set(now() + seconds); }
void release() { atStart.reset(); }

}  // namespace eng::Clock
