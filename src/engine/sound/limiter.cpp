/*
 * Scales interleaved stereo in place by one gain, which is kept between calls.
 */
#include "engine/sound/limiter.hpp"

#include <algorithm>
#include <cstdlib>

namespace eng {

void Limiter::process(std::span<int16_t> stereo) {
  static constexpr float most = ceiling * INT16_MAX;
  static constexpr float recovery = 1 / (0.25f * 44100);  // of what is missing, each sample
  for (size_t i = 0; i + 1 < stereo.size(); i += 2) {
    float peak = float(std::max(std::abs(stereo[i]), std::abs(stereo[i + 1])));
    gain_ += (wanted_ - gain_) * recovery;
    // A peak of 20000 at gain 3 would be 60000; most is about 27852, so the gain falls to 1.39.
    if (peak * gain_ > most) gain_ = most / peak;
    for (auto& sample : stereo.subspan(i, 2)) sample = int16_t(sample * gain_);
  }
}

}  // namespace eng
