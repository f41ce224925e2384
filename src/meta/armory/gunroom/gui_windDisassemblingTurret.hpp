#pragma once
// Taking a gun apart: the question, the gun melting away on the bench, and what is left of it.
#include "meta/briefing/rewards/gui_rewardChest.hpp"
#include "meta/briefing/rewards/gui_windRewards.hpp"

namespace eng {
class Label;
class Particles;
}  // namespace eng
class loc_DynamicText;
class pi_CannonGlobal;

class gui_DisassemblingTurretChest : public gui_rewardChestBundle {
 public:
  CLASS(gui_DisassemblingTurretChest, gui_rewardChestBundle)
  FIELD(Ref<Sprite>, cannon_main);
  FIELD(Ref<Sprite>, cannon_color);  ///< lies behind it and a little higher: the glowing edge
  FIELD(Ref<Particles>, particles);
  FIELD(std::vector<Ref<Tween>>, gears);
  FIELD(float, animation_time) = 1;  ///< seconds

  void prepareCannon(const pi_CannonGlobal&);
  void hideYellowCannon();
  void openChest(bool instant) override;
  void frame() override;

 private:
  void showRest(float share);
};

class gui_windDisassemblingTurret : public gui_windRewards {
 public:
  CLASS(gui_windDisassemblingTurret, gui_windRewards)
  FIELD(Ref<gui_DisassemblingTurretChest>, chest);
  FIELD(Ref<loc_DynamicText>, guntitle);
  FIELD(Ref<Object>, question);  ///< with its two buttons
  FIELD(Ref<Object>, outcome);   ///< with the button that closes
  FIELD(Ref<Label>, coal_amount);
  FIELD(Ref<Object>, details);  ///< none from a gun without craft
  FIELD(Ref<Label>, craft_amount);
  STATE(Ptr<pi_CannonGlobal>, cannon);
  STATE(bool, isCannonDisassembled) = false;

  void loadResult(const Ptr<pi_CannonGlobal>&);
  void onOkClick();
  ACTION(onOkClick)
  void onOkCloseClick();
  ACTION(onOkCloseClick)
  void onClickClose() override;  ///< before the deed, this is Cancel
  void initializeButtonView() override;
  void hide() override;

 protected:
  void onFinished() override {}
};
