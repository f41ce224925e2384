/*
 * Collects quads and meshes in one batch and hands it to the surface when the page, the blending
 * or the clip changes, on flush, and at destruction. Corners become pixels as they are added, so a
 * new look leaves earlier ones where they were.
 */
#include "engine/draw/canvas.hpp"

namespace eng {

void Canvas::look(vec2 middle, float scale) {
  middle_ = middle;
  half_ = surface_.pixels() * 0.5f;
  scale_ = scale;
}

void Canvas::clip(const std::optional<Rect>& world) {
  std::optional<Rect> pixels;
  if (world) {
    // Pixels count downwards, so the upper edge of the world box gives the corner with the
    // smallest y.
    vec2 corner = toPixels({world->x, world->y + world->h});
    pixels = Rect{corner.x, corner.y, world->w * scale_, world->h * scale_};
  }
  if (pixels == batch_.clip) return;
  flush();
  batch_.clip = pixels;
}

void Canvas::use(size_t page, bool additive) {
  if (page == batch_.page && additive == batch_.additive) return;
  flush();
  batch_.page = page;
  batch_.additive = additive;
}

static uint8_t byte(float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255.f + 0.5f); }

void Canvas::quad(size_t page, const Affine& m, const Rect& box, vec2 uv0, vec2 uv1, color c, bool additive) {
  use(page, additive);
  int first = int(batch_.vertices.size());
  uint8_t r = byte(c.r), g = byte(c.g), b = byte(c.b), a = byte(c.a * m.alpha);
  auto corner = [&](float x, float y, float u, float v) {
    batch_.vertices.push_back(
        {toPixels({m.a * x + m.c * y + m.tx, m.b * x + m.d * y + m.ty}), r, g, b, a, {u, v}});
  };
  corner(box.x, box.y + box.h, uv0.x, uv0.y);
  corner(box.x + box.w, box.y + box.h, uv1.x, uv0.y);
  corner(box.x + box.w, box.y, uv1.x, uv1.y);
  corner(box.x, box.y, uv0.x, uv1.y);
  // Indices count from the start of the batch: a second quad starts at 4 and adds 4, 5, 6 and 4,
  // 6, 7.
  for (int i : {0, 1, 2, 0, 2, 3}) batch_.indices.push_back(first + i);
}

void Canvas::mesh(size_t page, const std::vector<Corner>& corners, const std::vector<int>& triangles,
                  bool additive) {
  use(page, additive);
  int first = int(batch_.vertices.size());
  // There is no transform here, so callers must already have multiplied its alpha into the tint.
  for (auto& [world, uv, c] : corners)
    batch_.vertices.push_back({toPixels(world), byte(c.r), byte(c.g), byte(c.b), byte(c.a), uv});
  for (int i : triangles) batch_.indices.push_back(first + i);
}

void Canvas::flush() {
  if (!batch_.indices.empty()) surface_.draw(batch_);
  batch_.vertices.clear();
  batch_.indices.clear();
}

}  // namespace eng
