#pragma once
// The guns that a workshop's next level lets the player research.
#include "engine/draw/sprite.hpp"
#include "meta/buildings/planks/gui_UpgradeDescrPlank.hpp"

class descr_Techs;

class gui_UpgradeMinorlabBigTech : public Component {
 public:
  CLASS(gui_UpgradeMinorlabBigTech, Component)
  FIELD(Ref<Object>, icon_container);
  FIELD(Ref<Label>, price_text);
  FIELD(Ref<Label>, turretname);  ///< family and mark

  void loadTech(const descr_Techs&);
};

/// No scene uses it today.
class gui_UpgradeMinorlabSmallTech : public Component {
 public:
  CLASS(gui_UpgradeMinorlabSmallTech, Component)
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<Label>, price_text);

  void loadTech(const descr_Techs&);
};

class gui_UpgradePlankMinorLab : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankMinorLab, gui_UpgradeDescrPlank)
  // Each holds as many gui_UpgradeMinorlabBigTech as its name says.
  FIELD(Ref<Object>, single_wrapper);
  FIELD(Ref<Object>, double_wrapper);
  FIELD(Ref<Object>, triple_wrapper);

  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade* next) override;
};
