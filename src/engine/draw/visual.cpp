/*
 * Keeps the list of enabled visuals and does the geometry that visuals and panels share. Panels
 * combine their clip windows by climbing to the panels above, and boxes are carried between
 * objects by way of world units.
 */
#include "engine/draw/visual.hpp"

namespace eng {

REGISTER(Visual)
REGISTER(Panel)

void Visual::onEnable() {
  // Given only once, so a visual that is switched off and on keeps its place among equals.
  if (!born_) born_ = ++births_;
  index_ = all_.size();
  all_.push_back(this);
}

void Visual::onDisable() {
  // The last one fills the gap and learns its new index, so removal needs no search, but the list
  // keeps no order.
  all_[index_] = all_.back();
  all_[index_]->index_ = index_;
  all_.pop_back();
}

float Visual::reach() const {
  Rect b = box();
  float x = std::max(std::abs(b.x), std::abs(b.x + b.w)), y = std::max(std::abs(b.y), std::abs(b.y + b.h));
  return std::hypot(x, y);
}

Panel* Panel::of(const Object* o) { return o ? o->getAbove<Panel>().get() : nullptr; }

std::optional<Rect> Panel::window() const {
  if (clip_size.x <= 0 || clip_size.y <= 0) return {};
  vec3 middle = object->toWorld({clip_offset.x, clip_offset.y});
  auto& m = object->world();
  // The window stays upright and takes its scale from these two alone, which suits panels that
  // aren't turned.
  float w = clip_size.x * std::abs(m.a), h = clip_size.y * std::abs(m.d);
  return Rect{middle.x - w / 2, middle.y - h / 2, w, h};
}

std::optional<Rect> Panel::visibleWindow() const {
  auto own = window();
  // An unclipped panel ends the climb, so its own window alone counts.
  Panel* above = unclipped ? nullptr : of(object->parent());
  auto outer = above ? above->visibleWindow() : std::nullopt;
  return own && outer ? own->within(*outer) : own ? own : outer;
}

void raise(Object* o, int n) {
  if (!o) return;
  for (auto* visual : o->all<Visual>()) visual->depth += n;
}

Rect boxIn(const Object* to, const Rect& b, const Object* from) {
  std::optional<Rect> around;
  // All four corners are needed, as a turned object can make any of them the outermost.
  for (vec2 corner : {vec2{b.x, b.y}, {b.x + b.w, b.y}, {b.x, b.y + b.h}, {b.x + b.w, b.y + b.h}}) {
    vec3 p = from ? from->toWorld(corner) : corner;
    if (to) p = to->toLocal(p);
    Rect point{p.x, p.y, 0, 0};
    around = around ? around->joined(point) : point;
  }
  return *around;
}

Rect boundsBelow(const Object* o) {
  if (!o) return {};
  std::optional<Rect> around;
  for (auto* visual : o->all<Visual>()) {
    if (!visual->enabled() || !visual->object->activeInScene()) continue;
    Rect b = boxIn(nullptr, visual->box(), visual->object);
    around = around ? around->joined(b) : b;
  }
  return around.value_or(Rect{});
}

}  // namespace eng
