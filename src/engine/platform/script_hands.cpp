// What a script does with pointer, fingers and keys.
#include "engine/core/world.hpp"
#include "engine/draw/camera.hpp"
#include "engine/physics/physics.hpp"
#include "engine/platform/input.hpp"
#include "engine/platform/script_parts.hpp"
#include "engine/ui/layout.hpp"
#include "engine/ui/widgets.hpp"

namespace eng::scripting {

namespace {

void pressAt(vec2 at, bool down) {
  // The move comes first because pressButton() records the position reported last.
  Input::movePointer(at);
  Input::pressButton(down);
  playFrame();
}

void slide(vec2 from, vec2 to, int frames) {
  // Starts one step along and ends exactly on `to`: from 0 to 100 in 4 frames gives 25, 50, 75,
  // 100. With equal ends the pointer rests for that many frames.
  for (int i = 1; i <= frames; ++i) {
    Input::movePointer(from + (to - from) * (float(i) / float(frames)));
    playFrame();
  }
}

/// Cameras by their order, and within one the panels by their depth.
std::pair<int, int> heightOf(const Object& o) {
  Panel* panel = Panel::of(&o);
  // The camera's order decides first, the panel's depth only between equals. The object's layer
  // must have a camera.
  return {Camera::of(o.layer)->order, panel ? panel->depth : 0};
}

// --- bringing into view -----------------------------------------------------------------------------

/// A point of the picture from which this way can be gone, with no widget above the object's own ground.
std::optional<vec2> freeGround(const Object& o, vec2 way) {
  for (vec2 aside : {vec2{}, {0, 0.12f}, {0, -0.12f}, {0.15f, 0}, {-0.15f, 0}}) {
    // Centres the drag on the picture: at 1600 by 1000 a way of (200, 0) runs from (700, 500) to
    // (900, 500). The offsets are shares of the height, so 0.12 is 120 pixels here. Only the
    // starting point is tested for widgets.
    vec2 from = (Camera::pixels - way) * 0.5f + aside * Camera::pixels.y;
    if (auto top = Widgets::at(from); !top || (heightOf(*top) <= heightOf(o) && !top->get<DragItem>()))
      return from;
  }
  return {};
}

/// Drags the ground as a player would, until the object can be tapped or comes no nearer.
void panTo(const Ref<Object>& o) {
  constexpr float leastWay = 40;  // pixels; less might count as a tap
  while (!hindrance(*o).empty()) {
    vec2 before = *onScreen(*o), way = Camera::pixels * 0.5f - before;
    if (way.length() < leastWay) return;
    // One drag covers at most 0.4 of the picture's height, 400 pixels at 1000; longer ways take
    // several rounds.
    way = way * std::min(1.f, Camera::pixels.y * 0.4f / way.length());
    auto from = freeGround(*o, way);
    if (!from) return;
    pressAt(*from, true);
    slide(*from, *from + way, 12);
    slide(*from + way, *from + way, 3);  // at rest, so that nothing glides on
    pressAt(*from + way, false);
    playFrame();
    vec2 middle = Camera::pixels * 0.5f;
    // Each further round must have brought the object at least 2 pixels nearer the middle, so the
    // loop ends even at the edge of the ground.
    if ((*onScreen(*o) - middle).length() > (before - middle).length() - 2) return;
  }
}

void reveal(const Ref<Object>& o) {
  auto camera = Camera::of(o->layer);
  if (!camera || !o->activeInScene() || hindrance(*o).empty()) return;
  // Lists are asked from the innermost outwards, so that nested ones each do their part.
  for (Object* above = o->parent(); above; above = above->parent())
    if (auto list = above->get<ScrollView>()) list->reveal(o);
  // A button in a panel under a widget camera is left to its lists. Panning presses the pointer
  // itself, so it is also left out while a press is being held.
  bool onTheGround = !camera->widgets || !o->get<Button>() || !Panel::of(o);
  if (onTheGround && !Input::held()) panTo(o);
}

// --- places -----------------------------------------------------------------------------------------

Object* firstTappable(const std::string& name) {
  // The names come sorted by likelihood, so this is the likeliest of those that can be tapped.
  for (auto* o : objectsNamed(name))
    if (hindrance(*o).empty()) return o;
  return nullptr;
}

std::optional<vec2> pointOf(const std::string& text) {
  auto comma = text.find(',');
  // A comma alone makes it a point: "120,80" is x 120, y 80, and an object with a comma in its
  // name can't be reached this way.
  if (comma == text.npos) return {};
  return vec2{number<float>(text.substr(0, comma)), number<float>(text.substr(comma + 1))};
}

/// Where to press; the pointer has arrived there when the target is a button.
vec2 aim(const std::string& name) {
  if (auto point = pointOf(name)) return *point;
  Ref<Object> o = firstTappable(name);
  // With none tappable, the likeliest is taken all the same: reveal() may bring it into view, and
  // if not, the failure can say what hinders it.
  if (!o) o = Script::objectNamed(name);
  reveal(o);
  if (auto at = onScreen(*o); at && o->get<Button>()) slide(*at, *at, 1);
  // Tested after the pointer has rested there for a frame, since that frame may have changed the
  // picture; the position is read anew for the same reason.
  if (auto why = hindrance(*o); !why.empty()) fail("'" + name + "' " + why);
  return *onScreen(*o);
}

/// Where to go, whatever lies there.
vec2 destination(const std::string& name) {
  if (auto point = pointOf(name)) return *point;
  auto o = Script::objectNamed(name);
  // Being covered doesn't matter here. hindrance() makes the same tests first, so it has a reason
  // to give in each of these cases.
  if (!o->activeInScene() || !inPicture(*o)) fail("'" + name + "' " + hindrance(*o));
  return *onScreen(*o);
}

/// "X Y" is as good as "X,Y".
std::string placeIn(const Words& words) {
  return words.size() >= 2 ? words[0] + "," + words[1] : word(words);
}

// --- commands ---------------------------------------------------------------------------------------

void tap(const Words& words) {
  vec2 at = aim(placeIn(words));
  pressAt(at, true);
  pressAt(at, false);
}

void drag(const Words& words) {
  // The destination is looked up after aim(), which may have panned the picture, and before the
  // press.
  vec2 from = aim(word(words)), to = destination(word(words, 1));
  pressAt(from, true);
  slide(from, to, numberOr(words, 2, 20));
  pressAt(to, false);
}

void pinch(const Words& words) {
  float factor = number<float>(word(words));
  // At least one, as the steps are divided by it.
  int frames = std::max(1, numberOr(words, 1, 20));
  auto fingers = [](float apart, bool down) {
    // The fingers start 0.3 of the height apart, 300 pixels at 1000; factor 2 ends at 600. Finger
    // 1 comes down first, so with no other finger down it is the one that leads the pointer.
    vec2 half{Camera::pixels.y * 0.15f * apart, 0};
    Input::touch(1, Camera::pixels * 0.5f - half, down);
    Input::touch(2, Camera::pixels * 0.5f + half, down);
    playFrame();
  };
  for (int i = 0; i <= frames; ++i) fingers(std::lerp(1.f, factor, float(i) / float(frames)), true);
  fingers(factor, false);
}

void waitFor(const Words& words) {
  int most = numberOr(words, 1, 1800);
  std::optional<std::pair<vec2, float>> before;
  for (int i = 0; i < most; ++i) {
    auto* o = firstTappable(word(words));
    auto now = o ? std::optional(std::pair(*onScreen(*o), o->world().alpha)) : std::nullopt;
    // At rest means the same point and the same alpha in two looks with a frame between, so at
    // least one frame passes.
    if (now && now == before) return;
    before = now;
    playFrame();
  }
  if (!before) fail("after " + toText(most) + " frames it " + hindrance(*Script::objectNamed(word(words))));
}

int keyNamed(const std::string& name) {
  static const std::map<std::string, int> names{{"escape", KeyEscape},
                                                {"tab", KeyTab},
                                                {"space", KeySpace},
                                                {"return", KeyReturn},
                                                {"backspace", KeyBackspace}};
  auto found = names.find(name);
  if (found != names.end()) return found->second;
  if (name.size() != 1) fail("unknown key '" + name + "'");
  // A single character is its own key code and is passed on as it stands.
  return name[0];
}

void strikeKey(const Words& words) {
  // A frame for each half, so that keyDown() answers in the first and take() in the second.
  for (bool down : {true, false}) {
    Input::pressKey(keyNamed(word(words)), down);
    playFrame();
  }
}

}  // namespace

// Says why the object can't be tapped; empty when it can. The order matters: the later tests use
// the camera and the screen point that the earlier ones have made sure of.
std::string hindrance(const Object& o) {
  if (!o.activeInScene()) return "is not active";
  auto camera = Camera::of(o.layer);
  if (!camera) return "is shown by no camera";
  if (!inPicture(o)) return "is outside the picture";
  vec2 at = *onScreen(o);
  Panel* panel = Panel::of(&o);
  if (auto window = panel ? panel->visibleWindow() : std::nullopt;
      window && !window->contains(camera->toWorld(at).xy()))
    return "is outside its panel";
  auto top = Widgets::at(at);
  // A button must itself be the topmost widget at its point, so even a child widget above it
  // covers it; "nothing" is named when no widget answers there. Anything else is covered only by a
  // higher widget that is neither inside it nor around it.
  bool covered = camera->widgets && o.get<Button>()
                     ? top.get() != &o
                     : top && !top->isWithin(&o) && !o.isWithin(top) && heightOf(*top) > heightOf(o);
  return covered ? "is covered by '" + (top ? top->name : "nothing") + "'" : "";
}

Commands handCommands() {
  return {
      {"tap", tap},
      {"tap?",
       [](auto& w) {
         // Looks at the present picture without revealing anything, so what would first have to be
         // scrolled into view is passed over.
         if (firstTappable(word(w))) tap(w);
       }},
      {"press", [](auto& w) { pressAt(aim(placeIn(w)), true); }},
      {"move",
       [](auto& w) {
         Input::movePointer(destination(placeIn(w)));
         playFrame();
       }},
      {"release",
       [](auto&) {
         Input::pressButton(false);
         playFrame();
       }},
      {"drag", drag},
      {"reveal", [](auto& w) { reveal(Script::objectNamed(word(w))); }},
      {"pinch", pinch},
      {"wait-for", waitFor},
      {"key", strikeKey},
      {"wheel",
       [](auto& w) {
         Input::turnWheel(number<float>(word(w)));
         playFrame();
       }},
  };
}

}  // namespace eng::scripting
