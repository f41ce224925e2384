// Panning and zooming the map: by the player's hand, and by moves that the game asks for.
#include "city/zone1Camera.hpp"
#include "engine/platform/input.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "shell/Utilities.hpp"
#include "shell/debug/gui_windDebug.hpp"
#include "shell/input/MouseInteractive.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/approach.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/scenery/gmGlobalEvent.hpp"

static constexpr float leastMapZoom = 0.8f, greatestMapZoom = 1.5f;
static constexpr float mapDragStart = 20;  // units

Camera& gm_Main::camera() const { return *cam->actual_camera; }

// One thing at a time moves the view, in this order: a forced move, a zoom reset, a due event, the
// player's hand. Whatever comes earlier shuts out the rest for that frame.
void gm_Main::stepView() {
  if (Camera::pixels != pixels_) updateMapCameraSettings();
  current_zoom_factor = camera().zoom;
  if (forcedMoving) {
    stepForcedMove();
  } else if (forcedScaling) {
    stepForcedScaling();
  } else if (auto event = runningEvent()) {
    // A tutorial would refuse the zoom reset that starts the event, and a window would hide it.
    if (!event->activated && mayZoom()) event->invoke();
  } else if (Utilities::isMobile()) {
    handleMobileControls();
  } else {
    handlePCControls();
  }
}

// --- where the map may stand --------------------------------------------------------------------------

void gm_Main::updateMapCameraSettings() {
  // `initialize` calls this even when it found no city and so set no camera.
  if (!cam || !cam->actual_camera) return;
  camera().layout();
  pixels_ = Camera::pixels;
  viewSize_ = pixels_ * (1 / camera().scale());
  updateMapCameraSettingsForZoom();
  gui_windDebug::setMainText("GM cameraRealRect: " + toText(viewSize_.x) + "x" + toText(viewSize_.y) +
                             "\n BoundX:" + toText(boundX) + "| boundY:" + toText(boundY));
}

void gm_Main::updateMapCameraSettingsForZoom() {
  // For a map 3000 wide and a view of 1920, zoom 1 hides 1080 and the bound is 540. At zoom 1.5
  // the view covers 1280, so the bound grows to 860. A view wider than the map gives 0, which
  // holds the map in the middle.
  vec2 hidden = layout.size - viewSize_ * (1 / camera().zoom);
  boundX = std::max(hidden.x / 2, 0.f);
  boundY = std::max(hidden.y / 2, 0.f);
  targetpos = withinBounds(targetpos);
  // Zooming out shrinks the bounds, so the present pan has to be clamped again or the map's edge
  // would come into view.
  panTo(pan());
}

vec2 gm_Main::withinBounds(vec2 at) const {
  return {std::clamp(at.x, -boundX, boundX), std::clamp(at.y, -boundY, boundY)};
}

void gm_Main::panTo(vec2 at) { backImg->setLocalPos({withinBounds(at), backImg->localPos().z}); }

void gm_Main::setZoom(float zoom) {
  camera().zoom = std::clamp(zoom, leastMapZoom, greatestMapZoom);
  updateMapCameraSettingsForZoom();
}

// Taking off both the map's position and its pan gives a place that stays the same however the map
// is panned or parked.
vec3 gm_Main::mapCoordinates(const Object& thing) const {
  return thing.pos() - object->pos() - backImg->localPos();
}

void gm_Main::rememberView() const { Saves::curSaves->gm_targetpos = pan() * -1; }

// --- moves that the game asks for ---------------------------------------------------------------------

void gm_Main::GoToPosition(vec3 place) {
  // To centre a place the background moves the opposite way: x 300 needs a pan of -300, or -200
  // when `boundX` is 200.
  targetpos = withinBounds(place.xy() * -1);
  Saves::curSaves->gm_smoothmoving = false;
  // The whole distance is the speed per second, so a far place takes no longer than a near one.
  moveSpeed = targetpos - pan();
  forcedMoving = true;
  if (scrollstate != Blocked) scrollstate = Idle;  // a drag that went on afterwards would jump
}

void gm_Main::stepForcedMove() {
  constexpr float atRest = 0.01f;
  // `stopAt` clears the speed of each axis as it arrives, and the move ends when both are at rest.
  // A target that is already reached ends it in the first step.
  panTo(stopAt(targetpos, withinBounds(pan() + moveSpeed * world().dt), moveSpeed));
  if (std::abs(moveSpeed.x) > atRest || std::abs(moveSpeed.y) > atRest) return;
  // Cleared before the listeners are told, so that one of them may start another move.
  forcedMoving = false;
  moveSpeed = {};
  finishForcedMoving();
}

void gm_Main::finishForcedMoving() {
  layNewRails();
  tellTutorial({"gmap_moving"});
  onMapMoved(this);
}

void gm_Main::jumpToPosition(vec3 place) {
  targetpos = withinBounds(place.xy() * -1);
  panTo(targetpos);
  forcedMoving = false;
  moveSpeed = {};
  tellTutorial({"gmap_moving"});
  layNewRails();
  onMapMoved(this);
}

// Refused during a tutorial block, a forced move or while hidden; `onMapScaled` then doesn't fire
// for this request.
void gm_Main::resetScale() {
  if (!TUTORIAL_SCROLL_BLOCK && !forcedMoving && onScreen) forcedScaling = true;
}

void gm_Main::stepForcedScaling() {
  float zoom = camera().zoom, step = Constants::ZOOM_SCROLL_FACTOR_BASIC * world().dt;
  // The step is cut off at 1, so the zoom lands on it exactly and the comparison can be trusted:
  // 1.03 with a step of 0.05 gives 1, not 0.98. Listeners hear of it one frame later.
  if (zoom != 1) return setZoom(zoom > 1 ? std::max(zoom - step, 1.f) : std::min(zoom + step, 1.f));
  forcedScaling = false;
  onMapScaled(this);
}

// --- the player's hand ----------------------------------------------------------------------------------

bool gm_Main::mayZoom() const {
  return !TUTORIAL_SCROLL_BLOCK && !zn_ScreensControl::self->hasWindowsOnScreen();
}

void gm_Main::handleMobileControls() {
  auto fingers = Input::touches();
  if (fingers.size() == 2 && mayZoom()) {
    pinch(fingers[0], fingers[1]);
  } else {
    // Forgetting the width makes the next pinch measure anew instead of comparing with an old one.
    // Three or more fingers neither zoom nor drag.
    pinchedWidth_.reset();
    if (fingers.size() < 2) drag();
  }
  glide();
}

void gm_Main::handlePCControls() {
  if (Input::wheel() != 0 && mayZoom()) {
    hideCityTooltips();
    setZoom(camera().zoom + Input::wheel() * world().dt * Constants::ZOOM_SCROLL_FACTOR_SPEED);
    mouseDownPos = camera().toWorld(Input::pointer()).xy();  // else a drag takes the zoom for a movement
  } else {
    drag();
  }
  glide();
}

void gm_Main::pinch(vec2 first, vec2 second) {
  constexpr float stride = 0.1f;
  moveSpeed = {};
  scrollstate = Idle;
  float width = (first - second).length();
  auto before = std::exchange(pinchedWidth_, width);
  // The first frame of a pinch only measures, and drops what the first finger had pressed.
  if (!before) return cancelPresses();
  hideCityTooltips();
  // Only the direction counts, not how far the fingers moved; resting fingers leave the zoom
  // alone.
  if (width == *before) return;
  setZoom(camera().zoom +
          (width > *before ? stride : -stride) * world().dt * Constants::ZOOM_SCROLL_FACTOR_SPEED);
}

void gm_Main::drag() {
  vec2 pointer = camera().toWorld(Input::pointer()).xy();
  // A press counts only if part of the map is hidden, as there is nothing to pan otherwise.
  if (Input::down() && (boundX != 0 || boundY != 0) && scrollstate != Blocked && !TUTORIAL_SCROLL_BLOCK) {
    mouseDownPos = pointer;
    scrollstate = Pressed;
  }
  // Covers both `Idle` and `Blocked`, which is below it.
  if (scrollstate <= Idle) return;
  if (Input::up() || !Input::held()) {
    letGo();
  } else if (scrollstate == Dragging) {
    // The way since the last frame becomes the speed, and `glide` applies it in this same frame.
    moveSpeed = pointer - std::exchange(mouseDownPos, pointer);
  } else if ((pointer - mouseDownPos).length() > mapDragStart) {
    // Up to `mapDragStart` the press may still be a tap. Beyond it the start is set anew, so the
    // map doesn't leap by the distance already covered.
    hideCityTooltips();
    cancelPresses();
    scrollstate = Dragging;
    mouseDownPos = pointer;
  }
}

// A released drag stops at once.
void gm_Main::letGo() {
  if (scrollstate == Dragging) moveSpeed = {};
  scrollstate = Idle;
}

void gm_Main::glide() {
  if (moveSpeed == vec2{}) return;
  panTo(pan() + moveSpeed);
  // The speed is per frame and fades by twice the frame time: at 0.02 seconds 96% is left. Below
  // 0.01 it becomes exactly zero, which ends the gliding.
  moveSpeed = moveSpeed.length() < 0.01f ? vec2{} : moveSpeed * (1 - 2 * world().dt);
}

/// What was pressed travels along under the pointer, and would take the end of a drag for a tap.
void gm_Main::cancelPresses() {
  // The flag is cleared as it is read, so only things that were really pressed hear `onMouseOut`.
  for (auto* thing : backImg->all<MouseInteractive>())
    if (std::exchange(thing->isInsideAfterMouseDown, false)) thing->onMouseOut(thing);
}
