/*
 * Moves and draws particles, trails and dissolving sprites, all as quads or meshes on the Canvas.
 * Particles are born and moved in frame, in a flight space that draw applies again. A trail notes
 * its object's position in lateFrame, after the steps, and draws a ribbon through the notes. A
 * dissolving sprite is a grid whose corners fade in at different times.
 */
#include "engine/draw/effects.hpp"

#include <random>

#include "engine/core/world.hpp"
#include "engine/draw/canvas.hpp"

namespace eng {

REGISTER(Particles)
REGISTER(Trail)
REGISTER(Dissolve)

/// Apart from the game's random source: what is only seen must not change what happens.
static float chance(float from, float to) {
  // The fixed seed gives the same sequence in every run. The remainder goes from 0 to 10000, so
  // both ends of the range can come up.
  static std::minstd_rand source{1};
  return from + (to - from) * float(source() % 10001) / 10000.f;
}

void Particles::created() {
  if (auto_play) play();
}

void Particles::play() {
  for (auto* p : object->all<Particles>()) {
    p->emitting_ = true;
    p->paused_ = false;
    p->age_ = 0;
    p->due_ = float(p->burst);  // at its first step, from where it is then
  }
}
void Particles::stop() {
  // Ends only the emission; what is already flying lives out its time, whereas pause freezes it.
  for (auto* p : object->all<Particles>()) p->emitting_ = false;
}
void Particles::pause() {
  for (auto* p : object->all<Particles>()) p->paused_ = true;
}
void Particles::resume() {
  for (auto* p : object->all<Particles>()) p->paused_ = false;
}

Affine Particles::flightSpace() const {
  // An explicit space wins, then the parent if local is set. Otherwise particles fly in the world
  // and stay behind when the object moves on.
  const Object* carrier = space ? space.get() : local ? object->parent() : nullptr;
  return carrier ? carrier->world() : Affine{};
}

void Particles::emit() {
  Affine flight = flightSpace();
  auto inFlight = [&](vec3 own) { return flight.invert(object->toWorld(own)).xy(); };
  // The area lies centred on the object: a width of 4 gives offsets from -2 to 2.
  vec2 from = inFlight({chance(-area.x, area.x) / 2, chance(-area.y, area.y) / 2});
  // The difference of two points drops the position and leaves the direction of the object's own x
  // axis.
  vec2 ahead = inFlight({1, 0}) - inFlight({0, 0});
  // A speed whose y is below its x means one fixed pace: 3 and 0 give 3.
  float angle = std::atan2(ahead.y, ahead.x) + radians(chance(-spread, spread)),
        pace = chance(speed.x, std::max(speed.x, speed.y));
  float large = chance(0.7f, 1.3f), side = spin != 0 && chance(-1, 1) < 0 ? -1.f : 1.f;
  flying_.push_back({from,
                     vec2{std::cos(angle), std::sin(angle)} * pace,
                     {large * side, large},
                     0,
                     chance(-spin, spin),
                     chance(-spin, spin)});
}

void Particles::frame() {
  if (paused_) return;
  float dt = world().dt;
  age_ += dt;
  // The fraction is carried over: at a rate of 90 a frame of 1/60 adds 1.5, so one particle comes
  // now and two in the next frame.
  if (emitting_)
    for (due_ += rate * dt; due_ >= 1; --due_) emit();
  // A duration of 0 or less emits until stop is called.
  if (duration > 0 && age_ > duration) emitting_ = false;
  for (auto& p : flying_) {
    p.age += dt;
    p.velocity.y -= gravity * dt;
    p.at = p.at + p.velocity * dt;
    p.angle += p.spin * dt;
  }
  std::erase_if(flying_, [&](auto& p) { return p.age >= life; });
}

void Particles::draw(Canvas& canvas) {
  auto* picture = pictures().find(sprite);
  if (!picture) return;
  auto& here = object->world();
  Affine flight = flightSpace();
  // The flight space gives the place, but the fading follows the object that emits.
  flight.alpha = here.alpha;
  // The flight transform brings its own scale, which is divided out here so it does not count
  // twice. If both are scaled by 2, the factor is 1.
  float scale = std::hypot(here.c, here.d) / std::max(std::hypot(flight.c, flight.d), 1e-6f);
  vec2 full = size.x > 0 ? size : picture->size;
  for (auto& p : flying_) {
    float passed = p.age / life, turn = radians(p.angle), k = scale * (1 + (grow - 1) * passed);
    vec2 x = vec2{std::cos(turn), std::sin(turn)} * (k * p.size.x),
         y = vec2{-std::sin(turn), std::cos(turn)} * (k * p.size.y);
    Affine place = flight * Affine{x.x, x.y, y.x, y.y, p.at.x, p.at.y};
    color c = tint;
    // Opacity starts at 0.2, is full once 8% of the life has passed and falls from the half to 0.
    c.a *= std::min(1.f, (1 - passed) * 2) * std::min(1.f, passed * 10 + 0.2f);  // quickly there, slowly gone
    canvas.quad(picture->page, place, {-full.x / 2, -full.y / 2, full.x, full.y}, {picture->u0, picture->v0},
                {picture->u1, picture->v1}, c, additive);
  }
}

void Trail::lateFrame() {
  double now = world().time;
  if (on) way_.push_back({object->pos().xy(), now});
  // Runs with `on` unset too, so the tail shrinks away after the trail is switched off.
  std::erase_if(way_, [&](auto& step) { return now - step.when > double(time); });
}

void Trail::draw(Canvas& canvas) {
  auto* picture = pictures().find(sprite);
  if (!picture || way_.size() < 2) return;
  std::vector<Canvas::Corner> corners;
  std::vector<int> triangles;
  float alpha = object->world().alpha;
  for (size_t i = 0; i < way_.size(); ++i) {
    // The first point has no predecessor and borrows the direction of the first stretch.
    vec2 along = way_[std::max<size_t>(i, 1)].at - way_[std::max<size_t>(i, 1) - 1].at;
    // The lower limit avoids a division by zero where the object stood still. The share runs from
    // 0 at the oldest point to 1 at the newest and sets both width and opacity.
    float length = std::max(along.length(), 1e-3f), share = float(i) / float(way_.size() - 1);
    vec2 side = vec2{-along.y, along.x} * (width / 2 * share / length);
    color c = tint;
    c.a *= share * alpha;
    float u = picture->u0 + (picture->u1 - picture->u0) * share;
    corners.push_back({way_[i].at + side, {u, picture->v0}, c});
    corners.push_back({way_[i].at - side, {u, picture->v1}, c});
    int n = int(i) * 2;
    // Each point adds two corners; the second point has n = 2 and closes the strip with 0, 1, 2
    // and 1, 3, 2.
    if (i > 0) triangles.insert(triangles.end(), {n - 2, n - 1, n, n - 1, n + 1, n});
  }
  canvas.mesh(picture->page, corners, triangles, additive);
}

void Dissolve::draw(Canvas& canvas) {
  if (progress >= 1) return Sprite::draw(canvas);
  auto* p = picture();
  if (!p || progress <= 0) return;
  constexpr int cells = 24;
  Rect b = box();
  auto& m = object->world();
  std::vector<Canvas::Corner> corners;
  std::vector<int> triangles;
  for (int y = 0; y <= cells; ++y)
    for (int x = 0; x <= cells; ++x) {
      uint32_t h = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u;  // the same grain every time
      h = (h ^ h >> 13) * 1274126177u;
      float grain = float(h >> 8 & 255) / 255, fx = float(x) / cells, fy = float(y) / cells;
      color c = tint;
      // Grain 0 is fully there at progress 0.2; grain 1 begins to show at 0.8 and is full at 1,
      // where the plain sprite takes over.
      c.a *= m.alpha * std::clamp((progress * 1.25f - grain) * 4, 0.f, 1.f);
      // The page's v runs down while the box's y runs up, hence the start from v1.
      corners.push_back({m.apply({b.x + fx * b.w, b.y + fy * b.h}).xy(),
                         {p->u0 + (p->u1 - p->u0) * fx, p->v1 - (p->v1 - p->v0) * fy},
                         c});
      // A row has 25 corners, so the cell at x 1, y 0 has i = 1 and above = 26, giving 1, 2, 26
      // and 2, 27, 26.
      int i = y * (cells + 1) + x, above = i + cells + 1;
      if (x < cells && y < cells)
        triangles.insert(triangles.end(), {i, i + 1, above, i + 1, above + 1, above});
    }
  canvas.mesh(p->page, corners, triangles, additive);
}

}  // namespace eng
