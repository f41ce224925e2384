#pragma once
// A surface in plain memory: draws on the processor, for screenshots without a display.
#include "engine/draw/canvas.hpp"
#include "engine/draw/pages.hpp"

namespace eng {

class Paper : public Surface {
 public:
  Paper(int width, int height)
      : width_(width), height_(height), pixels_(size_t(width) * size_t(height), 0xff000000u) {}
  vec2 pixels() const override { return {float(width_), float(height_)}; }
  void draw(const Batch&) override;

  int width() const { return width_; }
  int height() const { return height_; }
  const uint32_t* data() const { return pixels_.data(); }

 private:
  void triangle(const Batch&, const Page&, const Vertex&, const Vertex&, const Vertex&, int fromRow,
                int toRow);
  int width_, height_;
  std::vector<uint32_t> pixels_;  // red, green, blue, alpha, a byte each
};

}  // namespace eng
