#pragma once
// Victor's railway gun, far to the right of the battlefield. The camera flies out to watch it fire.
#include "engine/anim/machine.hpp"
#include "engine/draw/effects.hpp"

class victor_gun : public Component {
 public:
  CLASS(victor_gun, Component)
  STATIC(Ref<victor_gun>, self);
  FIELD(Ref<Machine>, gun);   ///< its states: Idle and Fire
  FIELD(Ref<Object>, ashot);  ///< the fire of the shot
  FIELD(Ref<Particles>, smoke);
  Event<> onGunShot;  ///< its shot has been fired

  void startAnimation();
  void stopAnimation();

  void created() override { self = this; }
  void frame() override;

 private:
  enum { Resting, Waiting, Firing } state = Resting;
  float counter = 0;  // seconds in it
  bool shaked = false;
};
