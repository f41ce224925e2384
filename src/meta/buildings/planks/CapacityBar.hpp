#pragma once
// A bar for what a building holds now, and a second one behind it for what its next level adds.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"

class CapacityBar : public Component {
 public:
  CLASS(CapacityBar, Component)
  FIELD(Ref<Sprite>, bar);  ///< authored at its full width; both grow to the right
  FIELD(Ref<Sprite>, second_bar);
  FIELD(Ref<Label>, label);
  FIELD(Ref<Label>, label_next);
  STATE(int, bar_max) = 0;

  // Widths are shares of the full one, cut to whole units.
  void fill(float share) { bar->setWidth(widthOf(std::min(share, 1.f))); }
  float widthOf(float share) const { return std::isfinite(share) ? std::trunc(share * float(bar_max)) : 0; }
  /// The second bar begins `overlap` before the first one's end.
  void addAtEnd(float width, float overlap, float y);
  void addNothing() { second_bar->object->setLocalPos({}); }  ///< it lies under the first

  /// The fuel that the factory holds; returns what its next level adds, if it adds any.
  std::optional<int> showFuel(float overlap, float y);

  void created() override { bar_max = int(bar->size.x); }
};
