// What the pointer does in the city: who gets a tap, and how the town is panned and zoomed.
#include "city/TowerThrowAnimation.hpp"
#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "engine/platform/input.hpp"
#include "engine/ui/widgets.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/approach.hpp"
#include "worldmap/gm_Main.hpp"

using Control = zn_GameControl;

// The pointer has to travel farther than this before a press turns into a drag, so a slightly
// shaky tap stays a tap.
static constexpr float dragThreshold = 20;  // units of the town
static constexpr float closestZoom = 1.5f;

// --- who gets the pointer ---------------------------------------------------------------------------

static Ref<BoxCollider> boxUnderPointer(CityLayer layer) {
  auto camera = Camera::of(layer);
  // The pick takes a mask of layers, not a number: layer 11 becomes 1 << 11 = 2048. A layer
  // without a camera hits nothing.
  return camera ? Physics::pick(camera->toWorld(Input::pointer()).xy(), 1 << layer) : nullptr;
}

/// Tells the object that the pointer is on it; false when it is nothing that listens.
static bool handPointerTo(const Object* hit, bool mayClick = true) {
  auto listener = hit ? hit->get<MouseInteractiveColls>() : nullptr;
  if (!listener) return false;
  // Cleared before callCollision, so that the listener hears of the pointer but doesn't take it
  // for a tap.
  if (!mayClick) listener->isInsideAfterMouseDown = false;
  listener->callCollision();
  return true;
}
static bool handPointerTo(CityLayer layer, bool mayClick = true) {
  auto box = boxUnderPointer(layer);
  return box && handPointerTo(box->object, mayClick);
}

// Asks the claimants in order of precedence and stops at the first that takes the pointer: the
// tutorial, an open or pressed interface, the windows during a throw, the widgets, and last the
// global map or the town. A new claimant needs its right place in this order, because a later
// check is reached only when the earlier ones let the pointer through.
void zn_Level::touchListener() {
  if (!Input::held()) return;
  // The mark outlives the pinch until the next press, so fingers lifted one after the other don't
  // end in a tap.
  if (Input::down()) pinched = false;
  auto& control = *gamecontrol;
  if (TUTORIAL_MODE && boxUnderPointer(TutorialLayer)) {
    control.TUTORIAL_CLICKED = true;
    return;
  }
  if (control.GUIOpened) return;
  if (control.GUIClicked) return uicontrol->hideTooltips();
  if (control.GUIDown || control.GUIGM_CLICKED) return;
  if (tower_throw->inAnimation && handPointerTo(WindowsLayer)) return;
  if (Input::up()) uicontrol->hideTooltips();

  // A drag or a pinch ends on what it began on. That is no tap.
  bool mayClick = control.scrollstate != Control::Dragging && !pinched;
  // Whatever the interface shows keeps the pointer from what lies behind it.
  auto widget = Widgets::under();
  if (widget && widget->layer == TutorialLayer) return;  // the loading panel still covers them all
  bool onInterface = widget && widget->layer == InterfaceLayer;
  if (control.gamestate == Control::GlobalMap) {
    // On the global map a widget of the interface just shields what lies behind it. GLOBALMAP_DOWN
    // is raised only for a box that has a listener.
    auto box = onInterface ? nullptr : boxUnderPointer(GlobalMapLayer);
    if (box && box->object->get<MouseInteractiveColls>()) control.GLOBALMAP_DOWN = true;
    if (box) handPointerTo(box->object);
  } else if (onInterface) {
    handPointerTo(widget, mayClick);
  } else {
    handPointerTo(TownLayer, mayClick);
  }
}

// --- where the town stands --------------------------------------------------------------------------

void zn_Level::updateMapCameraSettings() {
  updateMapCameraSettingsForZoom();
  Rect seen = cam->cam->view();
  vec2 native = cam->cam->native;
  log("City camera real " + toText(seen.w) + "x" + toText(seen.h));
  log("City camera native " + toText(native.x) + "x" + toText(native.y));
}

// The town is moved, not the camera, so the bounds say how far its middle may shift. A town 3000
// wide in a view 1200 wide gives (3000 - 1200) / 2 = 900 to either side. A town smaller than the
// view gives 0 and stays centred.
void zn_Level::updateMapCameraSettingsForZoom() {
  // The callers may have just changed the zoom, so the layout has to be renewed before the view is
  // measured.
  cam->cam->layout();
  Rect seen = cam->cam->view(), town = city_map_collider->bounds();
  boundX = std::max(0.f, (town.w - seen.w) / 2);
  boundY = std::max(0.f, (town.h - seen.h) / 2);
  targetpos = withinBounds(targetpos);
  // A town parked at offStage is left alone; clamping would bring it back on stage.
  if (backMap->localPos().y < offStage) placeTown(backMap->localPos().xy());
}

vec2 zn_Level::withinBounds(vec2 p) const {
  return {std::clamp(p.x, -boundX, boundX), std::clamp(p.y, -boundY, boundY)};
}

void zn_Level::placeTown(vec2 p) { backMap->setLocalPos({withinBounds(p), backMap->localPos().z}); }

void zn_Level::rememberPlace() const {
  vec3 p = backMap->localPos();
  // Saves the point looked at, which is the opposite of the town's shift: a shift of -300 is saved
  // as 300. jumpToPosition and goToPosition negate it again.
  Saves::curSaves->cm_targetpos = {-p.x, -p.y, p.z};
}

void zn_Level::resetScaleImmediately() {
  cam->cam->zoom = 1;
  backMap->setLocalPos({0, gm_Main::self->onScreen ? offStage : 0, backMap->localPos().z});
  updateMapCameraSettingsForZoom();
}

void zn_Level::jumpToPosition(vec3 pos) {
  targetpos = withinBounds(pos.xy() * -1);
  placeTown(targetpos);
  finishForcedMoving();
}

void zn_Level::goToPosition(vec3 pos) {
  targetpos = withinBounds(pos.xy() * -1);
  Saves::curSaves->cm_smoothmoving = false;
  // The whole way is taken as the speed per second, so the trip lasts about a second at any
  // distance: 600 units away means 600 a second.
  moveSpeed = targetpos - withinBounds(backMap->localPos().xy());
  forced_moving = true;
}

void zn_Level::moveForced() {
  // Here moveSpeed is in units per second and is multiplied by dt; in panAndZoom it is in units
  // per frame.
  placeTown(stopAt(targetpos, withinBounds(backMap->localPos().xy() + moveSpeed * world().dt), moveSpeed));
  if (moveSpeed == vec2{}) finishForcedMoving();
}

void zn_Level::finishForcedMoving() {
  // The move is closed before the listeners are called, so that a goToPosition from one of them
  // isn't cancelled here.
  forced_moving = false;
  moveSpeed = {};
  rememberPlace();
  onMapMovedCaller(this);
}

void zn_Level::onMapMovedCaller(zn_Level* sender) {
  if (onMapMoved.empty()) return;
  log("Invocation mapMoved list " + toText(onMapMoved.size()));
  onMapMoved(sender);
  // Asked anew, since the listeners may have changed the list while they ran.
  log(onMapMoved.empty() ? "Invocation city map list is empty"
                         : "Invocation mapMoved list After " + toText(onMapMoved.size()));
}

// --- panning and zooming by hand --------------------------------------------------------------------

void zn_Level::panAndZoom() {
  if (forced_moving) return moveForced();
  auto touches = Input::touches();
  if (touches.size() == 2 && gamecontrol->scrollstate != Control::Blocked && !TUTORIAL_SCROLL_BLOCK) {
    pinch(touches[0], touches[1]);
  } else {
    // Forgets the distance, or the next pinch would compare itself with the end of this one.
    lastPinch.reset();
    if (touches.size() == 1 || Utilities::currentDevice == CurrentDevice::EDITOR) drag();
  }
  if (moveSpeed == vec2{}) return;
  placeTown(backMap->localPos().xy() + moveSpeed);
  // Loses a share of 2 * dt each frame: at dt = 0.02 it keeps 96%. Below 0.01 it is cut to zero,
  // which ends the fading.
  moveSpeed = moveSpeed.length() < 0.01f ? vec2{} : moveSpeed * (1 - 2 * world().dt);
}

void zn_Level::pinch(vec2 first, vec2 second) {
  moveSpeed = {};
  // Ends a drag that was under way. The finger that remains after a pinch finds the state Idle and
  // can't drag without a new press.
  letGo(true);
  pinched = true;
  float distance = (first - second).length();
  auto before = std::exchange(lastPinch, distance);
  // The first frame of a pinch has nothing to compare with and only notes the distance.
  if (!before) return;
  uicontrol->hideTooltips();
  if (distance == *before) return;
  // Only the direction of the fingers counts, not how fast they move; the rate comes from dt and
  // the constant.
  float step = (distance > *before ? 0.1f : -0.1f) * world().dt * Constants::ZOOM_SCROLL_FACTOR_SPEED;
  cam->cam->zoom = std::clamp(cam->cam->zoom + step, 1.f, closestZoom);
  updateMapCameraSettingsForZoom();
}

void zn_Level::drag() {
  int& state = gamecontrol->scrollstate;
  vec2 pointer = cam->CURRENT_SCREENTOWORLD.xy();
  // With both bounds at 0 the whole town is in view, so no drag begins.
  if (Input::down() && (boundX != 0 || boundY != 0) && state != Control::Blocked && !TUTORIAL_SCROLL_BLOCK) {
    mouseDownPos = pointer;
    state = Control::Pressed;
  }
  if (state == Control::Dragging) {
    // The town follows by the pointer's way since the last frame; mouseDownPos now holds the
    // previous position, not the press.
    moveSpeed = pointer - std::exchange(mouseDownPos, pointer);
  } else if (state == Control::Pressed && (pointer - mouseDownPos).length() > dragThreshold) {
    state = Control::Dragging;
    gamecontrol->deselect(true);
    // Measured from here on, so the town doesn't jump by the distance that was needed to pass the
    // threshold.
    mouseDownPos = pointer;
  }
  if (Input::up()) letGo(false);
}

// Resets Dragging to Idle, which touchListener reads to tell a drag from a tap, so it has to look
// before this runs in the frame of release. Blocked is kept.
void zn_Level::letGo(bool atOnce) {
  int& state = gamecontrol->scrollstate;
  gamecontrol->deselect(atOnce);
  if (state == Control::Dragging) {
    moveSpeed = {};
    rememberPlace();
  }
  if (state != Control::Blocked) state = Control::Idle;
}
