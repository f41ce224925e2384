/*
 * Goes through all visuals of the present screen and describes what is wrong with them. Each
 * visual is first sifted: it must be shown and, if a window is open, belong to the topmost window
 * or to a tooltip. Labels and sprites then go to their own flawOf(), which returns the first flaw
 * found or an empty string. Positions are compared after boxIn() has brought them into common
 * coordinates, with a small slack. The checks rely on the sifting, since they use the camera of a
 * layer without asking whether there is one.
 */
#include "screens/inspection.hpp"

#include <regex>

#include "battle/rules/Main_Battle.hpp"
#include "engine/draw/camera.hpp"
#include "engine/draw/pages.hpp"
#include "engine/ui/widgets.hpp"
#include "shell/menu/gui_Authors.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/interface/tooltips/gui_ToolTip.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

namespace {

constexpr float readingSize = 26, slack = 4;  // units

// The slack widens the outer box on every side: with an outer left edge at 100, an inner one at 96
// still fits and one at 95 doesn't.
bool encloses(const Rect& outer, const Rect& inner) {
  return inner.x >= outer.x - slack && inner.x + inner.w <= outer.x + outer.w + slack &&
         inner.y >= outer.y - slack && inner.y + inner.h <= outer.y + outer.h + slack;
}

// What lies in a scrolling panel may be outside the view at the moment, so it isn't expected on
// the screen.
bool isInAList(const Object& o) {
  Panel* panel = Panel::of(&o);
  return panel && panel->visibleWindow();
}

/// Town and map reach beyond the screen, and so does what is parked until it slides in.
bool belongsOnScreen(const Object& o) {
  return !isInAList(o) && (o.getAbove<gui_windInterfaceWindow>() || o.getAbove<gui_ToolTip>());
}

// Needs a camera for the layer; isShown() has made sure of that for whatever flawsOnScreen()
// passes on.
bool isOnScreen(const Object& o, const Rect& box) { return encloses(Camera::of(o.layer)->view(), box); }

// --- texts ------------------------------------------------------------------------------------------

bool showsAnId(const Label& label) {
  // Matches an underscore between word characters, as in "msg_nothing", or a word that starts
  // small and has a capital further on, as in "btnOk". "Level" doesn't match.
  static const std::regex looksLikeOne(R"(\w_\w|\b[a-z]+[A-Z]\w*\b)");
  auto& texts = *LocalizationControl::self;
  // For static texts the object's name is the id, so they are judged by whether such an id exists
  // and not by what the label shows.
  if (label.object->get<loc_StaticText>())
    return std::ranges::none_of(texts.strings, [&](auto& text) { return text->id == label.object->name; });
  // The pattern is tried only on plain ASCII texts. The second test catches an id shown raw: if
  // looking up the shown text gives something else, the text was itself an id.
  bool isAscii = std::ranges::all_of(label.text, [](char c) { return (c & 0x80) == 0; });
  bool wasLookedUp = label.object->get<loc_DynamicText>() != nullptr;
  return (isAscii && std::regex_search(label.text, looksLikeOne)) ||
         (!wasLookedUp && texts.getTextById(label.text) != label.text);
}

/// A place for which no value was given is left out, so the text itself may not tell.
bool hasAnUnfilledPlace(const Label& label) {
  auto dynamic = label.object->get<loc_DynamicText>();
  if (label.text.find("###") != label.text.npos) return true;
  // When the label no longer shows what the lookup put there, its pattern says nothing about it.
  if (!dynamic || dynamic->curtext != label.text) return false;
  std::string pattern = LocalizationControl::self->getTextById(dynamic->curtextid);
  // Three signs make one place. A pattern with two places has six of them, so a single value
  // leaves one place unfilled.
  return size_t(std::ranges::count(pattern, '#')) / 3 > dynamic->vars.size();
}

/// The smallest plate, card or button that the middle of the label lies on.
std::optional<Rect> frameAround(const Label& label) {
  const Object& o = *label.object;
  vec2 middle = boxIn(nullptr, label.textBox(), &o).middle();
  // Climbs from the parent upwards and looks at each ancestor together with its children. The
  // first level with a fitting frame decides, and a panel ends the search even without one.
  for (const Object* above = o.parent(); above; above = above->parent()) {
    std::optional<Rect> frame;
    std::vector<const Object*> near{above};
    std::ranges::copy(above->children(), std::back_inserter(near));
    for (auto* other : near) {
      auto sprite = other->get<Sprite>();
      // Only pictures with borders count as frames. They must not have a greater depth than the
      // label and must be at least 1.2 times as high as its letters: 36 for a font of 30, which
      // leaves out thin strips.
      if (!sprite || !other->activeInScene() || !sprite->picture() || !sprite->picture()->borders.any() ||
          sprite->depth > label.depth || sprite->extent().y < label.shownFont() * 1.2f)
        continue;
      Rect box = boxIn(nullptr, sprite->box(), other);
      if (box.contains(middle) && (!frame || box.w * box.h < frame->w * frame->h)) frame = box;
    }
    if (frame || above->get<Panel>()) return frame;
  }
  return {};
}

// Only the first flaw is returned, so the order of the tests decides which one is reported when a
// label has several.
std::string flawOf(const Label& label) {
  const Object& o = *label.object;
  // The length of the transformed vertical axis, so scaling by any ancestor counts and turning
  // doesn't: a font of 20 under a scale of 1.5 is 30 units high.
  float size = label.shownFont() * std::hypot(o.world().c, o.world().d);
  Rect words = boxIn(nullptr, label.textBox(), &o);
  bool isOneLine = label.textSize().y < label.shownFont() * 2;
  if (showsAnId(label)) return "shows an id";
  if (hasAnUnfilledPlace(label)) return "has an unfilled place";
  // Half a unit is forgiven: 25.5 passes, while 25.4 is reported as 25.
  if (size < readingSize - 0.5f) return "is only " + toText(int(size)) + " units high";
  // A single line is measured only by its width; the height matters once the text wraps.
  if (label.textSize().x > label.box().w + slack ||
      (!isOneLine && label.textSize().y > label.box().h + slack))
    return "overflows its box";
  // Tilted labels skip this test, because the frame is an upright rectangle.
  if (auto frame = frameAround(label); frame && o.world().b == 0 && !encloses(*frame, words))
    return "sticks out of its frame";
  return belongsOnScreen(o) && !isOnScreen(o, words) ? "is off the screen" : "";
}

// --- pictures and buttons -----------------------------------------------------------------------------

/// Any other page is read only when it is first drawn, and its pictures blink in. A battle is given whole
/// folders.
bool isGivenAhead(const Picture& picture) {
  if (Main_Battle::self) return true;
  // Worked out once and kept for the whole run. The binary search needs these page numbers in
  // ascending order.
  static const auto given = pages().of(*world().tmpl("zone1"));
  return std::ranges::binary_search(given, picture.page);
}

std::string flawOf(const Sprite& sprite) {
  const Object& o = *sprite.object;
  if (!sprite.picture()) return "has no picture '" + sprite.sprite + "'";
  if (!isGivenAhead(*sprite.picture())) return "would show '" + sprite.sprite + "' late";
  // Only buttons must lie on the screen, as other pictures may reach beyond it. Buttons drawn with
  // the sprite "white" are excepted.
  bool isButton = o.get<Button>() && sprite.sprite != "white";
  bool isOff = isButton && belongsOnScreen(o) && !isOnScreen(o, boxIn(nullptr, sprite.box(), &o));
  return isOff ? "is off the screen" : "";
}

bool isShown(const Visual& visual) {
  const Object& o = *visual.object;
  bool isFolded = o.world().c == 0 && o.world().d == 0, isParked = o.getAbove<gui_Authors>() != nullptr;
  return o.world().alpha > 0 && visual.tint.a > 0 && Camera::of(o.layer) && !isFolded && !isParked;
}

std::string pathOf(const Object& o) {
  std::string path = o.name;
  const Object* above = o.parent();
  // At most two ancestors are put in front, which gives paths such as "message/button_ok/Label".
  for (int steps = 0; above && steps < 2; ++steps, above = above->parent()) path = above->name + "/" + path;
  return path;
}

}  // namespace

std::vector<std::string> flawsOnScreen() {
  auto manager = zn_ScreensControl::self;
  auto top = manager ? manager->getTopWindow() : nullptr;
  std::vector<std::string> flaws;
  for (auto* visual : Visual::all()) {
    const Object& o = *visual->object;
    if (!isShown(*visual)) continue;
    if (top && !o.isWithin(top->object) && !o.getAbove<gui_ToolTip>()) continue;
    // An empty label fails this test and isn't a sprite either, so it is passed over without a
    // complaint.
    if (auto* label = dynamic_cast<const Label*>(visual); label && !label->text.empty()) {
      if (auto flaw = flawOf(*label); !flaw.empty())
        flaws.push_back(pathOf(o) + " " + flaw + ": \"" + label->text + "\"");
    } else if (auto* sprite = dynamic_cast<const Sprite*>(visual)) {
      if (auto flaw = flawOf(*sprite); !flaw.empty()) flaws.push_back(pathOf(o) + " " + flaw);
    }
  }
  return flaws;
}
