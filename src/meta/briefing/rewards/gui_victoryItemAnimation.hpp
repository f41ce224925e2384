#pragma once
// A reward on its way from the chest to its cell: it pops up, flies, shows the cell and is gone.
#include "meta/briefing/rewards/Reward.hpp"

namespace eng {
class Sprite;
class Tween;
}  // namespace eng
class gui_VictoryWindowItemBack;

class gui_victoryItemAnimation : public Component {
 public:
  CLASS(gui_victoryItemAnimation, Component)
  FIELD(Ref<gui_VictoryWindowItemBack>, face);  ///< it looks like the cell that it becomes
  FIELD(Ref<Tween>, tweenscale);
  FIELD(Ref<Sprite>, flash_ray);  ///< bursts behind what is special
  FIELD(Ref<Tween>, scaletween_flash_ray);
  FIELD(Ref<Tween>, alphatween_flash_ray);
  FIELD(color, color_gold);
  FIELD(float, speed_scalar) = 1000;  ///< units a second
  STATE(Ref<gui_VictoryWindowItemBack>, item_to_fly);
  STATE(int, start_scale) = -1;  ///< frames until it pops up
  STATE(bool, moving) = false;

  void load(const Reward&);
  void startScale(gui_VictoryWindowItemBack* cell);
  void onTweenScale() { moving = true; }
  ACTION(onTweenScale)
  void onFlashRayScale();
  ACTION(onFlashRayScale)
  void frame() override;

 private:
  void popUp();
  void fly();
  void onTweenPosition();  ///< it has landed
  bool special_ = false;
};
