#include "engine/ui/widgets.hpp"

#include "engine/core/world.hpp"
#include "engine/draw/camera.hpp"
#include "engine/physics/physics.hpp"
#include "engine/platform/input.hpp"

namespace eng {

REGISTER(Button)
REGISTER(DragItem)

static constexpr float dragStart = 8;           // pixels
static constexpr double doubleClickTime = 0.3;  // seconds, whatever the battle's speed

namespace {
struct State {
  Ref<Object> pressed, hovered, lastClicked;
  double clock = 0, lastClickAt = -1;
  vec2 from;
  bool clickLost = false;
  Ref<DragItem> original, dragged;
};
State& state() {
  static State all;
  return all;
}

auto orderOf(const BoxCollider& c) {
  auto visual = c.object->get<Visual>();
  Panel* panel = Panel::of(c.object);
  return std::tuple(panel ? panel->depth : 0, visual ? visual->depth : 0, -c.object->pos().z,
                    visual ? visual->born() : 0);
}
bool isBelow(const Object* o, const Object* top) {
  while (o && o != top) o = o->parent();
  return o != nullptr;
}
void raise(const Ref<Object>& o, Bind Button::*event) {
  auto button = o ? o->get<Button>() : nullptr;
  if (button && button->live()) world().attempt("'" + o->name + "'", [&] { (button.get()->*event)(); });
}
void look(const Ref<Object>& o, Button::Look how) {
  auto button = o ? o->get<Button>() : nullptr;
  if (button && button->live()) button->show(how);
}
}  // namespace

Ref<Object> Widgets::pressed() { return state().pressed; }
void Widgets::cancelClick() { state().clickLost = true; }
void Widgets::reset() { state() = {}; }

Ref<Object> Widgets::under(const Object* except) {
  auto& cameras = Camera::all();
  for (size_t i = cameras.size(); i-- > 0;) {
    auto* camera = cameras[i];
    if (!camera->widgets) continue;
    vec2 at = camera->toWorld(Input::pointer()).xy();
    BoxCollider* top = nullptr;
    for (auto* c : BoxCollider::all()) {
      if (c->trigger || !camera->draws(c->object->layer) || !c->contains(at)) continue;
      if (except && isBelow(c->object, except)) continue;
      Panel* panel = Panel::of(c->object);
      if (auto window = panel ? panel->window() : std::nullopt; window && !window->contains(at)) continue;
      if (!top || orderOf(*c) >= orderOf(*top)) top = c;
    }
    if (top) return top->object;
  }
  return nullptr;
}

static void moveDrag(State& s) {
  auto camera = Camera::of(s.dragged->object->layer);
  if (!camera) return;
  vec3 at = camera->toWorld(Input::pointer());
  s.dragged->object->setPos({at.x, at.y, s.dragged->object->pos().z});
}

static void beginDrag(State& s) {
  if (!s.original->dragAllowed()) {
    s.original = nullptr;
    return;
  }
  s.dragged = s.original->copies ? world().clone(s.original->object)->get<DragItem>() : s.original;
  s.dragged->dragged = true;
  s.clickLost = true;
  moveDrag(s);
  s.dragged->dragStart();
}

static void endDrag(State& s) {
  moveDrag(s);
  Ref<Object> copy = s.dragged->copies ? s.dragged->object : nullptr;
  s.dragged->dragRelease(Widgets::under(s.dragged->object));
  if (s.dragged) s.dragged->dragEnd();
  if (s.dragged) s.dragged->dragged = false;
  world().destroy(copy);
  s.dragged = nullptr;
}

static void endPress(State& s, const Ref<Object>& hit) {
  look(s.pressed, hit == s.pressed ? Button::Hover : Button::Normal);
  raise(s.pressed, &Button::release);
  if (hit != s.pressed || !s.pressed || s.clickLost) return;
  raise(s.pressed, &Button::click);
  if (!s.pressed) return;
  if (s.lastClicked == s.pressed && s.clock - s.lastClickAt < doubleClickTime) {
    s.lastClicked = nullptr;
    raise(s.pressed, &Button::doubleClick);
  } else {
    s.lastClicked = s.pressed;
    s.lastClickAt = s.clock;
  }
}

void Widgets::step() {
  State& s = state();
  s.clock += double(World::frameTime);
  if (!Input::held()) {
    s.pressed = nullptr;
    s.original = nullptr;
  }
  Ref<Object> hit = under();
  if (hit != s.hovered) {
    if (s.hovered != s.pressed) look(s.hovered, Button::Normal);
    raise(s.hovered, &Button::out);
    s.hovered = hit;
    if (hit != s.pressed) look(hit, Button::Hover);
    raise(hit, &Button::over);
  }
  if (Input::down()) {
    s.pressed = hit;
    s.from = Input::pointer();
    s.clickLost = false;
    s.original = hit ? hit->get<DragItem>() : nullptr;
    look(hit, Button::Pressed);
    raise(hit, &Button::press);
  }
  bool moved = (Input::pointer() - s.from).length() > dragStart;
  if (s.original && !s.dragged && moved) world().attempt("drag", [&] { beginDrag(s); });
  if (s.dragged) moveDrag(s);
  if (!Input::up()) return;
  if (s.dragged) world().attempt("drop", [&] { endDrag(s); });
  if (s.pressed) endPress(s, hit);
}

// --- Button -----------------------------------------------------------------------------------------

void Button::created() {
  auto picture = object->get<Sprite>();
  if (normal.empty() && picture) normal = picture->sprite;
  if (auto visual = object->get<Visual>()) ownTint_ = visual->tint;
}

void Button::show(Look how) {
  auto picture = object->get<Sprite>();
  const std::string* name = how == Hover      ? &hover
                            : how == Pressed  ? &pressed
                            : how == Disabled ? &disabled
                                              : &normal;
  if (picture && !normal.empty()) picture->sprite = name->empty() ? normal : *name;
  auto visual = object->get<Visual>();
  if (!visual || !(hover_tint || pressed_tint)) return;
  if (look_ == Normal) ownTint_ = visual->tint;
  look_ = how;
  visual->tint = how == Hover     ? hover_tint.value_or(ownTint_)
                 : how == Pressed ? pressed_tint.value_or(ownTint_)
                                  : ownTint_;
}

void Button::setPictures(std::string normalName, std::string hoverName, std::string pressedName) {
  normal = std::move(normalName);
  hover = std::move(hoverName);
  pressed = std::move(pressedName);
  show(enabled() ? Normal : Disabled);
}

}  // namespace eng
