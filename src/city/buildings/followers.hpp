#pragma once
// The industrial centre, and the buildings that have no upgrades of their own but grow with it.
#include "city/buildings/zn_Building.hpp"

class zn_IndustrialZone : public zn_Building {
 public:
  CLASS(zn_IndustrialZone, zn_Building)
  /// Also draws the curtain, behind which the town changes.
  void stopConstruction() override;
  /// For the curtain: the followers lose their views, and make those of the new level in their next frame.
  void destroyDecor();

 private:
  const char* yardTemplate() const override { return "buildingyard_industrial_zone"; }
  void showState() override { showWorkOrUpgrade(false); }
  void tapped() override;
};

/// As it is, a piece of the town that can't be tapped.
class zn_DecorBuilding : public zn_Building {
 public:
  CLASS(zn_DecorBuilding, zn_Building)
  void initializeIcon() override;  ///< a follower's icon is its name plate, and always there

 protected:
  Ptr<sav_Building> levelRecord() const override;
};

class zn_Armory : public zn_DecorBuilding {
 public:
  CLASS(zn_Armory, zn_DecorBuilding)

 private:
  color restingTint() const override { return {}; }
  void tapped() override;
};

/// Hortense's berth.
class zn_Carrier : public zn_DecorBuilding {
 public:
  CLASS(zn_Carrier, zn_DecorBuilding)

 private:
  void tapped() override;
};

class zn_Mansion : public zn_DecorBuilding {
 public:
  CLASS(zn_Mansion, zn_DecorBuilding)
  FIELD(int, starttab) = 0;  ///< of the window that a tap opens

 private:
  void tapped() override;
};

/// Upgraded under the touch rules. On the desktop it is one more follower: of the Great Works, in level and
/// look.
class zn_FuelFactory : public zn_Building {
 public:
  CLASS(zn_FuelFactory, zn_Building)
  void createSprite() override;

 private:
  Ptr<sav_Building> levelRecord() const override;
  void showState() override;
  void tapped() override;
};

/// The houses of the three friends; each appears when its owner joins.
class zn_DecorHightown : public zn_Building {
 public:
  CLASS(zn_DecorHightown, zn_Building)
  FIELD(Ref<Object>, hightown_victor);
  FIELD(Ref<Object>, hightown_elizabeth);
  FIELD(Ref<Object>, hightown_vor);
  void createSprite() override { showState(); }

 private:
  void showState() override;
};
