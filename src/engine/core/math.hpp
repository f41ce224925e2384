#pragma once
// Vectors, colours and 2D transforms. x runs right, y up, a larger z lies farther away.
#include <algorithm>
#include <cmath>
#include <numbers>

namespace eng {

struct vec2 {
  float x = 0, y = 0;
  bool operator==(const vec2&) const = default;
  vec2 operator+(vec2 o) const { return {x + o.x, y + o.y}; }
  vec2 operator-(vec2 o) const { return {x - o.x, y - o.y}; }
  vec2 operator*(float k) const { return {x * k, y * k}; }
  float length() const { return std::hypot(x, y); }
};

struct vec3 {
  float x = 0, y = 0, z = 0;
  constexpr vec3() = default;
  constexpr vec3(float px, float py, float pz = 0) : x(px), y(py), z(pz) {}
  constexpr vec3(vec2 p, float pz = 0) : x(p.x), y(p.y), z(pz) {}
  bool operator==(const vec3&) const = default;
  vec3 operator+(vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
  vec3 operator-(vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
  vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
  vec2 xy() const { return {x, y}; }
};

/// Red, green, blue and alpha, each 0 to 1.
struct color {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const color&) const = default;
  color operator*(color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
};

/// A rectangle by its lower left corner and its size.
struct Rect {
  float x = 0, y = 0, w = 0, h = 0;
  bool operator==(const Rect&) const = default;
  bool contains(vec2 p) const { return p.x >= x && p.x <= x + w && p.y >= y && p.y <= y + h; }
  vec2 middle() const { return {x + w / 2, y + h / 2}; }
  /// What both cover; it has no size where they don't meet.
  Rect within(const Rect& o) const {
    float left = std::max(x, o.x), bottom = std::max(y, o.y);
    return {left, bottom, std::max(0.f, std::min(x + w, o.x + o.w) - left),
            std::max(0.f, std::min(y + h, o.y + o.h) - bottom)};
  }
  /// The least rectangle around both.
  Rect joined(const Rect& o) const {
    float left = std::min(x, o.x), bottom = std::min(y, o.y);
    return {left, bottom, std::max(x + w, o.x + o.w) - left, std::max(y + h, o.y + o.h) - bottom};
  }
};

constexpr float radians(float degrees) { return degrees * (std::numbers::pi_v<float> / 180.f); }
constexpr float degrees(float radians) { return radians * (180.f / std::numbers::pi_v<float>); }

/// An angle in degrees brought into 0..360.
inline float wrapAngle(float degrees) {
  float a = std::fmod(degrees, 360.f);
  return a < 0 ? a + 360.f : a;
}

/// Maps local to world coordinates: x' = a*x + c*y + tx, y' = b*x + d*y + ty, z' = z + tz.
struct Affine {
  float a = 1, b = 0, c = 0, d = 1;
  float tx = 0, ty = 0, tz = 0;
  float alpha = 1;  // opacity, multiplied down the tree

  vec3 apply(vec3 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty, p.z + tz}; }

  /// The local point that lies at world point `p`; the origin when the transform has no area.
  vec3 invert(vec3 p) const {
    float area = a * d - b * c, x = p.x - tx, y = p.y - ty;
    if (area == 0) return {0, 0, p.z - tz};
    return {(d * x - c * y) / area, (a * y - b * x) / area, p.z - tz};
  }

  /// First `inner`, then this one.
  Affine operator*(const Affine& inner) const {
    vec3 t = apply({inner.tx, inner.ty, inner.tz});
    return {a * inner.a + c * inner.b,
            b * inner.a + d * inner.b,
            a * inner.c + c * inner.d,
            b * inner.c + d * inner.d,
            t.x,
            t.y,
            t.z,
            alpha * inner.alpha};
  }
};

}  // namespace eng
