/*
 * Leads a pointer from a gun to a target in endless rounds. startMoving sets both ends and begins
 * a round; each frame places the ends anew for the current cameras and then lets movePointer
 * advance. When a round is over, stopMoving picks up the gun's new cell and calls startAgain,
 * which the derived hints extend. The walking hints measure a round by distance, the tapping one
 * by a chain of tweens.
 */
#include "battle/hud/tutorial/hints/btut_CannonMover.hpp"

#include "battle/rules/tower/TowerCell.hpp"
#include "battle/weapons/guns/mCannon.hpp"

REGISTER(btut_MovingHint)
REGISTER(btut_CannonMover)
REGISTER(btut_CannonMoverCannonSS)
REGISTER(btut_CannonMoverTap)

void btut_MovingHint::startMoving(mCannon* gun, TowerCell* to) {
  finishposition = to;
  startMoving(gun, to->centrCoords);
}

void btut_MovingHint::startMoving(mCannon* gun, vec2 point) {
  cannon = gun;
  startposition = gun->cell;
  finish = btut_Spot::inField(point);
  show();
  // Comes before startAgain, which may take the ghost's angle from the two ends.
  placeEnds();
  pointer->setPos(start_camera_pos);
  startAgain();
}

bool btut_MovingHint::shows(const mCannon* gun, const TowerCell* to) const {
  return object->active() && cannon.get() == gun && finishposition.get() == to;
}

void btut_MovingHint::placeEnds() {
  start_camera_pos = btut_Spot::inField(startposition->centrCoords).seen();
  finish_camera_pos = finish.seen();
  at_start->setPos(start_camera_pos);
  at_finish->setPos(finish_camera_pos);
  float scale = btut_Spot::fieldScale();
  for (auto& end : {at_start, at_finish}) end->setScale({scale, scale});
}

void btut_MovingHint::frame() {
  placeEnds();
  movePointer();
}

// At 800 units a second a way of 400 takes half a second, and after 200 the pointer is halfway.
// The check before the division also covers ends that coincide, where the length is 0.
void btut_MovingHint::movePointer() {
  vec2 way = finish_camera_pos - start_camera_pos;
  walked += float(speed_multiplier) * world().dt;
  if (walked >= way.length()) return stopMoving();
  pointer->setPos(start_camera_pos + way * (walked / way.length()));
}

void btut_MovingHint::stopMoving() {
  // A gun under way keeps the old start until it has arrived.
  if (!cannon->moving) startposition = cannon->cell;
  placeEnds();
  startAgain();
}

// --- drag and aim -----------------------------------------------------------------------------------

void btut_CannonMover::selectGun(std::string_view line) {
  ghost_turret_mc->setActive(line == "mc");
  ghost_turret_pc->setActive(line != "mc");
}

// Needs a finish cell, so this hint must be started with a cell and not with a bare point.
void btut_CannonMover::startAgain() {
  btut_MovingHint::startAgain();
  float facing = finishposition->col == 0 ? -1 : 1;
  for (auto& ghost : {ghost_turret_mc, ghost_turret_pc}) ghost->setScale({facing, 1});
}

void btut_CannonMoverCannonSS::startAgain() {
  btut_MovingHint::startAgain();
  vec2 way = finish_camera_pos - start_camera_pos;
  ghost->setAngle(degrees(std::atan2(way.y, way.x)));
}

// --- two taps ---------------------------------------------------------------------------------------

void btut_CannonMoverTap::startAgain() {
  state = TappingGun;
  counter = 0;
  tweenalpha->setEnabled(false);
  tweenalpha->setProgress(0);
  tweenscale->setProgress(0);
  onShow();
}

void btut_CannonMoverTap::movePointer() {
  // Each handler names its successor, which runs once both tweens have stopped. The member is
  // emptied before the call so that the handler can set it again; while the hand is away it stays
  // empty and only the counter runs.
  if (afterTween && !tweenscale->enabled() && !tweenalpha->enabled())
    (this->*std::exchange(afterTween, nullptr))();
  constexpr float away = 1;  // seconds
  if (state == Away && (counter += world().dt) >= away) {
    state = TappingCell;
    tweenscale->setProgress(1);
    tweenalpha->playReverse();
    afterTween = &btut_CannonMoverTap::onShow;
  }
  // Relies on the order of State: up to LeavingGun the hand is at the gun, from Away on at the
  // cell, so it jumps while it is faded out.
  pointer->setPos(state < Away ? start_camera_pos : finish_camera_pos);
}

void btut_CannonMoverTap::onShow() {
  tweenscale->playForward();
  afterTween = &btut_CannonMoverTap::onMinimizeScale;
}

void btut_CannonMoverTap::onMinimizeScale() {
  tweenscale->playReverse();
  afterTween = &btut_CannonMoverTap::onMaximizeScale;
}

void btut_CannonMoverTap::onMaximizeScale() {
  state = state == TappingGun ? LeavingGun : LeavingCell;
  tweenalpha->playForward();
  afterTween = &btut_CannonMoverTap::onInvisibility;
}

void btut_CannonMoverTap::onInvisibility() {
  if (state == LeavingGun)
    state = Away;
  else
    stopMoving();
}
