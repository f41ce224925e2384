#pragma once
// A picture.
#include "engine/draw/picture.hpp"
#include "engine/draw/visual.hpp"

namespace eng {

class Sprite : public Visual {
 public:
  CLASS(Sprite, Visual)
  FIELD(std::string, sprite);
  FIELD(float, fill) = 1;         // the share that is shown, 0..1
  FIELD(int, fill_mode) = 0;      // 0 from the left, 1 from below, 2 around the middle, clockwise from above
  FIELD(bool, centered) = false;  // the picture's middle, not its pivot, lies at the object's place
  FIELD(std::optional<vec2>,
        pivot);  // or this point of it does: 0,0 is the lower left corner, 1,1 the upper right
  FIELD(bool, keep_ratio) = false;     // a side of size 0 follows the other; with both, it fits into that box
  FIELD(bool, zero_is_empty) = false;  // a width of 0 shows nothing, and not the natural width

  void set(std::string name) { sprite = std::move(name); }
  /// Natural size of the present picture, whatever `size` says.
  vec2 natural() const;
  void setNaturalSize();
  /// For bars: at 0 or less nothing is seen. The pivot stays in place, so a bar wants `pivot=0,0.5`.
  void setWidth(float width);
  /// As large as fits into the box, in its own proportions. A side of 0 sets no limit.
  void fitInto(vec2 room);
  /// The size in which it is drawn.
  vec2 extent() const;

  Rect box() const override;
  void draw(Canvas&) override;
  const Picture* picture() const;

 private:
  void drawSliced(Canvas&, const Picture&, const Rect&) const;
  void drawRound(Canvas&, const Picture&, const Rect&) const;
  mutable std::string found_;  // the name that `picture_` belongs to
  mutable const Picture* picture_ = nullptr;
};

}  // namespace eng
