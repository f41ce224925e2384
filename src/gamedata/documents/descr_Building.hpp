#pragma once
// One kind of city building with its upgrades. What the five values mean is its owner's business.
#include "engine/engine.hpp"

class XMLNode;

/// What the next level of a building asks for and gives.
class descr_BuildingUpgrade {
 public:
  CLASS(descr_BuildingUpgrade)
  STATE(int, id) = 0;
  STATE(int, user_level) = 0;
  STATE(int, industrial_zone_level) = 0;
  STATE(float, price_coal) = 0;
  STATE(float, price_etherium) = 0;
  STATE(float, price_blacketherium) = 0;
  STATE(float, time) = 0;  ///< seconds
  STATE(float, value1) = 0;
  STATE(float, value2) = 0;
  STATE(float, value3) = 0;
  STATE(float, value4) = 0;
  STATE(float, value5) = 0;
  STATE(float, sx) = 0;
  STATE(float, sy) = 0;
  STATE(bool, isDecor) = false;

  explicit descr_BuildingUpgrade(bool decor = false) : isDecor(decor) {}
  void loadFromXML(const XMLNode&);
  /// The player and the industrial centre have the levels it asks for.
  bool isAvailable() const;
};

class descr_Building {
 public:
  CLASS(descr_Building)
  STATE(std::string, name);
  STATE(bool, isUpgradable) = false;
  STATE(bool, isDecor) = false;
  STATE(std::string, description);
  STATE(std::vector<Ptr<descr_BuildingUpgrade>>, upgrades);  ///< item k leads from level k + 1 to k + 2
  STATE(float, value1) = 0;
  STATE(float, value2) = 0;
  STATE(float, value3) = 0;
  STATE(float, value4) = 0;
  STATE(float, value5) = 0;
  STATE(int, user_level) = -1;
  STATE(float, sx) = 0;
  STATE(float, sy) = 0;

  void loadFromXML(const XMLNode&);
  /// The upgrade that leads up from this level; none at the top.
  Ptr<descr_BuildingUpgrade> getNextUpdate(int level) const;

  // The values at a level from 1 up; above the top those of the top.
  float getValue1(int level) const { return valueAt(level, value1, &descr_BuildingUpgrade::value1); }
  float getValue2(int level) const { return valueAt(level, value2, &descr_BuildingUpgrade::value2); }
  float getValue3(int level) const { return valueAt(level, value3, &descr_BuildingUpgrade::value3); }
  float getValue4(int level) const { return valueAt(level, value4, &descr_BuildingUpgrade::value4); }
  float getValue5(int level) const { return valueAt(level, value5, &descr_BuildingUpgrade::value5); }

  /// For the debug window.
  void unlockBuildingImmediately();

 private:
  float valueAt(int level, float first, float descr_BuildingUpgrade::*ofUpgrade) const;
};
