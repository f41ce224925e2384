#include "engine/ui/layout.hpp"

#include "engine/draw/camera.hpp"
#include "engine/platform/input.hpp"
#include "engine/ui/widgets.hpp"

namespace eng {

REGISTER(ScrollView)
REGISTER(DragScroll)
REGISTER(Grid)
REGISTER(Anchor)
REGISTER(Edge)
REGISTER(Cover)

float ScrollView::range() const {
  auto window = panel ? panel->window() : std::nullopt;
  if (!window) return 0;
  Rect content = boundsBelow(object);
  return std::max(0.f, horizontal ? content.w - window->w : content.h - window->h);
}

float ScrollView::offset() const {
  vec3 p = object->localPos();
  return horizontal ? home_.x - p.x : p.y - home_.y;
}

void ScrollView::move(vec2 by) {
  float to = std::clamp(offset() + (horizontal ? -by.x : by.y), 0.f, range());
  vec3 p = object->localPos();
  object->setLocalPos(horizontal ? vec3{home_.x - to, p.y, p.z} : vec3{p.x, home_.y + to, p.z});
}

void ScrollView::reset() { object->setLocalPos(home_); }

void ScrollView::frame() {
  if (Input::wheel() == 0 || !panel) return;
  auto camera = Camera::of(object->layer);
  auto window = panel->window();
  if (!camera || !window || !window->contains(camera->toWorld(Input::pointer()).xy())) return;
  float by = -Input::wheel() * wheel_step;
  move(horizontal ? vec2{-by, 0} : vec2{0, by});
}

void DragScroll::frame() {
  bool mine = Widgets::pressed() == object && view;
  vec2 now = Input::pointer();
  if (mine && dragging_) {
    auto camera = Camera::of(object->layer);
    vec2 by = (now - last_) * (camera ? 1 / camera->pixelsPerUnit() : 1.f);
    moved_ += (now - last_).length();
    if (moved_ > 8) {
      Widgets::cancelClick();
      view->move(by);
    }
  } else {
    moved_ = 0;
  }
  dragging_ = mine;
  last_ = now;
}

void Grid::reposition() {
  auto children = object->children();
  std::stable_sort(children.begin(), children.end(), [](auto* a, auto* b) { return a->name < b->name; });
  int n = 0;
  for (auto* child : children) {
    if (!child->active()) continue;
    int column = columns > 0 ? n % columns : n, row = columns > 0 ? n / columns : 0;
    child->setLocalPos({float(column) * cell.x, -float(row) * cell.y, child->localPos().z});
    ++n;
  }
}

void Anchor::update() {
  auto own = object->get<Visual>();
  if (!target || !own) return;
  Rect above = target->box(), mine = own->box();
  float edge = target->object->toWorld({0, above.y}).y - distance;
  vec3 p = object->pos();
  float top = object->toWorld({0, mine.y + mine.h}).y - p.y;
  object->setPos({p.x, edge - top, p.z});
}

void Edge::frame() {
  auto camera = Camera::of(object->layer);
  if (!camera) return;
  const Rect& view = camera->view();
  object->setLocalPos({home_.x + side.x * view.w / 2, home_.y + side.y * view.h / 2, home_.z});
}

void Cover::frame() {
  auto camera = Camera::of(object->layer);
  if (!camera || size.x <= 0 || size.y <= 0) return;
  const Rect& view = camera->view();
  float scale = std::max({1.f, view.w / size.x, view.h / size.y});
  object->setScale({scale, scale});
}

}  // namespace eng
