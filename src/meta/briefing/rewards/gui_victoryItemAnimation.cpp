/*
 * Carries a reward from chest to cell in stages. After load and startScale, frame counts down to
 * the pop-up; the action onTweenScale then sets moving, and fly heads for the cell until it lands.
 */
#include "meta/briefing/rewards/gui_victoryItemAnimation.hpp"

#include "engine/anim/tween.hpp"
#include "engine/draw/sprite.hpp"
#include "gamedata/documents/descr_Item.hpp"
#include "meta/briefing/rewards/gui_VictoryWindowItemBack.hpp"

REGISTER(gui_victoryItemAnimation)

void gui_victoryItemAnimation::load(const Reward& reward) {
  // The face is loaded first because its tint, coloured by the cannon line, serves the ray of a
  // type 3 detail.
  face->load(reward);
  int detailType = reward.item ? reward.item->type : -1;
  special_ =
      reward.kind == Reward::Cannon || reward.kind == Reward::Gems || detailType == 1 || detailType == 3;
  flash_ray->tint = detailType == 3 ? face->itemBack->tint : color_gold;
}

void gui_victoryItemAnimation::startScale(gui_VictoryWindowItemBack* cell) {
  item_to_fly = cell;
  // Scaled to nothing, it stays unseen until the second frame from here starts the tween.
  object->setScale({0, 0});
  start_scale = 2;
}

void gui_victoryItemAnimation::frame() {
  if (start_scale > 0 && --start_scale == 0) popUp();
  if (moving) fly();
}

void gui_victoryItemAnimation::popUp() {
  tweenscale->playForward();
  if (special_) scaletween_flash_ray->playForward();
}

void gui_victoryItemAnimation::onFlashRayScale() { alphatween_flash_ray->playForward(); }

/// It takes aim anew in every frame, since the row may be moving.
void gui_victoryItemAnimation::fly() {
  vec2 here = object->localPos().xy();
  vec2 way = object->parent()->toLocal(item_to_fly->object->pos()).xy() - here;
  float step = speed_scalar * world().dt;
  // Landing as soon as a step would reach the cell prevents overshooting and a division by zero.
  // With a step of 20, 15 units left mean landing; 100 left mean moving a fifth of the way.
  if (step >= way.length()) return onTweenPosition();
  object->setLocalPos(here + way * (step / way.length()));
}

void gui_victoryItemAnimation::onTweenPosition() {
  item_to_fly->show();
  world().destroy(object);
}
