/*
 * Keeps the enabled box colliders and finds which triggers have begun to touch solid ones, which
 * solid lies at a point, and which boxes a ray meets. Contacts and rays work on boxes turned into
 * world units, while a point is carried into the collider's own units. Only contacts() remembers
 * anything between calls: each trigger's last middle and what it touched, so its results depend on
 * how often it is called.
 */
#include "engine/physics/physics.hpp"

#include "engine/core/world.hpp"
#include "engine/draw/visual.hpp"

namespace eng {

REGISTER(BoxCollider)

Rect BoxCollider::box() const {
  // With no size of its own the collider takes the visual's box, and center then shifts that box.
  if (size.x != 0 || size.y != 0) return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
  auto picture = object->get<Visual>();
  Rect b = picture ? picture->box() : Rect{};
  return {b.x + center.x, b.y + center.y, b.w, b.h};
}

bool BoxCollider::contains(vec2 world) const {
  auto& m = object->world();
  return m.a * m.d != m.b * m.c &&
         box().contains(object->toLocal(world).xy());  // what is scaled to nothing is nowhere
}

void BoxCollider::onEnable() {
  index_ = all_.size();
  all_.push_back(this);
}

void BoxCollider::onDisable() {
  all_[index_] = all_.back();
  all_[index_]->index_ = index_;
  all_.pop_back();
  // Once enabled again, the trigger reports its contacts anew and isn't swept from its old place.
  touching_.clear();
  before_.reset();
}

namespace {

/// A box turned any way: its middle, two unit axes and half its length along each.
struct TurnedBox {
  vec2 middle, across, up;
  float halfWidth, halfHeight;

  // Half the length of the box's shadow on a unit axis. A box with both halves 1, turned by 45
  // degrees, reaches about 1.41 along x.
  float reachAlong(vec2 axis) const {
    return std::abs(across.x * axis.x + across.y * axis.y) * halfWidth +
           std::abs(up.x * axis.x + up.y * axis.y) * halfHeight;
  }
  Rect bounds() const {
    float w = reachAlong({1, 0}), h = reachAlong({0, 1});
    return {middle.x - w, middle.y - h, 2 * w, 2 * h};
  }
};

TurnedBox turned(const BoxCollider& c) {
  auto& m = c.object->world();
  Rect b = c.box();
  float lengthX = std::hypot(m.a, m.b), lengthY = std::hypot(m.c, m.d);
  // An axis scaled to nothing gets a stand-by direction, which avoids dividing by 0; its half
  // length is 0 anyway.
  vec2 across = lengthX > 0 ? vec2{m.a / lengthX, m.b / lengthX} : vec2{1, 0};
  vec2 up = lengthY > 0 ? vec2{m.c / lengthY, m.d / lengthY} : vec2{0, 1};
  return {m.apply({b.x + b.w / 2, b.y + b.h / 2}).xy(), across, up, b.w / 2 * lengthX, b.h / 2 * lengthY};
}

/// The box that covers `b` on its way here from `before`.
TurnedBox swept(const TurnedBox& b, vec2 before) {
  vec2 way = b.middle - before;
  float length = way.length();
  // A short step needs no sweep, and a trigger at rest must not reach the division below.
  if (length <= std::min(b.halfWidth, b.halfHeight)) return b;
  vec2 along = way * (1 / length), side{-along.y, along.x};
  // A box with both halves 1 that moved 10 along its own axis becomes one around the midpoint with
  // half length 1 + 5 = 6, from 1 behind the start to 1 beyond the end.
  return {(b.middle + before) * 0.5f, along, side, b.reachAlong(along) + length / 2, b.reachAlong(side)};
}

bool overlap(const TurnedBox& a, const TurnedBox& b) {
  vec2 between = b.middle - a.middle;
  // Two such boxes are apart exactly when one of their own axes shows a gap between the shadows.
  // Mere touching counts as overlap.
  for (vec2 axis : {a.across, a.up, b.across, b.up})
    if (std::abs(between.x * axis.x + between.y * axis.y) > a.reachAlong(axis) + b.reachAlong(axis))
      return false;
  return true;
}

bool overlap(const Rect& a, const Rect& b) {
  return a.x <= b.x + b.w && b.x <= a.x + a.w && a.y <= b.y + b.h && b.y <= a.y + a.h;
}

void tell(BoxCollider& trigger, BoxCollider& other) {
  Ref<Object> object = trigger.object;
  // What is called may destroy the object or change its components, so the reference and the count
  // are tested anew each round.
  for (size_t i = 0; object && i < object->components().size(); ++i) {
    Component* c = object->components()[i].get();
    if (c->live()) world().attempt(c->type->name, [&] { c->touched(other.object); });
  }
}

}  // namespace

Rect BoxCollider::bounds() const { return turned(*this).bounds(); }

void Physics::contacts() {
  struct Solid {
    Rect bounds;
    BoxCollider* collider;
    TurnedBox box;
  };
  struct Began {
    Ref<BoxCollider> trigger, other;
    float distance;
  };
  static std::vector<Solid> solids;
  static std::vector<BoxCollider*> triggers;
  solids.clear();
  triggers.clear();
  for (auto* c : BoxCollider::all_)
    if (c->trigger) triggers.push_back(c);
  if (triggers.empty()) return;
  for (auto* c : BoxCollider::all_)
    if (!c->trigger) {
      TurnedBox box = turned(*c);
      solids.push_back({box.bounds(), c, box});
    }

  std::vector<Began> began;
  for (auto* trigger : triggers) {
    TurnedBox here = turned(*trigger);
    TurnedBox way = swept(here, trigger->before_.value_or(here.middle));
    // Must be read before before_ is overwritten. At a trigger's first check both are the present
    // middle, so there is no sweep.
    vec2 from = trigger->before_.value_or(here.middle);
    trigger->before_ = here.middle;
    Rect bounds = way.bounds();
    std::vector<Ref<BoxCollider>> now;
    size_t first = began.size();
    for (auto& solid : solids) {
      // The upright bounds rule out most distant pairs cheaply before the exact test.
      if (!overlap(bounds, solid.bounds) || !overlap(way, solid.box)) continue;
      auto same = [&](auto& each) { return each.get() == solid.collider; };
      // Only a new contact is reported; one that ends and begins again is reported again.
      if (std::none_of(trigger->touching_.begin(), trigger->touching_.end(), same))
        began.push_back({trigger, solid.collider, (solid.box.middle - from).length()});
      now.push_back(solid.collider);
    }
    trigger->touching_ = std::move(now);
    // Sorts this trigger's part alone, by distance from where its step began, so a fast trigger
    // tells of nearer solids first.
    std::stable_sort(began.begin() + long(first), began.end(),
                     [](auto& a, auto& b) { return a.distance < b.distance; });
  }
  // Telling waits until the lists have been walked, because it may disable or destroy colliders.
  // Hence each pair is tested again just before its turn.
  for (auto& pair : began)
    if (pair.trigger && pair.other && pair.trigger->live() && pair.other->live())
      tell(*pair.trigger, *pair.other);
}

Ref<BoxCollider> Physics::pick(vec2 at, int layerMask) {
  BoxCollider* nearest = nullptr;
  for (auto* c : BoxCollider::all_) {
    if (c->trigger || !(layerMask >> c->object->layer & 1) || !c->contains(at)) continue;
    // The smaller z is nearer, as in drawing; at equal z the one found first stays.
    if (!nearest || c->object->pos().z < nearest->object->pos().z) nearest = c;
  }
  return nearest;
}

std::vector<Hit> Physics::ray(vec2 from, vec2 direction, float length, int layerMask) {
  std::vector<Hit> hits;
  float size = direction.length();
  if (size == 0) return hits;
  // With unit length, the distances of the hits come out in world units.
  vec2 along = direction * (1 / size);
  for (auto* c : BoxCollider::all_) {
    if (!(layerMask >> c->object->layer & 1)) continue;
    // The slab test in the box's own axes.
    TurnedBox box = turned(*c);
    vec2 to = box.middle - from;
    // Starting from 0, a ray that begins inside a box hits it at distance 0.
    float enter = 0, leave = length;
    for (auto [axis, half] : {std::pair{box.across, box.halfWidth}, {box.up, box.halfHeight}}) {
      float speed = along.x * axis.x + along.y * axis.y, distance = to.x * axis.x + to.y * axis.y;
      if (std::abs(speed) < 1e-6f) {
        // A ray parallel to this pair of sides never crosses them, so it misses if it starts
        // outside; -1 makes the test after the loop fail.
        if (std::abs(distance) > half) leave = -1;
        continue;
      }
      // With the middle 10 ahead, half 1 and speed 1, the ray enters at 9 and leaves at 11. A
      // negative speed swaps the two, hence the min and max.
      float a = (distance - half) / speed, b = (distance + half) / speed;
      enter = std::max(enter, std::min(a, b));
      leave = std::min(leave, std::max(a, b));
    }
    if (enter <= leave) hits.push_back({c, enter});
  }
  std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
  return hits;
}

}  // namespace eng
