#pragma once
// One of the two guns between which the player chooses at a line's fork.
#include "engine/engine.hpp"
#include "meta/armory/research/gui_labWidgets.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class BigDetailCounter;
class descr_Techs;
class gui_labTechsCover;
class loc_DynamicText;

class gui_labToolTipSplitTech : public Component, public qv7_YesNoHandler {
 public:
  CLASS(gui_labToolTipSplitTech, Component)
  UP(Ref<gui_labTechsCover>, labcover);
  FIELD(Ref<gui_labToolTipSplitTech>, twin);
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<loc_DynamicText>, cannon_name);
  FIELD(Ref<loc_DynamicText>, descr_text);
  FIELD(Ref<gui_labValueTextPlank>, gold_value_tween);
  FIELD(Ref<BigDetailCounter>, counter);
  FIELD(Ref<Object>, research_plate);  ///< asks for the second tap
  FIELD(Ref<Label>, duration);
  STATE(Ptr<descr_Techs>, description);
  STATE(bool, isActive) = true;  ///< off once the choice is made

  void initialize(const Ptr<descr_Techs>&);
  void redraw();
  void deselect() { research_plate->setActive(false); }
  void startResearching();

  void onTap();
  ACTION(onTap)
  void onEyeClicked();
  ACTION(onEyeClicked)
  void onAddItemClick();
  ACTION(onAddItemClick)
  void YesNoResult(int result) override;
};
