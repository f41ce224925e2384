#pragma once
// The city scene's driver.
#include "engine/engine.hpp"

class zn_GameControl;
class zn_ScreensControl;
class zn_UIControl;

class zn_Level : public Component {
 public:
  CLASS(zn_Level, Component)
  STATIC(Ref<zn_Level>, self);
  STATIC(bool, TUTORIAL_MODE) = false;  ///< a tutorial leads the player
  FIELD(Ref<zn_ScreensControl>, screenscontrol);
  FIELD(Ref<zn_UIControl>, uicontrol);
  FIELD(Ref<zn_GameControl>, gamecontrol);
};
