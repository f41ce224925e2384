#pragma once
// Elizabeth's strike, as it comes out of the tower's eye: a discharge and three waves.
#include "engine/engine.hpp"

class vTower;

class EyeElectroMain : public Component {
 public:
  CLASS(EyeElectroMain, Component)
  UP(Ref<vTower>, tower);
  STATE(bool, inwork) = false;
  STATE(float, counter) = 0;   ///< seconds since the strike began
  STATE(int, shakecount) = 0;  ///< waves launched
  STATE(bool, eye_closed) = false;

  void prepareEffect();
  void vupdate();  ///< by the tower; goes on after the eye has closed
  void stop();     ///< at once, without the waves still due

 private:
  void launchWave();
  Ref<Object> discharge;
};
