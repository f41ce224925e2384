#pragma once
// The city scene's driver: the one place from which everything between two battles is stepped. The loop
// stands in zn_Level.cpp; what the pointer does (taps, panning, pinching) in zn_LevelPointer.cpp.
#include "city/zone1Camera.hpp"
#include "engine/engine.hpp"

class GeneratorMain;
class HotKey;
class LevelDecriptor;
class TowerThrowAnimation;
class TutorialControl;
class zn_GameControl;
class zn_ScreensControl;
class zn_Templates;
class zn_UIControl;

class zn_Level : public Component {
 public:
  CLASS(zn_Level, Component)
  static constexpr int stepOrder = -50;
  STATIC(Ref<zn_Level>, self);
  STATIC(bool, TUTORIAL_MODE) = false;  ///< a tutorial leads the player
  FIELD(bool, IGNORE_TUTORIALS) = false;

  // --- the managers
  FIELD(Ref<zn_ScreensControl>, screenscontrol);
  FIELD(Ref<zn_UIControl>, uicontrol);
  FIELD(Ref<zn_GameControl>, gamecontrol);
  FIELD(Ref<zn_Templates>, templates);
  FIELD(Ref<TowerThrowAnimation>, tower_throw);
  Ptr<GeneratorMain> generator;  ///< of the map's raids

  // --- the cameras; that of the tutorial's layer is LoadPanelCamera::self
  FIELD(Ref<zoneMapCameraController>, cam);
  FIELD(Ref<zoneMapGuiCamera>, guicamera);
  FIELD(Ref<zoneMapCameraWindows>, camerawindows);
  FIELD(Ref<Camera>, guiWindowsCamera);
  FIELD(Ref<zoneGlobalMapCameraController>, cameraGlobalMap);

  // --- how far the scene has come
  STATE(int, maps_initialized) = 0;            ///< of the two map cameras, those that are ready
  STATE(bool, started) = false;                ///< the city is set up and lives
  STATE(bool, started_loading_level) = false;  ///< it is being left for a battle
  STATE(bool, LOADED_FROM_BATTLE) = false;
  STATE(bool, LOADED_FROM_BATTLE_TEMP) = false;  ///< the same, until that battle is settled
  STATE(bool, TUTORIAL_MOVING_BLOCK) = false;    ///< buildings and the map's points take no taps
  STATE(bool, TUTORIAL_SCROLL_BLOCK) = false;    ///< no panning, no pinching, no hot keys
  STATE(float, actions_counter) = 0;             ///< seconds since offers were looked at

  bool blocked_interactions() const { return started_loading_level; }
  void handleHotKey(const HotKey&);
  void onLevelStartingCurtainDown() {}
  /// Starts the offers whose time has come.
  void checkActions();

  // --- panning moves the town, the camera stays
  static constexpr float offStage = 10000;  ///< the town's height while the global map is shown
  FIELD(Ref<Object>, backMap);              ///< the town's root
  FIELD(Ref<BoxCollider>, city_map_collider);
  STATE(float, boundX) = 0;  ///< the town stays within plus or minus these
  STATE(float, boundY) = 0;
  STATE(bool, forced_moving) = false;
  Event<zn_Level*> onMapMoved;  ///< after a jump, and at the end of a forced move
  void onMapMovedCaller(zn_Level* sender);

  /// Both bring this point of the town as near to the middle of the screen as the limits let it.
  void goToPosition(vec3 pos);
  void jumpToPosition(vec3 pos);
  void resetScaleImmediately();
  /// Ends a press or a drag on the town. The light of what was pressed fades, or goes out at once.
  void letGo(bool atOnce);
  /// Finds the limits anew, after a change of the window.
  void updateMapCameraSettings();
  void updateMapCameraSettingsForZoom();

  void created() override;
  void start() override;
  void frame() override;
  void lateFrame() override;
  void onQuit() override;

 private:
  void firstFrame();
  void secondFrame();
  /// False for a test level, after which the city stays as it is.
  bool returnFromBattle(const Ptr<LevelDecriptor>&);
  void live();
  void tellWhatIsLeft();
  void tellOfFailedSave();

  void touchListener();
  void panAndZoom();
  void moveForced();
  void pinch(vec2 first, vec2 second);
  void drag();
  vec2 withinBounds(vec2) const;
  void placeTown(vec2);
  void rememberPlace() const;
  void finishForcedMoving();

  Ptr<TutorialControl> tutorials;
  bool firstupdate = false;
  vec2 mouseDownPos;  // where the pointer was at the press, then in the last frame of the drag
  vec2 moveSpeed;     // units a frame; in a forced move, a second
  vec2 targetpos;
  bool pinched = false;            // since the last press
  std::optional<float> lastPinch;  // pixels between the fingers
};
