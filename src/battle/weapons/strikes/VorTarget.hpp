#pragma once
// A mark of Vor's strike on the field.
#include "engine/engine.hpp"

class mVorRocket;

class VorTarget : public Component {
 public:
  CLASS(VorTarget, Component)
  STATE(Ref<mVorRocket>, currocket);
  bool isLaunched() const { return currocket; }
};
