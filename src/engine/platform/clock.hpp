#pragma once
// The wall clock, which all progress outside battles runs on.

namespace eng::Clock {

/// Seconds since 1970-01-01 00:00 UTC, with their fraction.
double now();
/// For tests and scripts: the clock shows this time and goes on with the frames, whatever a battle's speed.
void set(double seconds);
/// Sets it this far from what it shows now.
void shift(double seconds);
/// Back to the real time.
void release();

}  // namespace eng::Clock
