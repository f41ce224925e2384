#pragma once
// What the story changes on the map without taking it over: the names of places that no road leads to, known once
// the Rim is open, and the Great Boiler, awake once the story is told.
#include "engine/engine.hpp"

class gm_AdditionalGraphicController : public Component {
 public:
  CLASS(gm_AdditionalGraphicController, Component)
  FIELD(std::vector<Ref<Object>>, title_back_unbinded);
  FIELD(Ref<Object>, asleep);  ///< the Great Boiler
  FIELD(Ref<Object>, awake);

  void setTitlesForUnbindedCities(bool shown);
  void wakeBoiler();
};
