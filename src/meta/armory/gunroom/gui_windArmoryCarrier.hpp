#pragma once
// The armory with its laboratories.
#include "engine/engine.hpp"

class descr_Techs;
class pi_CannonGlobal;

class gui_windArmoryCarrier : public Component {
 public:
  CLASS(gui_windArmoryCarrier, Component)
  STATIC(Ref<gui_windArmoryCarrier>, self);

  void UpdateTurretsCover() {}
  void finishWork(const Ptr<pi_CannonGlobal>&, const Ptr<descr_Techs>&) {}
};
