#pragma once
// Takes boxes, glyphs and meshes in world units and hands them on as few batches of triangles as possible.
#include <cstdint>
#include <optional>

#include "engine/draw/picture.hpp"

namespace eng {

/// A corner of a triangle in pixels, y down from the upper edge; u and v are pixels on the page.
struct Vertex {
  vec2 at;
  uint8_t r, g, b, a;
  vec2 uv;
};

struct Batch {
  size_t page;  ///< of `pages()`, or `glyphPage`
  bool additive = false;
  std::optional<Rect> clip;  ///< in pixels, y down
  std::vector<Vertex> vertices;
  std::vector<int> indices;
};
inline constexpr size_t glyphPage = size_t(-1);

/// Where pictures end up: the window, or paper for screenshots.
class Surface {
 public:
  virtual ~Surface() = default;
  virtual vec2 pixels() const = 0;
  virtual void draw(const Batch&) = 0;
};

class Canvas {
 public:
  explicit Canvas(Surface& surface) : surface_(surface) {}
  ~Canvas() { flush(); }
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  /// World point `middle` lies in the middle of the surface; `scale` is pixels per unit.
  void look(vec2 middle, float scale);
  float scale() const { return scale_; }
  void clip(const std::optional<Rect>& world);

  /// The part of the page from uv0 (upper left) to uv1 drawn into `box`, in the transform's own units.
  void quad(size_t page, const Affine&, const Rect& box, vec2 uv0, vec2 uv1, color, bool additive = false);

  struct Corner {
    vec2 world;
    vec2 uv;
    color tint;
  };
  void mesh(size_t page, const std::vector<Corner>&, const std::vector<int>& triangles,
            bool additive = false);
  void flush();

 private:
  void use(size_t page, bool additive);
  vec2 toPixels(vec2 world) const {
    return {half_.x + (world.x - middle_.x) * scale_, half_.y - (world.y - middle_.y) * scale_};
  }
  Surface& surface_;
  vec2 middle_, half_;
  float scale_ = 1;
  Batch batch_;
};

}  // namespace eng
