/*
 * Draws the copies numbered `from` to `to` side by side, each as wide as the sprite's box.
 */
#include "battle/views/stage/BackRow.hpp"

#include "engine/draw/canvas.hpp"

REGISTER(BackRow)

void BackRow::draw(Canvas& canvas) {
  static constexpr float overlap = 1;  // hides the joints
  auto* strip = picture();
  if (!strip) return;
  Rect place = box();
  for (int i = from; i <= to; ++i) {
    // For negative odd numbers the remainder is -1, so the test is against 0; a comparison with 1
    // would leave copy -1 unmirrored.
    bool mirrored = alternate && i % 2 != 0;
    vec2 upperLeft{strip->u0, strip->v0}, lowerRight{strip->u1, strip->v1};
    if (mirrored) std::swap(upperLeft.x, lowerRight.x);
    Rect copy{place.x + float(i) * place.w, place.y, place.w + overlap, place.h};
    canvas.quad(strip->page, object->world(), copy, upperLeft, lowerRight, tint, additive);
  }
}
