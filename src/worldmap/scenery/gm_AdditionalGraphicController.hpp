#pragma once
// The names of places that no road leads to. They are known once the Rim is open.
#include "engine/engine.hpp"

class gm_AdditionalGraphicController : public Component {
 public:
  CLASS(gm_AdditionalGraphicController, Component)
  FIELD(std::vector<Ref<Object>>, title_back_unbinded);

  void setTitlesForUnbindedCities(bool shown);
};
