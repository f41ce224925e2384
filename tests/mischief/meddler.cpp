/*
 * Plays random script commands against the running game, one deed at a time. A deed is chosen
 * first, usually with the screen position of a live collider; it is then noted in a short log, and
 * only after that played, so a deed that breaks something is already in the log. All chance comes
 * from one generator, which means that a seed repeats a run only while the number and order of the
 * draws stay the same.
 */
#include "mischief/meddler.hpp"

#include "campaign/hands.hpp"
#include "engine/draw/camera.hpp"
#include "engine/physics/physics.hpp"
#include "windows/common/gui_windYesNoBuyExit.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

using namespace keeper;

static std::string placeAt(vec2 pixels) { return toText(int(pixels.x)) + "," + toText(int(pixels.y)); }

// The braces fix the order of the two draws, x before y. Both sides of the screen must be at least
// one pixel, since upTo() divides by them.
std::string Meddler::anywhere() {
  return placeAt({float(upTo(size_t(Camera::pixels.x))), float(upTo(size_t(Camera::pixels.y)))});
}

/// Mostly on something that can be tapped, and in the top window when there is one.
std::string Meddler::somePlace() {
  auto top = zn_ScreensControl::self ? screens().getTopWindow() : nullptr;
  std::vector<std::string> places;
  for (BoxCollider* box : top ? top->object->all<BoxCollider>() : BoxCollider::all()) {
    auto camera = Camera::of(box->object->layer);
    if (!box->live() || !camera) continue;
    vec2 at = camera->toScreen({box->bounds().middle(), 0});
    if (Rect{0, 0, Camera::pixels.x, Camera::pixels.y}.contains(at)) places.push_back(placeAt(at));
  }
  // Without targets the first test decides alone, so no draw is spent and upTo() never divides by
  // zero. With targets, one time in ten still goes anywhere.
  return places.empty() || upTo(10) == 0 ? anywhere() : places[upTo(places.size())];
}

static bool isAskedToQuit() {
  auto top = zn_ScreensControl::self ? screens().getTopWindow() : nullptr;
  auto question = top ? top->object->get<gui_windYesNoBuyExit>() : nullptr;
  return question && question->windowType == gui_windYesNoBuyExit::Quit;
}

std::string Meddler::someDeed() {
  // While the quit question is open no tap is drawn, so none can land on its buttons.
  if (isAskedToQuit()) return "key escape";
  static constexpr const char* keys[] = {"escape", "escape", "tab", "space"};
  static constexpr const char* jumps[] = {"90", "20m", "5h", "2d", "-10m", "-1d"};
  static constexpr const char* sizes[] = {"1024x768", "1680x720", "1280x720"};
  if (upTo(250) == 0) return "restart";
  size_t kind = upTo(100);
  // Drawn even for deeds that need no place; moving it would change what every seed does.
  std::string place = somePlace();
  // The limits are cumulative: 58 in 100 are single taps, the next 12 double taps, then 10 drags,
  // 11 keys, 3 wheel turns, 2 pinches, 3 clock jumps and 1 change of size.
  if (kind < 58) return "tap " + place;
  if (kind < 70) return "tap " + place + "\ntap " + place;
  if (kind < 80) return "drag " + place + " " + somePlace() + " 5";
  if (kind < 91) return std::string("key ") + keys[upTo(4)];
  if (kind < 94) return upTo(2) ? "wheel 3" : "wheel -3";
  if (kind < 96) return upTo(2) ? "pinch 1.5 4" : "pinch 0.6 4";
  if (kind < 99) return std::string("clock ") + jumps[upTo(6)];
  return std::string("size ") + sizes[upTo(3)];
}

void Meddler::act() {
  std::string deed = someDeed();
  // The length tested is the one before this deed is added. Above 600 characters the first 60 go,
  // so the oldest line may begin in its middle.
  lastDeeds_ = (lastDeeds_ + topWindow() + ": " + deed + "\n").substr(lastDeeds_.size() > 600 ? 60 : 0);
  play(deed + "\nwait " + toText(upTo(4) == 0 ? 25 : int(upTo(6))));
}
