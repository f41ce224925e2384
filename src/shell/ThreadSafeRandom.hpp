#pragma once
// The random numbers behind all rules of the game.
#include <cstdint>
#include <random>

class RandomSource {
 public:
  explicit RandomSource(uint32_t seed) : generator_(seed) {}
  /// A whole number from 0 to `max` - 1; 0 when `max` is below 2.
  int next(int max);
  /// From 0 to 1, both ends possible.
  double fraction() { return generator_() / double(std::mt19937::max()); }

 private:
  std::mt19937 generator_;
};

/// Hands each thread its own source. The game's rules run on one thread and so share one.
class ThreadSafeRandom {
 public:
  static RandomSource& ThisThreadsRandom();
  /// Starts this thread's source anew, so that a test or a scripted run can be repeated.
  static void seed(uint32_t);
};
