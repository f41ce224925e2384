/*
 * Each class overrides loadInfoAndShow to write numbers into CapacityBar children that the scene
 * supplies.
 */
#pragma once
// The planks that compare what a building holds with what it will hold.
#include "meta/buildings/planks/CapacityBar.hpp"
#include "meta/buildings/planks/gui_UpgradeDescrPlank.hpp"

// Reads neither argument: the number of places comes from PlayerInfo.
class gui_UpgradePlankArmory : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankArmory, gui_UpgradeDescrPlank)
  FIELD(Ref<CapacityBar>, line);
  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) override;
};

// Leaves scaling and the end of growth to CapacityBar::showFuel, and writes the label only when
// that returns an increase.
class gui_UpgradePlankFuelPlant : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankFuelPlant, gui_UpgradeDescrPlank)
  FIELD(Ref<CapacityBar>, line);
  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) override;
};

// Takes the level from the building's save and does not use the upgrade passed in.
class gui_UpgradePlankGoldQuartal : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankGoldQuartal, gui_UpgradeDescrPlank)
  FIELD(Ref<CapacityBar>, line);
  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) override;
};

// The bars, in field order, show getValue1 to getValue5 of the description.
class gui_UpgradePlankStorage : public gui_UpgradeDescrPlank {
 public:
  CLASS(gui_UpgradePlankStorage, gui_UpgradeDescrPlank)
  FIELD(Ref<CapacityBar>, coins);
  FIELD(Ref<CapacityBar>, coal);
  FIELD(Ref<CapacityBar>, eth);
  FIELD(Ref<CapacityBar>, beth);
  FIELD(Ref<CapacityBar>, guns);
  void loadInfoAndShow(const zn_Building&, const descr_BuildingUpgrade*) override;
};
