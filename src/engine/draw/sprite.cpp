/*
 * Turns a picture's name, size and fill into shapes on the canvas. The name is resolved to a
 * picture, extent() derives the drawn size from it, and box() places that size around the object.
 * draw() then takes one of three ways: nine parts for a stretched picture with borders, a fan of
 * triangles for a round fill, or else a single quad. Only the look-up is cached, so changed fields
 * show at the next draw.
 */
#include "engine/draw/sprite.hpp"

#include "engine/core/log.hpp"
#include "engine/draw/canvas.hpp"

namespace eng {

REGISTER(Sprite)

const Picture* Sprite::picture() const {
  // Comparing names notices a direct change of the field too. A failed look-up is also remembered
  // and not repeated until the name changes.
  if (sprite != found_) {
    found_ = sprite;
    picture_ = pictures().find(sprite);
    if (!picture_ && !sprite.empty()) theLog().writeOnce("there is no picture '" + sprite + "'");
  }
  return picture_;
}

vec2 Sprite::natural() const {
  auto* p = picture();
  return p ? p->size : vec2{};
}

void Sprite::setNaturalSize() {
  size = {};
  // Otherwise, after setWidth(), the width of 0 would mean empty instead of natural.
  zero_is_empty = false;
}

void Sprite::setWidth(float width) {
  size.x = std::max(width, 0.f);
  zero_is_empty = true;
}

void Sprite::fitInto(vec2 room) {
  size = room;
  keep_ratio = true;
}

vec2 Sprite::extent() const {
  vec2 own = natural();
  // A picture of 200 by 100 in a room of 100 by 100 takes the smaller factor, 0.5, and becomes 100
  // by 50. At least one side is set here, so the infinite factor of an unset side can't win.
  if (keep_ratio && (size.x > 0 || size.y > 0) && own.x > 0 && own.y > 0)
    return own * std::min(size.x > 0 ? size.x / own.x : INFINITY, size.y > 0 ? size.y / own.y : INFINITY);
  return {size.x != 0 || zero_is_empty ? size.x : own.x, size.y != 0 ? size.y : own.y};
}

Rect Sprite::box() const {
  vec2 e = extent();
  if (pivot) return {-pivot->x * e.x, -pivot->y * e.y, e.x, e.y};
  auto* p = picture();
  if (!p || centered || p->size.x == 0 || p->size.y == 0) return {-e.x / 2, -e.y / 2, e.x, e.y};
  // The pivot is scaled with the picture: at 25 of 100 units, drawn 200 wide, the box starts at
  // -50.
  return {-p->pivot.x / p->size.x * e.x, -p->pivot.y / p->size.y * e.y, e.x, e.y};
}

void Sprite::draw(Canvas& canvas) {
  auto* p = picture();
  if (!p || fill <= 0) return;
  Rect b = box();
  if (b.w == 0) return;
  if (p->borders.any() && (b.w != p->size.x || b.h != p->size.y)) return drawSliced(canvas, *p, b);
  if (fill < 1 && fill_mode == 2) return drawRound(canvas, *p, b);
  vec2 uv0{p->u0, p->v0}, uv1{p->u1, p->v1};
  if (fill < 1 && fill_mode == 0) {
    b.w *= fill;
    // Cutting the texture by the same share crops the picture instead of squeezing it.
    uv1.x = uv0.x + (uv1.x - uv0.x) * fill;
  } else if (fill < 1) {
    b.h *= fill;
    // v grows downwards on the page, so filling from below moves the upper edge.
    uv0.y = uv1.y - (uv1.y - uv0.y) * fill;
  }
  canvas.quad(p->page, object->world(), b, uv0, uv1, tint, additive);
}

void Sprite::drawSliced(Canvas& canvas, const Picture& p, const Rect& b) const {
  auto [left, right, top, bottom] = p.borders;
  // A box smaller than its borders squeezes them.
  float across = std::min(1.f, b.w / std::max(left + right, 1.f)),
        down = std::min(1.f, b.h / std::max(top + bottom, 1.f));
  Rect filled{b.x, b.y, b.w * (fill_mode == 0 ? fill : 1), b.h * (fill_mode == 1 ? fill : 1)};
  float x[] = {0, left * across, b.w - right * across, b.w};
  float y[] = {b.h, b.h - top * down, bottom * down, 0};  // from the upper edge
  float uPerUnit = (p.u1 - p.u0) / p.size.x, vPerUnit = (p.v1 - p.v0) / p.size.y;
  // Taken from the full borders, so squeezed ones still show their whole texture.
  float u[] = {p.u0, p.u0 + left * uPerUnit, p.u1 - right * uPerUnit, p.u1};
  float v[] = {p.v0, p.v0 + top * vPerUnit, p.v1 - bottom * vPerUnit, p.v1};
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      Rect part{b.x + x[column], b.y + y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]};
      Rect cut = fill < 1 ? part.within(filled) : part;
      // Also keeps the divisions below from meeting a part of size 0, as where a border is
      // missing.
      if (cut.w <= 0 || cut.h <= 0) continue;
      // Filling runs from the left or from below, so the left and lower edges keep their texture
      // places and only the opposite ones move.
      canvas.quad(p.page, object->world(), cut, {u[column], std::lerp(v[row + 1], v[row], cut.h / part.h)},
                  {std::lerp(u[column], u[column + 1], cut.w / part.w), v[row + 1]}, tint, additive);
    }
}

void Sprite::drawRound(Canvas& canvas, const Picture& p, const Rect& b) const {
  constexpr int steps = 32;
  std::vector<Canvas::Corner> corners;
  std::vector<int> triangles;
  auto& m = object->world();
  color c = tint;
  // The mesh gets finished world points and colours, so the object's alpha must be multiplied in
  // here.
  c.a *= m.alpha;
  // x and y run 0..1 inside the picture, y up.
  auto corner = [&](float x, float y) {
    corners.push_back({m.apply({b.x + x * b.w, b.y + y * b.h}).xy(),
                       {p.u0 + (p.u1 - p.u0) * x, p.v1 - (p.v1 - p.v0) * y},
                       c});
  };
  corner(0.5f, 0.5f);
  for (int i = 0; i <= steps; ++i) {
    // Sine for x and cosine for y start at the top and turn clockwise: a fill of 0.25 ends at the
    // middle of the right edge.
    float turn = 2 * std::numbers::pi_v<float> * fill * float(i) / steps, dx = std::sin(turn),
          dy = std::cos(turn);
    // Stretches the direction to the box's edge: at 45 degrees both parts are 0.707, the factor is
    // 0.707, and the point is the corner 1,1.
    float toEdge = 0.5f / std::max(std::abs(dx), std::abs(dy));
    corner(0.5f + dx * toEdge, 0.5f + dy * toEdge);
    // Corner 0 is the middle, so step i has just added corner i + 1.
    if (i > 0) triangles.insert(triangles.end(), {0, i, i + 1});
  }
  canvas.mesh(p.page, corners, triangles, additive);
}

}  // namespace eng
