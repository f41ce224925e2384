#pragma once
// The tower's values, what a chosen tech would make of them, and her repair.
#include "engine/engine.hpp"
#include "engine/ui/widgets.hpp"
#include "meta/armory/research/gui_labWidgets.hpp"

class ResearchWindow;
class descr_Techs;
class loc_DynamicText;
class pi_TowerGlobal;

class gui_carrierInfo : public Component {
 public:
  CLASS(gui_carrierInfo, Component)
  using Value = Ref<gui_labValueTextPlank>;
  UP(Ref<ResearchWindow>, window);
  FIELD(Value, floors);
  FIELD(Value, health);
  FIELD(Value, laser_damage);
  FIELD(Value, laser_barrels);
  FIELD(Ref<loc_DynamicText>, exp_label);
  FIELD(Ref<Label>, next_exp);  ///< what the dragged detail is worth
  FIELD(Ref<Label>, twhealth_label);
  FIELD(Ref<Sprite>, twhealth_bar);
  FIELD(Ref<Button>, button_repair_button);
  FIELD(Ref<Object>, button_repair_text);  ///< with the coin and the price
  FIELD(Value, twhealth_repair_price_text);
  FIELD(Ref<Label>, button_repair_text_norepair);
  STATE(bool, TUTORIAL_BLOCK) = false;

  void setInfo();
  void setSmallTechInfo(const descr_Techs&);
  void onRepairClick();
  ACTION(onRepairClick)
  void onTap(Object* target, const std::string& key);
  ACTION(onTap)

 private:
  void compareWith(const pi_TowerGlobal&);
  void showRepair();
};
