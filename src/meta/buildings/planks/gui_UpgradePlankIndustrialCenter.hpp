/*
 * The main plank holds parallel lists of ages, dots and lines and sets the look of all three in
 * loadInfoAndShow. Ages and dots only change their own sprites and labels when told to.
 */
#pragma once
// The ages of the industrial centre on a line: those reached, the next one, and those to come.
#include "engine/draw/sprite.hpp"
#include "meta/buildings/planks/gui_UpgradeDescrPlank.hpp"

// Declared ahead because each age refers up to the main plank, which is defined further down.
class gui_UpgradePlankIndustrialCenter;
class gui_windInterfaceWindow;

/// One age.
class gui_UpgradeMiniPlankIndustrial : public Component {
 public:
  CLASS(gui_UpgradeMiniPlankIndustrial, Component)
  FIELD(int, era_number) = 0;
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(Ref<Object>, question_button);
  FIELD(Ref<Object>, nextUpdate);  ///< marks it as the next one
  // Receives the click on the question button, together with the age's number and position.
  UP(Ref<gui_UpgradePlankIndustrialCenter>, mainplank);

  void enablePlank() { show(true); }
  void disablePlank() { show(false); }
  void setAsNextUpdate(color);
  void onQuestionButtonClicked();
  ACTION(onQuestionButtonClicked)

  void created() override { usualTitleColor_ = title->label->tint; }

 private:
  void show(bool known);
  // Read from the label in created(), before setAsNextUpdate can recolour it, so that show can
  // bring it back.
  color usualTitleColor_;
};

// A dot on the line. It keeps no state of its own, so the main plank sets its alpha and colours on
// each load.
class gui_UpgradeMiniPlankIndDot : public Component {
 public:
  CLASS(gui_UpgradeMiniPlankIndDot, Component)
  FIELD(Ref<Sprite>, main_sprite);
  FIELD(Ref<Sprite>, round_sprite);
  FIELD(Ref<Label>, label);

  void setMainAlpha(float alpha) { main_sprite->tint.a = alpha; }
  void setSecondaryColor(color c) { round_sprite->tint = c; }
  void setLabelColor(color c) { label->tint = c; }
};

class gui_UpgradePlankIndustrialCenter : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankIndustrialCenter, gui_UpgradeDescrPlank)
  FIELD(Ref<Object>, nextupgradetext);
  FIELD(color, Dot_NormalColor);
  FIELD(color, Dot_NextUpdateColor);
  FIELD(color, Dot_FinishedColor);
  // For the line that leads to the next age; lines beyond it take the disabled colour.
  FIELD(color, Bar_NormalColor);
  FIELD(color, Bar_DisabledColor);
  FIELD(color, Bar_FinishedColor);
  // Matched to dots by index, so there must be at least as many ages as dots.
  FIELD(std::vector<Ref<gui_UpgradeMiniPlankIndustrial>>, era_planks);
  FIELD(std::vector<Ref<gui_UpgradeMiniPlankIndDot>>, dots);
  FIELD(std::vector<Ref<Sprite>>, lines);  ///< line i joins dots i and i + 1
  // Its last panel is handed to the tooltip.
  UP(Ref<gui_windInterfaceWindow>, window);

  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade* next) override;
  void onQuestionClick(int era, vec3 place);
};
