#pragma once
// A strip of landscape: one picture side by side.
#include "engine/draw/sprite.hpp"

class BackRow : public Sprite {
 public:
  CLASS(BackRow, Sprite)
  FIELD(int, from) = -1;  ///< number of the leftmost copy; 0 stands at the object's place
  FIELD(int, to) = 1;
  FIELD(bool, alternate) = false;  ///< every other copy is mirrored, for pictures that fit their own image

  void draw(Canvas&) override;
  float reach() const override { return 1e6f; }
};
