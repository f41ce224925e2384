#include "battle/views/enemies/parts/vDeathParts.hpp"

#include <random>

#include "engine/draw/sprite.hpp"

REGISTER(vDeathParts)

/// Apart from the game's random source: what is only seen must not change what happens.
static float chance(float from, float to) {
  static std::minstd_rand source{1};
  return std::uniform_real_distribution(from, to)(source);
}

// --- flight -----------------------------------------------------------------------------------------

void vDeathParts::onEnable() {
  if (!thrown || !pieces_.empty()) return;
  for (auto* part : object->children()) {
    auto picture = part->get<Sprite>();
    if (!picture) continue;
    Rect box = picture->box();
    vec2 half = vec2{box.w, box.h} * 0.5f, fromPivot = vec2{box.x, box.y} + half;
    vec2 middle = part->localPos().xy() + fromPivot;
    vec2 velocity = {middle.x * 2 + chance(-70, 70), middle.y + chance(150, 330)};
    pieces_.push_back({part, middle, fromPivot, half, velocity, chance(-260, 260)});
  }
}

/// Degrees a second at which what stands on its end falls flat.
static float tipOver(float angle, vec2 half) {
  float flat = half.y > half.x ? 90 : 0;
  float missing = std::remainder(flat + 0.1f - angle, 180.f);
  return std::clamp(missing * 8, -240.f, 240.f);
}

void vDeathParts::fall(Piece& piece) const {
  static constexpr float gravity = 1100, slow = 60;
  float dt = world().dt;
  piece.velocity.y -= gravity * dt;
  piece.middle = piece.middle + piece.velocity * dt;
  float angle = piece.part->angle() + piece.spin * dt;
  float cosine = std::cos(radians(angle)), sine = std::sin(radians(angle));

  float ground = std::abs(piece.half.x * sine) + std::abs(piece.half.y * cosine);
  if (piece.middle.y < ground) {
    piece.middle.y = ground;
    bool bounces = piece.velocity.y < -slow;
    piece.velocity = bounces ? vec2{piece.velocity.x * 0.5f, piece.velocity.y * -0.3f} : vec2{};
    piece.spin = bounces ? piece.spin * -0.4f : tipOver(angle, piece.half);
  }
  vec2 arm = {piece.fromPivot.x * cosine - piece.fromPivot.y * sine,
              piece.fromPivot.x * sine + piece.fromPivot.y * cosine};
  piece.part->setLocalPos({piece.middle - arm, piece.part->localPos().z});
  piece.part->setAngle(angle);
}

void vDeathParts::frame() {
  for (auto& piece : pieces_) fall(piece);
  if (fading) fade();
}

// --- the end ----------------------------------------------------------------------------------------

void vDeathParts::setToAlpha(float duration) {
  if (fading || faded) return;
  fading = true;
  fade_speed = 255 / duration;
}

void vDeathParts::fade() {
  static constexpr float gone = 10;
  curalpha = std::max(0.f, curalpha - fade_speed * world().dt);
  if (curalpha <= gone) {
    curalpha = 0;
    fading = false;
    faded = true;
  }
  object->setAlpha(curalpha / 255);
}
