#include "engine/draw/visual.hpp"

namespace eng {

REGISTER(Visual)
REGISTER(Panel)

void Visual::onEnable() {
  if (!born_) born_ = ++births_;
  index_ = all_.size();
  all_.push_back(this);
}

void Visual::onDisable() {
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
  float w = clip_size.x * std::abs(m.a), h = clip_size.y * std::abs(m.d);
  return Rect{middle.x - w / 2, middle.y - h / 2, w, h};
}

void raise(Object* o, int n) {
  if (!o) return;
  for (auto* visual : o->all<Visual>()) visual->depth += n;
}

Rect boundsBelow(const Object* o) {
  float left = 0, right = 0, bottom = 0, top = 0;
  bool any = false;
  if (!o) return {};
  for (auto* visual : o->all<Visual>()) {
    if (!visual->live() && !(visual->enabled() && visual->object->activeInScene())) continue;
    Rect b = visual->box();
    for (vec2 corner : {vec2{b.x, b.y}, {b.x + b.w, b.y}, {b.x, b.y + b.h}, {b.x + b.w, b.y + b.h}}) {
      vec3 p = visual->object->toWorld(corner);
      left = any ? std::min(left, p.x) : p.x;
      right = any ? std::max(right, p.x) : p.x;
      bottom = any ? std::min(bottom, p.y) : p.y;
      top = any ? std::max(top, p.y) : p.y;
      any = true;
    }
  }
  return {left, bottom, right - left, top - bottom};
}

}  // namespace eng
