/*
 * Moves objects so that they fit the view, a window or one another. Scrolling shifts the content
 * itself: wheel, drags and reveal end in scrollTo, which clamps to 0..range and counts from the
 * position noted in home_. Anchors and frames bring boxes into one common space before they move
 * or resize anything. Edge and Cover follow the camera's view frame by frame.
 */
#include "engine/ui/layout.hpp"

#include "engine/draw/camera.hpp"
#include "engine/draw/label.hpp"
#include "engine/platform/input.hpp"
#include "engine/ui/widgets.hpp"

namespace eng {

REGISTER(ScrollView)
REGISTER(DragScroll)
REGISTER(Grid)
REGISTER(Anchor)
REGISTER(FitAround)
REGISTER(Edge)
REGISTER(Cover)

static constexpr float widestEndMargin = 40;

std::pair<float, float> ScrollView::overhang(const Rect& box) const {
  auto window = panel ? panel->window() : std::nullopt;
  if (!window) return {};
  // Both boxes go into the units of the content's parent. With a window from 0 to 500 and content
  // from -40 to 700 the result is {40, 200}. Vertically the start is the top edge.
  Rect seen = boxIn(object->parent(), *window, nullptr), b = boxIn(object->parent(), box, nullptr);
  if (horizontal) return {seen.x - b.x, b.x + b.w - seen.x - seen.w};
  return {b.y + b.h - seen.y - seen.h, seen.y - b.y};
}

float ScrollView::range() const {
  Rect content = boundsBelow(object);
  if (content == Rect{} || !panel || !panel->window()) return 0;
  auto [before, after] = overhang(content);
  // The sum after + offset() stays the same however far the content has moved, and so does
  // offset() - before, the gap ahead of the first cell: moved by 50 with 40 sticking out, it is
  // 10. That gap, at most 40, is added at the end.
  float beyond = after + offset(), margin = std::clamp(offset() - before, 0.f, widestEndMargin);
  return beyond > 0.5f ? beyond + margin : 0;
}

float ScrollView::offset() const {
  vec3 p = object->localPos();
  return horizontal ? home_.x - p.x : p.y - home_.y;
}

void ScrollView::move(vec2 by) { scrollTo(offset() + (horizontal ? -by.x : by.y)); }

void ScrollView::reveal(const Object* part) {
  Rect box = boundsBelow(part);
  auto [before, after] = overhang(box != Rect{} ? box : boxIn(nullptr, {}, part));
  // If both ends stick out, the start wins.
  if (before > 0 || after > 0) scrollTo(offset() + (before > 0 ? -before : after));
}

void ScrollView::scrollTo(float distance) {
  float to = std::clamp(distance, 0.f, range());
  vec3 p = object->localPos();
  object->setLocalPos(horizontal ? vec3{home_.x - to, p.y, p.z} : vec3{p.x, home_.y + to, p.z});
}

void ScrollView::reset() { object->setLocalPos(home_); }

void ScrollView::frame() {
  if (Input::wheel() != 0 && panel && Widgets::reaches(*panel))
    scrollTo(offset() - Input::wheel() * wheel_step);
}

bool DragScroll::takes(vec2 way) const {
  auto list = view ? view : object->getAbove<ScrollView>();
  // A way of 30,10 scrolls a horizontal list, 30,15 doesn't. With nothing to scroll, the drag is
  // left to the cell.
  if (!live() || !list || list->range() == 0) return false;
  // A part is carried off at a slant more often than a list is swiped so.
  return list->horizontal ? std::abs(way.x) > 2 * std::abs(way.y) : std::abs(way.y) > 2 * std::abs(way.x);
}

void DragScroll::frame() {
  Object* held = Widgets::pressed();
  if (!held || held != object) return last_.reset();
  if (!view) view = held->getAbove<ScrollView>();  // it may have been spawned into its list
  auto camera = Camera::of(held->layer);
  if (view && last_ && camera && !Input::down() && Widgets::swiping()) {
    // Both pointer places are brought into the parent's space before they are subtracted, since
    // move counts in those units.
    const Object& space = *view->object->parent();
    Widgets::cancelClick();
    view->move(
        (space.toLocal(camera->toWorld(Input::pointer())) - space.toLocal(camera->toWorld(*last_))).xy());
  }
  last_ = Input::pointer();
}

void Grid::reposition() {
  auto children = object->children();
  std::stable_sort(children.begin(), children.end(), [](auto* a, auto* b) { return a->name < b->name; });
  int n = 0;
  for (auto* child : children) {
    if (!child->active()) continue;
    // With columns = 3 the fifth active child has n = 4: column 1, row 1. Inactive ones leave no
    // gap.
    int column = columns > 0 ? n % columns : n, row = columns > 0 ? n / columns : 0;
    child->setLocalPos({float(column) * cell.x, -float(row) * cell.y, child->localPos().z});
    ++n;
  }
}

/// What is seen of a visual, in the units of `space`.
static Rect seenBox(const Visual& visual, const Object* space) {
  auto* label = dynamic_cast<const Label*>(&visual);
  return boxIn(space, label ? label->textBox() : visual.box(), visual.object);
}

void Anchor::update() {
  auto own = object->get<Visual>();
  if (!target || !own) return;
  const Object* space = object->parent();
  vec3 p = object->localPos();
  Rect other = seenBox(*target, space), mine = seenBox(*own, space);
  // The shift is the wanted edge less the present one, so another update changes nothing while the
  // target stands still.
  if (side.x < 0) p.x += other.x - distance - (mine.x + mine.w);
  if (side.x > 0) p.x += other.x + other.w + distance - mine.x;
  other = boxIn(space, target->box(), target->object), mine = boxIn(space, own->box(), object);
  if (side.y < 0) p.y += other.y - distance - (mine.y + mine.h);
  if (side.y > 0) p.y += other.y + other.h + distance - mine.y;
  object->setLocalPos(p);
}

void FitAround::update() {
  auto own = object->get<Sprite>();
  if (!target || !own) return;
  Rect inside = seenBox(*target, object);
  for (auto& more : also)
    if (more && more->enabled() && more->object->active()) inside = inside.joined(seenBox(*more, object));
  vec2 middle = inside.middle(), before = own->box().middle();
  if (fit_width) own->size.x = std::max(inside.w + 2 * padding.x, least.x);
  if (fit_height) own->size.y = std::max(inside.h + 2 * padding.y, least.y);
  if (!fit_width) middle.x = before.x;
  if (!fit_height) middle.y = before.y;
  // Read again, as the size may have changed above. For a target within the object the pivot is
  // shifted instead: a middle of 20 at width 100 gives 0.3.
  Rect now = own->box();
  if (!target->object->isWithin(object))
    object->setPos(object->toWorld(middle - now.middle()));
  else if (now.w > 0 && now.h > 0)  // moving would take the target along
    own->pivot = {0.5f - middle.x / now.w, 0.5f - middle.y / now.h};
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
  // A picture of 1280 by 800 in a view of 1600 by 900 needs 1.25 and 1.125, so 1.25 covers both.
  float scale = std::max({1.f, view.w / size.x, view.h / size.y});
  object->setScale({scale, scale});
}

}  // namespace eng
