#pragma once
// Somebody who touches whatever they find in town, on the map and in windows, and meddles with the clock. The
// same seed does the same.
#include <random>
#include <string>

class Meddler {
 public:
  explicit Meddler(unsigned seed) : whim_(seed) {}

  void act();
  const std::string& lastDeeds() const { return lastDeeds_; }

 private:
  size_t upTo(size_t count) { return whim_() % count; }
  std::string anywhere();
  std::string somePlace();
  std::string someDeed();

  std::mt19937 whim_;
  std::string lastDeeds_;
};
