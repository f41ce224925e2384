#pragma once
// What somebody does who knows nothing of a tutorial but where its overlay points, in the script language.
#include "city/zn_Level.hpp"
#include "engine/draw/camera.hpp"
#include "guidance/tutorial/overlay/gui_tutPanel.hpp"
#include "worldmap/gm_Main.hpp"

inline std::string pixelsOf(vec2 onOverlay) {
  vec2 at = Camera::of(15)->toScreen({onOverlay.x, onOverlay.y, 0});
  return toText(int(at.x)) + "," + toText(int(at.y));
}

inline std::string tapWhereSeen(const Object& thing) {
  return "tap " + pixelsOf(gui_tutBlackCover::placeOf(thing).middle());
}

inline bool isOverlayAtRest() {
  return gui_tutPanel::self->isPointing() && !gm_Main::self->forcedMoving && !zn_Level::self->forced_moving;
}

inline std::string whatTheOverlayAsks() {
  auto& overlay = *gui_tutPanel::self;
  if (auto& hand = *overlay.hand_details; hand.target) {
    vec2 from = hand.object->pos().xy();
    return "drag " + pixelsOf(from) + " " + pixelsOf(from + hand.handpos->to.xy());
  }
  if (auto& target = overlay.arrow->target_transform) return tapWhereSeen(*target);
  return "tap " + pixelsOf(overlay.cover->hole().middle());
}
