#pragma once
// The panel of the selected gun: its picture and values, or what a chosen tech would make of them.
#include "engine/engine.hpp"
#include "meta/armory/research/gui_labWidgets.hpp"

class descr_Cannon;
class descr_Techs;
class gui_carTurretTechIcon;
class gui_windArmoryCarrier;
class loc_DynamicText;
class pi_CannonGlobal;

class gui_labInfoBG : public Component {
 public:
  CLASS(gui_labInfoBG, Component)
  using Value = Ref<gui_labValueTextPlank>;
  UP(Ref<gui_windArmoryCarrier>, window);
  FIELD(Ref<loc_DynamicText>, guntitle);
  FIELD(Ref<loc_DynamicText>, gunmark);
  FIELD(Ref<loc_DynamicText>, cannondescription);
  FIELD(Ref<Sprite>, turret);
  FIELD(Value, damage);
  FIELD(Value, ammo);
  FIELD(Value, attack_rate);
  FIELD(Value, attack_distance);
  FIELD(Value, steam);
  FIELD(Ref<Label>, cannon_exp);
  FIELD(Ref<Label>, cannon_next_exp);  ///< what the dragged detail is worth
  FIELD(std::vector<Ref<gui_carTurretTechIcon>>, tech_icons);
  FIELD(Ref<Object>, carar_back);
  FIELD(Ref<Object>, carar_upgrade);
  STATE(Ptr<pi_CannonGlobal>, cannon);

  void setCannonInfo(const Ptr<pi_CannonGlobal>&);
  void revertToGunStats();
  void setBigTechInfo(const descr_Techs&);
  void setSmallTechInfo(const descr_Techs&);
  void clear();  ///< and hide

  void setButtonLabel(std::string_view label);  ///< "back" or "upgrade"
  void onTap(Object* plank);
  ACTION(onTap)

 private:
  void drawCannonFromDescr(const descr_Cannon&);
  /// Shows the values of a gun that ours might become, each coloured against our own.
  void compareWith(const pi_CannonGlobal&);
};
