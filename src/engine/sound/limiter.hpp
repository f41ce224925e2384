#pragma once
// The last stage of the mix.
#include <cstdint>
#include <span>

namespace eng {

/// Amplifies, but turns down at once for a peak that would pass the ceiling, and slowly up again.
class Limiter {
 public:
  static constexpr float ceiling = 0.85f;  ///< of full scale

  explicit Limiter(float gain) : wanted_(gain), gain_(gain) {}
  void process(std::span<int16_t> stereo);

 private:
  float wanted_, gain_;
};

}  // namespace eng
