/*
 * Keeps one generator for each thread, made on first use or replaced by a seed, and draws bounded
 * whole numbers from it.
 */
#include "shell/ThreadSafeRandom.hpp"

#include <chrono>
#include <functional>
#include <memory>
#include <thread>

static thread_local std::unique_ptr<RandomSource> Local;

int RandomSource::next(int max) {
  // The distribution includes both its ends, hence max - 1; below 2 nothing is drawn and the
  // sequence stays where it is.
  return max < 2 ? 0 : std::uniform_int_distribution(0, max - 1)(generator_);
}

RandomSource& ThreadSafeRandom::ThisThreadsRandom() {
  if (!Local) {
    auto sinceStart = std::chrono::steady_clock::now().time_since_epoch();
    auto ticks = uint32_t(std::chrono::duration_cast<std::chrono::milliseconds>(sinceStart).count());
    auto thread = uint32_t(std::hash<std::thread::id>()(std::this_thread::get_id()));
    seed(ticks * 31 + thread);
  }
  return *Local;
}

void ThreadSafeRandom::seed(uint32_t start) { Local = std::make_unique<RandomSource>(start); }
