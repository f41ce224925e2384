#pragma once
// What somebody does who knows nothing of a tutorial but where its overlay points, in the script language.
#include "city/zn_Level.hpp"
#include "engine/draw/camera.hpp"
#include "engine/draw/label.hpp"
#include "guidance/tutorial/overlay/gui_tutPanel.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

inline std::string pixelsOf(vec2 onOverlay) {
  vec2 at = Camera::of(15)->toScreen({onOverlay.x, onOverlay.y, 0});
  return toText(int(at.x)) + "," + toText(int(at.y));
}

inline std::string tapWhereSeen(const Object& thing) {
  return "tap " + pixelsOf(gui_tutBlackCover::placeOf(thing).middle());
}

/// Words of the town or the interface through which the frame runs. On the map names lie close together.
inline std::string wordsCutByTheFrame() {
  auto& overlay = *gui_tutPanel::self;
  Rect hole = overlay.cover->hole();
  int layer = overlay.arrow->target_transform->layer;
  if (layer == 11) return "";
  std::string cut;
  for (Object* root : world().roots())
    for (Label* word : root->all<Label>()) {
      if (word->object->layer != layer || !word->object->activeInScene()) continue;
      Rect seen = gui_tutBlackCover::placeOf(*word->object), inside = hole.within(seen);
      if (inside.w * inside.h > 0 && inside.w * inside.h < 0.99f * seen.w * seen.h) cut += word->text + " ";
    }
  return cut;
}

/// Words of the target's window, or of the town, the map and the interface, behind what is said.
inline std::string wordsUnderTheBubble() {
  auto& bubble = *gui_tutPanel::self->chartext;
  if (!bubble.object->active()) return "";
  Rect own = boundsBelow(bubble.object);
  bool inWindow = zn_ScreensControl::self->hasWindowsOnScreen();
  std::string hidden;
  for (Object* root : world().roots())
    for (Label* word : root->all<Label>()) {
      bool beside = (word->object->layer == 10) == inWindow && word->object->layer < 12;
      if (!beside || !word->object->activeInScene() || word->text.empty()) continue;
      Rect seen = gui_tutBlackCover::placeOf(*word->object), covered = own.within(seen);
      if (covered.w * covered.h > seen.w * seen.h / 10) hidden += word->text + " ";
    }
  return hidden;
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
