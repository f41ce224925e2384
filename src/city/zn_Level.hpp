#pragma once
// The city scene's driver.
#include "engine/engine.hpp"

class GeneratorMain;
class HotKey;
class zn_GameControl;
class zn_ScreensControl;
class zn_UIControl;
class zone1Camera;

class zn_Level : public Component {
 public:
  CLASS(zn_Level, Component)
  static constexpr int stepOrder = -50;
  STATIC(Ref<zn_Level>, self);
  STATIC(bool, TUTORIAL_MODE) = false;  ///< a tutorial leads the player
  FIELD(Ref<zn_ScreensControl>, screenscontrol);
  FIELD(Ref<zn_UIControl>, uicontrol);
  FIELD(Ref<zn_GameControl>, gamecontrol);
  FIELD(Ref<zone1Camera>, cameraGlobalMap);
  Ptr<GeneratorMain> generator;                ///< of the map's raids
  STATE(bool, started) = false;                ///< the city is set up and lives
  STATE(bool, started_loading_level) = false;  ///< it is being left for a battle

  bool blocked_interactions() const { return started_loading_level; }
  void handleHotKey(const HotKey&);

  void created() override;
  void start() override;
  void frame() override;

 private:
  void settleMission();
  bool firstupdate_ = false;
};
