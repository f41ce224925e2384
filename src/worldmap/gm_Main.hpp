#pragma once
// The driver of the global map: it steps what stands on it, pans and zooms it, and times the raids.
#include "worldmap/layout/MapLayout.hpp"
#include "worldmap/trains/TrainMission.hpp"
#include "worldmap/zones/gm_ZoneButton.hpp"

namespace eng {
class Camera;
}
class HotKey;
class gui_windInterfaceWindow;
class descr_Plant;
class gmGlobalEvent;
class gm_AdditionalGraphicController;
class gm_Carrier;
class gm_Snake;
class gm_TrainPool;
class gm_roadController;
class gm_roadNode;
class zone1Camera;

/// A factory that is to catch the eye once the map has moved there.
struct gmMainShowingFactoryToolTip {
  Ref<Object> transform;
  std::string spritename;
  bool initialized = false;
  Ref<gm_Factory> factory;
};

class gm_Main : public Component {
 public:
  CLASS(gm_Main, Component)
  enum ScrollState : int { Blocked = -1, Idle, Pressed, Dragging };
  static constexpr vec3 aboveAPoint = {0, 75};  ///< where the carrier stands

  STATIC(Ref<gm_Main>, self);
  FIELD(Ref<Object>, backImg);  ///< is moved to pan; everything on the map stands below it
  FIELD(Ref<gm_AdditionalGraphicController>, additional_graphics_controller);
  FIELD(Ref<gm_Snake>, snake);
  FIELD(Ref<gm_Carrier>, carrier);
  FIELD(Ref<gmGlobalEvent>, event_wall);
  FIELD(Ref<gmGlobalEvent>, event_laser);
  FIELD(Ref<gmGlobalEvent>, event_lvov);
  FIELD(Ref<gm_roadController>, road_controller);
  UP(Ref<gm_TrainPool>, trainpool);

  MapLayout layout;
  STATE(std::vector<Ref<gm_ZoneButton>>, zones);  ///< by number; empty before `initialize`
  STATE(Ref<gm_roadNode>, zeroNode);
  STATE(Ref<zone1Camera>, cam);
  STATE(bool, initialized) = false;
  STATE(bool, onScreen) = false;
  STATE(bool, TUTORIAL_SCROLL_BLOCK) = false;  ///< no panning, zooming or hot keys
  STATE(int, scrollstate) = Idle;
  STATE(bool, forcedMoving) = false;
  STATE(bool, forcedScaling) = false;
  STATE(float, boundX) = 0;  ///< `backImg` stays this near to the middle
  STATE(float, boundY) = 0;
  STATE(float, current_zoom_factor) = 0;
  gmMainShowingFactoryToolTip showingtooltip;

  Event<Component*> onMapMoved;   ///< a forced move or a jump has ended
  Event<Component*> onMapScaled;  ///< a zoom reset has reached 1

  void initialize();  ///< builds the map from its layout and restores it from the profile
  void gm_Update();   ///< every frame of the city, also while the map is hidden
  void show();
  void hide();
  void handleHotKey(const HotKey&);

  // --- zones and what stands in them
  static Ref<gm_ZoneButton> getZoneFromId(int id);
  void enterZone(int id);  ///< it is open from now on
  Ref<gm_ZoneButton> getLastOpenedZone() const;
  Ref<gm_Factory> getFactoryByDescription(const Ptr<descr_Plant>&) const;
  bool isAllFactoriesLiberated() const;

  // --- the carrier; places are those of the world
  void putCarrierInGlobalPos(vec3 place);
  void gotoCarrier(vec3 place, bool slow);
  void gotoZeroNodeCarrier(bool slow);

  // --- the view (gm_MainView.cpp); places are map coordinates
  vec3 mapCoordinates(const Object& thing) const;
  void GoToPosition(vec3 place);  ///< in one second
  void jumpToPosition(vec3 place);
  void resetScale();
  void letGo();  ///< ends a press or a drag
  void updateMapCameraSettings();
  void rememberView() const;  ///< in the profile, for the next `show`
  void onMapMovedCaller(Component* sender) { onMapMoved(sender); }
  void onMapScaledCaller(Component* sender) { onMapScaled(sender); }
  /// The next `show` moves to the factory and lets its plank bounce.
  void leadToFactory(gm_Factory&);
  void goToFactoryOf(const std::string& detail, gui_windInterfaceWindow& from);  ///< the window closes
  void onShowingFactoryToolTip(Component* sender);

  // --- raids (gm_MainRaids.cpp)
  void updateMissionGeneration();
  Ref<gm_ZoneButton> chooseNewZone();
  Ref<gm_ZoneButton> getZoneUnderAttack() const;
  void setAllZonesToNotChosen();
  bool hasNotAttackedRPointOnMap() const;
  bool hasFreeRPOnMap() const;
  void liberateAllRandomMissionsLinkedToHardMission(int hardMission);
  static void restartRaidClock();

  void created() override { self = this; }
  void onFocus(bool focused) override;

 private:
  Ref<gmGlobalEvent> runningEvent() const;
  void layNewRails();

  Camera& camera() const;
  void stepView();
  void stepForcedMove();
  void stepForcedScaling();
  void finishForcedMoving();
  void handleMobileControls();
  void handlePCControls();
  void pinch(vec2 first, vec2 second);
  void drag();
  void glide();
  bool mayZoom() const;
  void setZoom(float zoom);
  void updateMapCameraSettingsForZoom();
  void cancelPresses();
  vec2 withinBounds(vec2) const;
  vec2 pan() const { return backImg->localPos().xy(); }
  void panTo(vec2);

  double lastStep_ = INFINITY;  // by the wall clock, which may have been set back before the first one

  vec2 viewSize_;  // what the camera shows at zoom 1
  vec2 pixels_;    // of the window when that was measured
  vec2 mouseDownPos, targetpos;
  vec2 moveSpeed;                      // a frame while dragging and gliding, a second in a forced move
  std::optional<float> pinchedWidth_;  // between the two fingers in the last frame
};
