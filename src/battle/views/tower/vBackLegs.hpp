#pragma once
// Turns all pictures below its object into black silhouettes.
#include "engine/draw/visual.hpp"

class vBackLegs : public Component {
 public:
  CLASS(vBackLegs, Component)
  void start() override;
};
