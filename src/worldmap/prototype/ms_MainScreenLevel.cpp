/*
 * Prepares the tiles, measures how far the picture may shift, and then in each frame asks the
 * tiles for taps before it reads the drag. That order matters: drag() leaves the Dragging state on
 * release, and a tile must still find that state to know that the release ended a drag.
 */
#include "worldmap/prototype/ms_MainScreenLevel.hpp"

#include "engine/draw/camera.hpp"
#include "engine/draw/visual.hpp"
#include "engine/platform/input.hpp"
#include "worldmap/prototype/ms_View.hpp"

REGISTER(ms_MainScreenLevel)

void ms_MainScreenLevel::start() {
  for (size_t i = 0; i < zones.size(); ++i) {
    zones[i]->initialize(this);
    zones[i]->index = int(i) + 1;
  }
  self = this;

  auto& camera = *Camera::of(0);
  Rect seen = camera.view();
  canPan_ = seen.w < camera.native.x;
  // Half of what the view leaves over on each axis: a native width of 1000 and a view of 800 allow
  // 100 units either way. The absolute value keeps the lower limit of the clamp below the upper
  // one.
  boundX = std::abs(camera.native.x - seen.w) / 2;
  boundY = std::abs(camera.native.y - seen.h) / 2;
  auto text = [](vec2 size) { return toText(size.x) + "x" + toText(size.y); };
  log("The camera '" + camera.preset() + "' sees " + text({seen.w, seen.h}) + " of " + text(camera.native) +
      " in " + text(Camera::pixels) + " pixels; bounds " + toText(boundX) + "," + toText(boundY));
  Rect land = boundsBelow(backMap);
  log("The map's picture is " + text({land.w, land.h}));

  if (opened_zone < 0) return;
  // The index must stand before setView, because the zone's view copies it and chooses its picture
  // by it.
  zone_.index = opened_zone;
  zone_.initialize(this);
  zone_.setView();
  zone_.loadZone();
}

void ms_MainScreenLevel::showSelectedZone(int index) {
  // Tiles count from 1, so the first loads "zone1", and a fourth tile would be ignored here.
  if (index < 0 || index > 3) return;
  log("Loading zone" + toText(index));
  world().loadScene("zone" + toText(index));
}

void ms_MainScreenLevel::frame() {
  for (auto& tile : zones) tile->vUpdate();
  drag();
  if (moveSpeed.x == 0 || moveSpeed.y == 0) return;
  vec3 at = backMap->localPos() + moveSpeed;
  backMap->setLocalPos({std::clamp(at.x, -boundX, boundX), std::clamp(at.y, -boundY, boundY), at.z});
  moveSpeed = moveSpeed * (1 - 2 * world().dt);
}

void ms_MainScreenLevel::drag() {
  constexpr float dragBegins = 20;
  vec2 pointer = Camera::of(0)->toWorld(Input::pointer()).xy();
  if (Input::down() && canPan_) {
    mouseDownPos = pointer;
    scrollstate = Pressed;
  } else if (Input::up()) {
    moveSpeed = {};
    scrollstate = Idle;
  } else if (scrollstate == Dragging) {
    moveSpeed = pointer - std::exchange(mouseDownPos, pointer);
  } else if (scrollstate == Pressed && (pointer - mouseDownPos).length() > dragBegins) {
    // Starting afresh from here keeps the threshold out of the movement: pressed at 0 and dragging
    // from 25, a pointer at 30 moves the picture by 5, not by 30.
    mouseDownPos = pointer;
    scrollstate = Dragging;
  }
}
