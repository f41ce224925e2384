#pragma once
// The second scene: it waits for the player's consent, then the game begins.
#include "engine/engine.hpp"

class FirstScene : public Component {
 public:
  CLASS(FirstScene, Component)
  STATIC(Ref<FirstScene>, self);
  STATE(bool, called) = false;  ///< the next scene has been asked for

  void created() override { self = this; }
  void start() override;
  void frame() override;
};
