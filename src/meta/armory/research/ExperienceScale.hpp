#pragma once
// How far the bar under a research tree reaches. Steps lie evenly on the screen but not in experience, so
// each stretch between two of them has a measure of its own.
#include <vector>

class ExperienceScale {
 public:
  /// The next step from the left: the experience that it needs, and where the bar ends then.
  void add(float threshold, float centre);
  int widthAt(int experience) const;

 private:
  struct Segment {
    double from, threshold, width;
  };
  std::vector<Segment> scales;
  float end_ = 0;
};
