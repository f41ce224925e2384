#pragma once
// What a building's next level takes. What the player lacks is red.
#include "engine/draw/label.hpp"
#include "engine/engine.hpp"

class descr_BuildingUpgrade;

class gui_UpgradeResourcePlank : public Component {
 public:
  CLASS(gui_UpgradeResourcePlank, Component)
  FIELD(Ref<Label>, coal_txt);
  FIELD(Ref<Label>, etherium_txt);
  FIELD(Ref<Label>, blacketherium_txt);
  FIELD(Ref<Label>, time_txt);
  FIELD(Ref<Label>, technology_txt);  ///< the level of the industrial centre
  FIELD(Ref<Label>, playerlevel_txt);

  /// How many of the three resources the player is shown: 1 to 3.
  static int resourcesShown();
  void show(const descr_BuildingUpgrade&);
};
