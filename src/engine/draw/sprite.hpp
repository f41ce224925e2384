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

  void set(std::string name) { sprite = std::move(name); }
  /// Natural size of the present picture, whatever `size` says.
  vec2 natural() const;
  void setNaturalSize() { size = {}; }
  /// `size`, or the natural size where that is 0.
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
