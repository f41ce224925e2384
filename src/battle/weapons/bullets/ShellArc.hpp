#pragma once
// The way of a lobbed shell, for the shell itself and for the dots that foretell it.
#include "engine/engine.hpp"

struct ShellArc {
  static constexpr float speed = 800;  ///< units a second, along the chord

  ShellArc() = default;
  /// Leaves `from` the steeper, the higher the barrel stands; `turn` is the z part of its turn as a
  /// quaternion.
  ShellArc(vec2 from, vec2 to, float turn) : start(from), end(to) {
    float half = (to.x - from.x) / 2;
    bend = from + vec2{half, half * std::tan(2.5f * turn)};
  }
  /// 0 is the start, 1 the end.
  vec2 at(float share) const {
    vec2 a = start + (bend - start) * share, b = bend + (end - bend) * share;
    return a + (b - a) * share;
  }
  /// The same if it flew straight on as the barrel points.
  vec2 ahead(float share) const { return start + (bend - start) * (2 * share); }
  float seconds() const { return (end - start).length() / speed; }

  vec2 start, bend, end;
};
