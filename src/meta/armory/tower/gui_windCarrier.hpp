#pragma once
// The tower's laboratory.
#include "engine/engine.hpp"

class descr_Techs;

class gui_windCarrier : public Component {
 public:
  CLASS(gui_windCarrier, Component)
  STATIC(Ref<gui_windCarrier>, self);

  void finishWork(const Ptr<descr_Techs>&) {}
};
