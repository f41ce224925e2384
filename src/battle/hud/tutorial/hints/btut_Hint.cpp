/*
 * Carries points from the camera that draws a target to the camera that draws the hints, by way of
 * the screen. A spot keeps its offset from its anchor and is worked out anew at each call of seen.
 */
#include "battle/hud/tutorial/hints/btut_Hint.hpp"

#include "battle/hud/tutorial/btut_Control.hpp"
#include "engine/draw/camera.hpp"
#include "shell/Utilities.hpp"

REGISTER(btut_Hint)
REGISTER(btut_Pointer)

static Ref<Camera> cameraOfHints() { return btut_Control::getCameraByLayer(15); }

btut_Spot::btut_Spot(vec3 point, Object* on) : anchor(on), offset(point - on->pos()), layer(on->layer) {}

btut_Spot btut_Spot::inField(vec2 point) {
  btut_Spot spot;
  spot.offset = point;
  return spot;
}

bool btut_Spot::hasCamera() const { return btut_Control::getCameraByLayer(layer); }

vec2 btut_Spot::seen() const {
  vec3 point = anchor ? anchor->pos() + offset : offset;
  auto from = btut_Control::getCameraByLayer(layer), to = cameraOfHints();
  return (from && to ? to->toWorld(from->toScreen(point)) : point).xy();
}

// In a view 1000 wide, a box of 200 has 400 of room to either side, so a middle 450 to the right
// is pulled back to 400. A box larger than the view gets no room and is centred.
vec2 btut_Spot::keptInView(vec2 middle, vec2 size) {
  auto camera = cameraOfHints();
  if (!camera) return middle;
  const Rect& view = camera->view();
  vec2 off = middle - view.middle();
  vec2 room{std::max(0.f, view.w - size.x) / 2, std::max(0.f, view.h - size.y) / 2};
  return view.middle() + vec2{std::clamp(off.x, -room.x, room.x), std::clamp(off.y, -room.y, room.y)};
}

float btut_Spot::fieldScale() { return (inField({1, 0}).seen() - inField({}).seen()).length(); }

void btut_Hint::hide() {
  setPosition({10000, 5000});
  object->setActive(false);
}

void btut_Pointer::onEnable() {
  hand->setActive(Utilities::isMobile());
  cursor->setActive(!Utilities::isMobile());
}
