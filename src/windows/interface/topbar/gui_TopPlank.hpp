#pragma once
// The bar along the top of the screen, with the handlers of all buttons of the city's interface.
#include "windows/interface/topbar/gui_topCounters.hpp"

class gui_topBottomButton;
class zn_Level;
class zn_UIControl;

class gui_TopPlank : public Component {
 public:
  CLASS(gui_TopPlank, Component)
  FIELD(Ref<Label>, leveltext);
  FIELD(Ref<Sprite>, expbar);
  FIELD(Ref<gui_TopFuelPlank>, fuelplank);
  FIELD(Ref<gui_topResurcesPlank>, goldplank);
  FIELD(Ref<gui_topTextPlank>, cashplank);
  FIELD(Ref<gui_topTextPlank>, expPlank);
  FIELD(Ref<Object>, MainShowNewSign);
  FIELD(Ref<Tween>, hidingTween);
  FIELD(bool, tweenerHiding) = true;  ///< it slides; otherwise it is switched off and on
  FIELD(std::vector<Ref<gui_topResurcesPlank>>, res_planks);  ///< by resource
  FIELD(Ref<Tween>, exp_resources_arrow);
  FIELD(std::vector<Ref<gui_topBottomButton>>, bottomButtons);
  FIELD(Ref<Tween>, bottomInterfaceTween);
  FIELD(Ref<Tween>, bottomInterfaceArrow);
  STATE(bool, initialized) = false;
  STATE(bool, expanded) = true;  ///< the three resources are shown
  STATE(bool, bottomInterfaceExpanded) = true;
  Ref<zn_UIControl> uicontrol;

  void initialize(zn_Level*, zn_UIControl*);
  void hide();
  void show();
  void hideImmediately() { object->setActive(false); }
  void showImmediately() { object->setActive(true); }
  /// Warns of a full store: "gold", "coal", "etherium" or "betherium".
  void showColorTween(std::string_view plankname);
  /// All counters that a chest has frozen show the true amounts again.
  void releaseCounters();

  void expandResources();
  void onBottomInterfaceArrowTap();
  ACTION(expandResources)
  ACTION(onBottomInterfaceArrowTap)

  // --- buttons; a tutorial can block them
  void onOptionsClick();
  void onMansionStatiscticsClick();
  void onMansionStorageClick();
  void onArmoryClick();
  void onFuelClick();
  void onMainShopClick();
  void onAddFuelClick();
  void onAddCashClick();
  void onResetScaleClick();
  void onAdditionalInfoClick();
  void onGlobalMapClick();
  void onGlobalMapReturnClick();
  ACTION(onOptionsClick)
  ACTION(onMansionStatiscticsClick)
  ACTION(onMansionStorageClick)
  ACTION(onArmoryClick)
  ACTION(onFuelClick)
  ACTION(onMainShopClick)
  ACTION(onAddFuelClick)
  ACTION(onAddCashClick)
  ACTION(onResetScaleClick)
  ACTION(onAdditionalInfoClick)
  ACTION(onGlobalMapClick)
  ACTION(onGlobalMapReturnClick)

  void frame() override;

 private:
  bool takesTaps() const;
  void showLevel();
};
