/*
 * Turns word that the pointer is over an object into press, release, click and leave events.
 * callCollision raises the first three; frame keeps the hit rectangle up to date and ends a press
 * once the pointer is outside it. The derived classes replace the choice of camera, and partly how
 * the pointer and the collider are read. start must come first, since it picks the camera, without
 * which frame does nothing.
 */
#include "shell/input/MouseInteractive.hpp"

#include "city/zn_Level.hpp"
#include "city/zone1Camera.hpp"
#include "engine/platform/input.hpp"

REGISTER(MouseInteractive)
REGISTER(MouseInteractiveColls)
REGISTER(MouseInteractiveIndependentColls)

static Ref<Camera> mainCamera() { return Camera::of(0); }

/// The object whose camera shows a layer; none for the layers of the main camera.
static const char* cameraOfLayer(int layer) {
  switch (layer) {
    case 8: return "cameraGUIqv7";
    case 9: return "cameraCarrier";
    case 10: return "cameraGuiWindows";
    case 11: return "cameraGlobalMap";
    case 14: return "TowerThrowCamera";
    default: return nullptr;
  }
}

// --- what all of them do ----------------------------------------------------------------------------

void MouseInteractive::start() {
  // A sprite or collider that was set beforehand is kept.
  if (!sp) sp = object->get<Sprite>();
  if (!boxCollider) boxCollider = object->get<BoxCollider>();
  cam = chooseCamera();
}

Ref<Camera> MouseInteractive::chooseCamera() {
  // Layer 11 belongs to the world map; if its camera can't be had, the main one serves.
  auto map = object->layer == 11 && zn_Level::self ? zn_Level::self->cameraGlobalMap : nullptr;
  return map ? map->actual_camera : mainCamera();
}

vec3 MouseInteractive::pointer() const { return cam->toWorld(Input::pointer()); }

void MouseInteractive::callCollision() {
  if (Input::down()) {
    onMouseDown(this);
    isInsideAfterMouseDown = true;
  } else if (Input::up()) {
    onMouseUp(this);
    // Needs a listener on onClick: without one onClickHandler isn't called, not even an overridden
    // one.
    if (!onClick.empty() && isInsideAfterMouseDown) onClickHandler();
  }
}

void MouseInteractive::frame() {
  if (!cam) return;
  // The collider goes before the sprite. A box with x = -1 and w = 2 on an object at 10 covers 9
  // to 11.
  if (boxCollider) {
    Rect box = colliderBox();
    vec3 at = object->pos();
    rectGlobal = {at.x + box.x, at.y + box.y, box.w, box.h};
  } else if (sp) {
    rectGlobal = boxIn(nullptr, sp->box(), sp->object);
  }
  if (!isInsideAfterMouseDown) return;
  vec3 at = pointer();
  const Rect& r = rectGlobal;
  // The left and lower limits count as inside, the others don't: with 9 to 11, 9 is in and 11 is
  // out.
  isInsideAfterMouseDown = at.x >= r.x && at.x < r.x + r.w && at.y >= r.y && at.y < r.y + r.h;
  if (!isInsideAfterMouseDown) onMouseOut(this);
}

// --- told by the city -------------------------------------------------------------------------------

void MouseInteractiveColls::start() {
  MouseInteractive::start();
  if (!dont_get_cached_boxcollider) updateColliderProperties();
}

// A layer with a named camera has no fallback: if that object is absent, cam stays null.
Ref<Camera> MouseInteractiveColls::chooseCamera() {
  const char* name = cameraOfLayer(object->layer);
  auto holder = name ? world().named(name) : Ref<Object>(mainCamera() ? mainCamera()->object : nullptr);
  if (!holder) return nullptr;
  cur_zone_camera = holder->get<zone1Camera>();
  return holder->get<Camera>();
}

vec3 MouseInteractiveColls::pointer() const {
  return cur_zone_camera ? cur_zone_camera->CURRENT_SCREENTOWORLD : MouseInteractive::pointer();
}

void MouseInteractiveColls::updateColliderProperties() {
  if (!boxCollider) return;
  Rect box = boxCollider->box();
  bcsize = {box.w, box.h};
  // Kept as centre and size; colliderBox turns it back: x = 1 and w = 4 give centre 3, and 3 - 4 /
  // 2 is 1 again.
  bccenter = {box.x + box.w / 2, box.y + box.h / 2};
}

Rect MouseInteractiveColls::colliderBox() {
  if (dont_get_cached_boxcollider) updateColliderProperties();
  return {bccenter.x - bcsize.x / 2, bccenter.y - bcsize.y / 2, bcsize.x, bcsize.y};
}

void MouseInteractiveColls::callCollision() {
  if (object->name.find("pos") != std::string::npos)
    log(std::string("CallCollision for snake ") + (Input::down() ? "True" : "False"));
  MouseInteractive::callCollision();
}

// --- on its own -------------------------------------------------------------------------------------

Ref<Camera> MouseInteractiveIndependentColls::chooseCamera() {
  int layer = object->layer;
  bool interface = layer >= 8 && layer <= 10;
  // One bit for the layer: layer 9 gives 1 << 9 = 512. Layers outside 8 to 10 give 1, the bit of
  // layer 0.
  flag = interface ? 1 << layer : 1;
  auto holder = interface ? world().named(cameraOfLayer(layer)) : nullptr;
  return interface ? (holder ? holder->get<Camera>() : nullptr) : mainCamera();
}

void MouseInteractiveIndependentColls::onClickHandler() {
  log("Called click " + object->name);
  MouseInteractive::onClickHandler();
}

void MouseInteractiveIndependentColls::frame() {
  if (auto hit = cam ? Physics::pick(pointer().xy(), flag) : nullptr) {
    if (Input::down()) log("Independent hit with " + cam->object->name + ": " + hit->object->name);
    // Reacts only if the pick returned its own collider. Done before the base frame, which then
    // checks a new press against the rectangle in the same frame.
    if (hit == boxCollider) callCollision();
  }
  MouseInteractive::frame();
}
