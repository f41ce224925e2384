#pragma once
// The holder of the first scene: it brings up what every later scene relies on, and goes on.
#include "engine/engine.hpp"

class VeryFirstScene : public Component {
 public:
  CLASS(VeryFirstScene, Component)
  STATIC(Ref<VeryFirstScene>, self);
  FIELD(TextAsset, strings);
  FIELD(TextAsset, achievements);
  FIELD(TextAsset, shopitems);
  FIELD(TextAsset, actionsasset);
  STATE(bool, loading) = false;  ///< the next scene has been asked for

  void created() override;
  void frame() override;
};
