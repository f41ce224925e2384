#pragma once
// Work that runs on the wall clock, and the widgets that show it.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

/// A stretch of the wall clock, seen from the city's present moment.
struct TimeSpan {
  double start = 0, length = 0;

  double left() const;  ///< seconds, never below 0
  bool isOver() const { return left() <= 0; }
  float share() const;  ///< that has passed: 0 to 1, also when the clock was set back
  int price() const;    ///< gems for finishing it now
};

/// The time that is left, a bar that fills and the price of not waiting; each of them may be missing.
class Countdown : public Component {
 public:
  CLASS(Countdown, Component)
  FIELD(Ref<Label>, clock_text);
  FIELD(Ref<Sprite>, clock_bar);
  FIELD(Ref<Label>, clock_price);
  FIELD(bool, digits) = false;  ///< "03:30" in place of "3m 30s"

  /// Its owner calls this each frame; the labels are written once a second.
  void show(TimeSpan);

 private:
  std::optional<double> shown_;  // whole seconds
};
