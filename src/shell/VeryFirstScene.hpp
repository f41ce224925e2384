#pragma once
// The holder of the first scene with the documents that are needed from the start.
#include "engine/engine.hpp"

class VeryFirstScene : public Component {
 public:
  CLASS(VeryFirstScene, Component)
  STATIC(Ref<VeryFirstScene>, self);
  FIELD(TextAsset, strings);
  FIELD(TextAsset, achievements);
  FIELD(TextAsset, shopitems);
  FIELD(TextAsset, actionsasset);
};
