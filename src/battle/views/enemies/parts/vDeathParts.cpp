/*
 * Throws the pictures below this object apart, drops them with bounces, and fades them out on
 * request. onEnable gathers the pieces once, frame moves each by its picture's middle, and a hit
 * on the ground makes tipOver choose a spin that lays it flat. The fade runs on its own flags
 * beside the flight; faded tells other code that it is over.
 */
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

static constexpr float gravity = 1100;

void vDeathParts::onEnable() {
  // A filled list means that the pieces already fly, so switching the object on again does not
  // throw them anew.
  if (!thrown || !pieces_.empty()) return;
  for (auto* part : object->children()) {
    auto picture = part->get<Sprite>();
    if (!picture) continue;
    Rect box = picture->box();
    vec2 half = vec2{box.w, box.h} * 0.5f, fromPivot = vec2{box.x, box.y} + half;
    vec2 middle = object->toLocal(part->toWorld(fromPivot)).xy();
    vec2 velocity = {middle.x * 2 + chance(-70, 70), middle.y + chance(150, 330)};
    pieces_.push_back({part, middle, fromPivot, half, velocity, chance(-260, 260), INFINITY});
  }
}

/// From now on it only turns until it lies flat, which is when its middle is down again.
void vDeathParts::tipOver(Piece& piece, float angle) {
  static constexpr float fastest = 500;
  float flat = piece.half.y > piece.half.x ? 90 : 0;
  // The nearest half turn counts, as a picture lies flat either way up: wide and at 170 degrees,
  // it turns 10.1 onward, not 169.9 back.
  float missing = std::remainder(flat + 0.1f - angle, 180.f);
  float up = piece.velocity.y, above = piece.middle.y - std::min(piece.half.x, piece.half.y);
  // Solves the fall for the time until landing: up 200 and 1 above give about 0.37 seconds.
  float time = (up + std::sqrt(up * up + 2 * gravity * std::max(above, 1.f))) / gravity;
  piece.spin = std::clamp(missing / time, -fastest, fastest);
  piece.untilFlat = std::abs(missing);
}

void vDeathParts::fall(Piece& piece) {
  static constexpr float slow = 60, highest = 200;
  float dt = world().dt;
  piece.velocity.y -= gravity * dt;
  piece.middle = piece.middle + piece.velocity * dt;
  float turn = std::clamp(piece.spin * dt, -piece.untilFlat, piece.untilFlat);
  piece.untilFlat -= std::abs(turn);
  float angle = piece.part->angle() + turn;
  float cosine = std::cos(radians(angle)), sine = std::sin(radians(angle));

  // Half the height of the turned picture: halves 10 and 4 reach 10 at 90 degrees.
  float ground = std::abs(piece.half.x * sine) + std::abs(piece.half.y * cosine);
  if (piece.middle.y < ground) {
    piece.middle.y = ground;
    bool bounces = piece.velocity.y < -slow;
    // Hitting at 500 it rises at 150; at 60 or slower it stops.
    float up = std::min(piece.velocity.y * -0.3f, highest);
    piece.velocity = bounces ? vec2{piece.velocity.x * 0.5f, up} : vec2{};
    tipOver(piece, angle);
  }
  // The pivot goes where the turned arm puts the middle at its computed place.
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
