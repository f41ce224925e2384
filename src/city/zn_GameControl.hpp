#pragma once
// The buildings of the city.
#include "city/buildings/zn_Building.hpp"

class zn_GameControl : public Component {
 public:
  CLASS(zn_GameControl, Component)
  STATIC(Ref<zn_GameControl>, self);
  FIELD(Ref<zn_Building>, industrial_plant);
  FIELD(std::vector<Ref<zn_Building>>, minorlabs);  ///< mc, hc, sc, ec, rc
  FIELD(Ref<zn_TrainStation>, trainstation);

  Ref<zn_Building> getBuildingByName(std::string_view) const { return industrial_plant; }
  bool checkCityFullyUpgraded() const { return false; }
};
