#pragma once
// What the next level of a building brings, as the upgrade window shows it. This file holds the base and the
// planks that are only words.
#include "engine/engine.hpp"
#include "shell/text/loc_Text.hpp"

class descr_BuildingUpgrade;
class zn_Building;

class gui_UpgradeDescrPlank : public Component {
 public:
  CLASS(gui_UpgradeDescrPlank, Component)
  /// `next` is none at the building's last level, for the planks that are shown there.
  virtual void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade* /*next*/) {}
};

class gui_UpgradePlankTrainStation : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankTrainStation, gui_UpgradeDescrPlank)
  FIELD(Ref<loc_DynamicText>, regionname);
  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade* next) override;
};

/// The places for guns that gems buy.
class gui_UpgradePlankStorageAdditional : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankStorageAdditional, gui_UpgradeDescrPlank)
  FIELD(Ref<Label>, current_storage_amount);
  FIELD(Ref<Label>, additional_storage_amount);
  FIELD(Ref<loc_DynamicText>, buy_text);
  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) override;
};
