/*
 * Turns the pointer's state into hovers, presses, clicks, double clicks and drags on the widget
 * under it. Each step finds the topmost collider, updates the hover, begins a press, lets a press
 * that moves far enough try to become a drag, and on release ends the drag before the press. One
 * Pointer record carries all this from frame to frame, and calls from outside such as cancelClick
 * write to it too. Events reach only buttons that are live.
 */
#include "engine/ui/widgets.hpp"

#include "engine/core/world.hpp"
#include "engine/draw/camera.hpp"
#include "engine/physics/physics.hpp"
#include "engine/platform/input.hpp"
#include "engine/ui/layout.hpp"

namespace eng {

REGISTER(Button)
REGISTER(DragItem)

static constexpr float dragStart = 8;           // pixels
static constexpr double doubleClickTime = 0.5;  // seconds, whatever the battle's speed
static constexpr int dragDepth = 1'000'000;

namespace {
struct Pointer {
  Ref<Object> pressed, hovered;
  Ref<Object> clicked, clickedPanel;  // by the last click; none when it went to the town behind them all
  vec2 clickedPlace;
  double clock = 0, clickedAt = -1;
  bool halfDouble = false;  // the next click on the same makes a double click
  vec2 from;
  bool clickLost = false, moved = false, dragging = false;
  Ref<DragItem> dragged;
  Ref<Object> dragRoot;
};
Pointer& pointer() {
  static Pointer all;
  return all;
}

// Compared from left to right: the panel's depth, the visual's own depth, then z, where the
// smaller is in front, then the larger born().
auto orderOf(const BoxCollider& c) {
  auto visual = c.object->get<Visual>();
  Panel* panel = Panel::of(c.object);
  return std::tuple(panel ? panel->depth : 0, visual ? visual->depth : 0, -c.object->pos().z,
                    visual ? visual->born() : 0);
}
bool canBeHit(const Object& o, vec2 at) {
  Panel* panel = Panel::of(&o);
  auto window = panel ? panel->visibleWindow() : std::nullopt;
  return o.world().alpha > 0 && (!window || window->contains(at));
}
void raise(const Ref<Object>& o, Bind Button::*event) {
  Button* button = o ? o->get<Button>() : nullptr;
  if (button && button->live()) world().attempt("'" + o->name + "'", [=] { (button->*event)(); });
}
void look(const Ref<Object>& o, Button::Look how) {
  auto button = o ? o->get<Button>() : nullptr;
  if (button && button->live()) button->show(how);
}
}  // namespace

Ref<Object> Widgets::pressed() { return pointer().pressed; }
void Widgets::cancelClick() { pointer().clickLost = true; }
bool Widgets::swiping() { return pointer().moved && !pointer().dragging; }
void Widgets::reset() { pointer() = {}; }

Ref<Object> Widgets::under(const Object* except) { return at(Input::pointer(), except); }

Ref<Object> Widgets::at(vec2 screen, const Object* except) {
  auto& cameras = Camera::all();
  // Goes from the last camera to the first, and the first with a hit decides; depth is compared
  // only within one camera.
  for (size_t i = cameras.size(); i-- > 0;) {
    auto* camera = cameras[i];
    if (!camera->widgets) continue;
    vec2 point = camera->toWorld(screen).xy();
    BoxCollider* top = nullptr;
    for (auto* c : BoxCollider::all()) {
      if (c->trigger || !camera->draws(c->object->layer) || !c->contains(point)) continue;
      if ((except && c->object->isWithin(except)) || !canBeHit(*c->object, point)) continue;
      if (!top || orderOf(*c) >= orderOf(*top)) top = c;
    }
    if (top) return top->object;
  }
  return nullptr;
}

// Tells whether input such as the wheel may go to a panel although something else is on top. It
// may if that lies within the panel, on no panel, under a camera of lower order or on a panel of
// less depth. At equal depth the panel must lie within the covering one.
bool Widgets::reaches(const Panel& panel) {
  auto camera = Camera::of(panel.object->layer);
  if (!camera || !canBeHit(*panel.object, camera->toWorld(Input::pointer()).xy())) return false;
  auto top = under();
  if (!top || top->isWithin(panel.object)) return true;
  if (auto other = Camera::of(top->layer); other != camera) return other->order < camera->order;
  Panel* cover = Panel::of(top);
  return !cover || cover->depth < panel.depth ||
         (cover->depth == panel.depth && panel.object->isWithin(cover->object));
}

static void moveDrag(Pointer& s) {
  auto camera = Camera::of(s.dragged->object->layer);
  if (!camera) return;
  vec3 at = camera->toWorld(Input::pointer());
  s.dragged->object->setPos({at.x, at.y, s.dragged->object->pos().z});
}

/// Takes the copy out of its list, in the size that it has there, and returns what it now hangs on.
static Ref<Object> lift(Object& copy) {
  Panel* panel = Panel::of(copy.parent());
  auto root = world().make("drag root", panel ? panel->object : copy.parent());
  auto top = root->add<Panel>();
  top->depth = dragDepth;
  top->unclipped = true;
  // One unit of the copy's old parent, measured in the root: where the list is drawn at half the
  // root's size, this is 0.5.
  Rect unit = boxIn(root, {0, 0, 1, 1}, copy.parent());
  root->setScale({unit.w, unit.h});
  copy.setParent(root, true);
  for (auto* inner : copy.all<Panel>()) inner->depth += dragDepth;
  return root;
}

static void beginDrag(Pointer& s) {
  auto item = s.pressed->get<DragItem>();
  auto scroll = s.pressed->get<DragScroll>();
  // The scroll view is asked before dragAllowed, so a swipe along the list never gets as far as
  // asking the item.
  if (!item || !item->live() || (scroll && scroll->takes(Input::pointer() - s.from)) || !item->dragAllowed())
    return;
  s.dragged = item;
  if (item->copies) {
    s.dragged = world().clone(item->object)->get<DragItem>();
    s.dragged->draggedFrom = item;
    s.dragRoot = lift(*s.dragged->object);
  }
  s.dragged->dragged = s.dragging = s.clickLost = true;
  moveDrag(s);
  s.dragged->dragStart();
}

static void endDrag(Pointer& s) {
  // The reference is tested again before each step, as the handler before it can empty it, for
  // instance through Widgets::reset.
  if (s.dragged) world().attempt("drop", [&] { s.dragged->dragRelease(Widgets::under(s.dragged->object)); });
  if (s.dragged) world().attempt("drop", [&] { s.dragged->dragEnd(); });
  if (s.dragged) s.dragged->dragged = false;
  s.dragged = nullptr;
  world().destroy(s.dragRoot);
}

static void hoverOver(Pointer& s, const Ref<Object>& hit) {
  if (hit == s.hovered) return;
  // The pressed widget keeps its pressed look while the pointer is elsewhere; endPress sets it
  // back.
  if (s.hovered != s.pressed) look(s.hovered, Button::Normal);
  raise(s.hovered, &Button::out);
  s.hovered = hit;
  if (hit != s.pressed) look(hit, Button::Hover);
  raise(hit, &Button::over);
}

static Ref<Object> panelOf(const Ref<Object>& widget) {
  Panel* panel = Panel::of(widget);
  return panel ? panel->object : nullptr;
}

static bool hasJustClicked(const Pointer& s) { return s.clock - s.clickedAt < doubleClickTime; }
/// A finger rarely comes down twice on the same pixels.
static bool isBackAtClick(const Pointer& s) {
  // With a hovering pointer 8 pixels are allowed; otherwise a pixels.y of 1080 allows 60.
  return (Input::pointer() - s.clickedPlace).length() <=
         (Input::hovers() ? dragStart : Camera::pixels.y / 18);
}

/// The second half of a double click is not for the window or tooltip that the first has brought up or
/// uncovered: it would buy something unasked.
static bool isLeftOver(const Pointer& s) {
  // Needs three things: a click less than half a second ago, the pointer near its place, and now a
  // widget there on another panel. A second click on the same panel passes.
  if (!hasJustClicked(s) || !isBackAtClick(s)) return false;
  Ref<Object> now = Widgets::at(s.clickedPlace);
  return now && panelOf(now) != s.clickedPanel;
}

static void endPress(Pointer& s, const Ref<Object>& hit) {
  look(s.pressed, hit == s.pressed && Input::hovers() ? Button::Hover : Button::Normal);
  raise(s.pressed, &Button::release);
  if (hit != s.pressed || s.clickLost) return;
  // Four quick clicks on one widget make two double clicks, not three, as the second click clears
  // halfDouble.
  bool second = s.halfDouble && s.clicked == s.pressed && hasJustClicked(s);
  s.halfDouble = !second;
  // Noted before the click is raised, since its handler may change which panel the widget hangs
  // on.
  s.clicked = s.pressed;
  s.clickedPanel = panelOf(s.pressed);
  s.clickedPlace = Input::pointer();
  s.clickedAt = s.clock;
  raise(s.pressed, &Button::click);
  if (second) raise(s.pressed, &Button::doubleClick);
}

void Widgets::step() {
  Pointer& s = pointer();
  s.clock += double(World::frameTime);
  if (!Input::held()) s.pressed = nullptr;
  // The copy being carried is left out, or it would hide the widget beneath it.
  Ref<Object> hit = under(s.dragRoot);
  if (Input::down() && isLeftOver(s)) Input::dropPress();
  // A pointer that can't hover counts as over a widget only as it comes down, and then while it
  // stays on the pressed one.
  hoverOver(s, Input::hovers() || Input::down() || (Input::held() && hit == s.pressed) ? hit : nullptr);
  if (Input::down()) {
    s.pressed = hit;
    s.from = Input::pointer();
    s.clickLost = s.moved = s.dragging = false;
    look(hit, Button::Pressed);
    raise(hit, &Button::press);
  }
  if (s.pressed && Input::touches().size() > 1) s.clickLost = true;
  if (s.pressed && !s.moved && (Input::pointer() - s.from).length() > dragStart) {
    s.moved = true;
    world().attempt("drag", [&] { beginDrag(s); });
  }
  if (s.dragged) moveDrag(s);
  if (!Input::up()) return;
  // Comes before endPress, which finds clickLost set by beginDrag: a drag ends in a release but no
  // click.
  if (s.dragging) endDrag(s);
  endPress(s, hit);
}

// --- Button -----------------------------------------------------------------------------------------

void Button::created() {
  auto picture = object->get<Sprite>();
  bool changes = !hover.empty() || !pressed.empty() || !disabled.empty();
  // Without other pictures normal stays empty, and show then leaves the sprite alone.
  if (normal.empty() && picture && changes) normal = picture->sprite;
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
  // Read anew on leaving Normal, so a tint set in the meantime is the one that comes back.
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
