/*
 * Darkens the screen around a hole that stays on a target, whichever camera draws that target.
 * loadAndPosition stores what to show, and follow then recomputes the hole, moves the fade on by
 * one frame and lays the sheets around it. placeOf does the conversion between cameras, and the
 * other overlay pieces use it too. A target outside the middle of the screen makes follow ask the
 * town or the map to scroll there.
 */
#include "guidance/tutorial/overlay/gui_tutBlackCover.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "engine/ui/layout.hpp"
#include "shell/Utilities.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gui_tutBlackCover)

static constexpr int overlayLayer = 15, mapLayer = 11;

Rect gui_tutBlackCover::screen() { return Camera::of(overlayLayer)->view(); }

Rect gui_tutBlackCover::placeOf(const Object& target) {
  auto box = target.get<BoxCollider>();
  auto word = target.get<Label>();
  Rect own = box ? box->bounds() : word ? boxIn(nullptr, word->textBox(), &target) : boundsBelow(&target);
  // Something without a width counts as a point at its own position, so the hole still gets its
  // margin: 24 by 24.
  if (own.w <= 0) own = {target.pos().x, target.pos().y, 0, 0};
  auto seen = [&](float x, float y) {
    // The target's camera gives the place on the screen, and the overlay's camera turns that back
    // into overlay units.
    return Camera::of(overlayLayer)->toWorld(getCameraByLayer(target.layer)->toScreen({x, y, 0})).xy();
  };
  vec2 from = seen(own.x, own.y), to = seen(own.x + own.w, own.y + own.h);
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

void gui_tutBlackCover::loadAndPosition(Object* target, float scale, bool dark, Object* word) {
  if (target && !getCameraByLayer(target->layer)) return logError("error camera not found");
  target_ = target;
  word_ = word;
  scale_ = scale;
  dark_ = dark;
  follow();
}

static void lay(Sprite& sheet, Rect over, float alpha) {
  sheet.object->setLocalPos({over.middle().x, over.middle().y, 0});
  sheet.size = {over.w, over.h};
  sheet.object->setActive(over.h > 0);  // no size would mean the natural one
  sheet.tint.a = alpha;
}

void gui_tutBlackCover::follow() {
  constexpr float far = 6000, margin = 12, fadeTime = 0.25f;
  hole_ = {};
  if (isOpen()) {
    if (auto list = target_->getAbove<ScrollView>()) list->reveal(target_);  // wheel and swipes carry it off
    Rect seen = placeOf(*target_);
    if (word_ && word_->activeInScene()) seen = seen.joined(placeOf(*word_));
    // Half the hole, measured from the middle: a target of 100 by 60 at scale 1 gives 62 by 42, so
    // a hole of 124 by 84.
    vec2 half = vec2{seen.w, seen.h} * (scale_ / 2) + vec2{margin, margin};
    hole_ = {seen.middle().x - half.x, seen.middle().y - half.y, 2 * half.x, 2 * half.y};
    bringIntoView();
  }
  // Runs with or without a target, so that the dark can still fade out after hide. A frame of 0.05
  // s changes it by 0.2.
  darkness_ = std::clamp(darkness_ + (dark_ ? world().dt : -world().dt) / fadeTime, 0.f, 1.f);
  float alpha = darkness_ * (Utilities::isPC() ? 0.35f : 0.65f);
  auto [x, y, w, h] = hole_;
  // With an empty hole the top and bottom sheets meet at y = 0 and cover everything, while the
  // side sheets have no height and are switched off.
  lay(*top_side_sprite, {-far, y + h, 2 * far, far}, alpha);
  lay(*bottom_side_sprite, {-far, y - far, 2 * far, far}, alpha);
  lay(*left_side_sprite, {x - far, y, far, h}, alpha);
  lay(*right_side_sprite, {x + w, y, far, h}, alpha);
  constexpr float glow = 22;  // of the edge's picture, outside the hole
  lay(*square_sprite, h > 0 ? Rect{x - glow, y - glow, w + 2 * glow, h + 2 * glow} : Rect{}, darkness_);
}

/// The player can't pan during a step, so a building or a train that is out of sight is fetched.
void gui_tutBlackCover::bringIntoView() const {
  Rect all = screen();
  Rect clear = {all.x + 0.12f * all.w, all.y + 0.17f * all.h, 0.76f * all.w, 0.66f * all.h};  // of the planks
  // Only the hole's middle counts. On a screen of 1000 by 600 that starts at 0, 0 it has to lie
  // within 120 to 880 and 102 to 498.
  if (clear.contains(hole_.middle())) return;
  auto& town = *zn_Level::self;
  auto& map = *gm_Main::self;
  if (target_->layer == mapLayer) {
    // This is reached in every frame until the target is in view, so a move under way must not be
    // started again.
    if (!map.forcedMoving) map.GoToPosition(map.mapCoordinates(*target_));
  } else if (auto building = target_->getAbove<zn_Building>(); building && !town.forced_moving) {
    town.goToPosition(town.backMap->toLocal(building->object->pos()));
  }
}

void gui_tutBlackCover::onClick() { zn_GameControl::self->TUTORIAL_CLICKED = true; }
