#pragma once
// Raises a building by one level and shows what that brings. At the storage's last level it sells places for
// guns instead.
#include "meta/buildings/upgrade/BuildingWorkWindow.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class gui_UpgradeDescrPlank;

class gui_windUpgradeWindow : public BuildingWorkWindow, public qv7_YesNoHandler {
 public:
  CLASS(gui_windUpgradeWindow, BuildingWorkWindow)
  FIELD(Ref<loc_DynamicText>, curlevel);
  FIELD(Ref<Object>, title_require_go);  ///< the headings that speak of a next level
  FIELD(Ref<Button>, button_ok);
  FIELD(Ref<Object>, buttonBuySpace);
  FIELD(Ref<gui_UpgradeDescrPlank>, storage_description);
  FIELD(Ref<gui_UpgradeDescrPlank>, minorlab_description);
  FIELD(Ref<gui_UpgradeDescrPlank>, industrial_description);
  FIELD(Ref<gui_UpgradeDescrPlank>, fuelplant_description);
  FIELD(Ref<gui_UpgradeDescrPlank>, armory_description);
  FIELD(Ref<gui_UpgradeDescrPlank>, gold_quartal_description);
  FIELD(Ref<gui_UpgradeDescrPlank>, train_station_description);
  FIELD(Ref<gui_UpgradeDescrPlank>, storage_additional_plank);
  FIELD(Ref<gui_UpgradeDescrPlank>, maxlevelplank);

  void addSpaceForStorage();
  ACTION(addSpaceForStorage)
  void YesNoResult(int answer) override;

  void initializeButtonView() override;
  void onEmptySpaceClick() override;

 private:
  void fill(const descr_BuildingUpgrade* next) override;
  const char* tutorialEvent() const override { return "upgrade_ok"; }
  Ref<gui_UpgradeDescrPlank> plankFor(const std::string& name, bool lastLevel) const;
};
