/*
 * Turns experience into a bar width by adding up stretches, each filled in proportion to its own
 * range.
 */
#include "meta/armory/research/ExperienceScale.hpp"

#include <algorithm>

void ExperienceScale::add(float threshold, float centre) {
  scales.push_back({scales.empty() ? 0 : scales.back().threshold, double(threshold), double(centre - end_)});
  end_ = centre;
}

int ExperienceScale::widthAt(int experience) const {
  int width = 0;
  // With steps at 100 (centre 50) and 300 (centre 90), 200 experience gives 50 + 40 / 2 = 70.
  // Stretches without length are skipped, as they would divide by zero.
  for (auto& [from, threshold, whole] : scales)
    if (threshold > from) width += int(whole * std::clamp((experience - from) / (threshold - from), 0., 1.));
  return width;
}
