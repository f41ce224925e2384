#pragma once
// What lies over a closed zone: the Murk, a dark lighthouse, and the padlock that sells it.
#include "engine/draw/effects.hpp"
#include "shell/input/MouseInteractive.hpp"

class gm_ZoneButton;

class gm_ZoneLock : public MouseInteractiveColls {
 public:
  CLASS(gm_ZoneLock, MouseInteractiveColls)
  UP(Ref<gm_ZoneButton>, zone);
  FIELD(Ref<Dissolve>, zone_mesh);  ///< the fog
  FIELD(Ref<Sprite>, lock_sprite);  ///< the keyhole's light: green once the player's level is high enough
  FIELD(color, green_color) = {0, 1, 0, 1};
  STATE(bool, hiding) = false;
  STATE(float, progress) = 1;  ///< of the fog: 1 whole, 0 gone

  void initialize();
  void show();
  void hide();          ///< at once
  void hideZoneLock();  ///< the fog lifts in two seconds
  void clickOnLock(MouseInteractive* = nullptr);

  void frame() override;

 private:
  void setProgress(float);
  color default_color;
};
