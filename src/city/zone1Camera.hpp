#pragma once
// The cameras of the city scene. Each knows the place that the pointer is on, and follows the window's size.
#include "engine/draw/camera.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

/// Who draws what in the city scene.
enum CityLayer : int {
  TownLayer = 0,
  InterfaceLayer = 8,
  WindowsLayer = 10,
  GlobalMapLayer = 11,
  TowerThrowLayer = 14,
  TutorialLayer = 15
};

class zone1Camera : public Component {
 public:
  CLASS(zone1Camera, Component)
  static constexpr int stepOrder = -100;
  UP(Ref<Camera>, cam);
  UP(Ref<Camera>, actual_camera);  ///< the same
  STATE(vec3, CURRENT_SCREENTOWORLD);

  void created() override;
  void frame() override;

 protected:
  /// At the beginning, and whenever the window has another size.
  virtual void fitWindow() {}
  /// Pixels to a unit when the native height fills the window.
  float fittingScale() const { return Camera::pixels.y / cam->native.y; }
  /// Lays the picture over all that is seen, and so many units more in height.
  void sizeVignette(Sprite&, float overhang) const;

 private:
  vec2 window_;
};

/// Of the town.
class zoneMapCameraController : public zone1Camera {
 public:
  CLASS(zoneMapCameraController, zone1Camera)
  STATE(float, current_scale) = 1;

  void created() override;

 private:
  void fitWindow() override;
};

/// Of the global map, which small screens show larger.
class zoneGlobalMapCameraController : public zone1Camera {
 public:
  CLASS(zoneGlobalMapCameraController, zone1Camera)
  // Pixels to a unit by density, from ldpi to xxxhdpi; -5 where there is none.
  FIELD(std::vector<float>, numSmallPhone) = {0.45f, 0.57f, 0.75f, 1, 1.5f, 1.5f};
  FIELD(std::vector<float>, numBigPhone) = {0.45f, 0.57f, 0.75f, 1, 1.5f, 1.5f};
  FIELD(std::vector<float>, numPhoneTab) = {0.25f, 0.27f, 0.45f, 0.7f, 1, 1};
  FIELD(std::vector<float>, numSmallTab) = {0.25f, 0.27f, 0.45f, 0.7f, 1, 1};
  STATE(bool, waitingForChange) = false;  ///< the new scale shows in the next frame

  enum Override { NoDensity, Waiting, Ready };
  /// Takes the scale of this device class at the density of this name. Large screens have no table: there the
  /// map fills the window's height, as everything else does.
  Override setOverrideOnTypes(std::string_view name);

  void created() override;
  void frame() override;

 private:
  const std::vector<float>* tableOfDevice() const;
};

/// Of the windows.
class zoneMapCameraWindows : public zone1Camera {
 public:
  CLASS(zoneMapCameraWindows, zone1Camera)
  STATIC(float, SCREEN_RATIO_TO_DEFAULT) = 1;  ///< units to a pixel
  FIELD(Ref<Sprite>, vignet_sprite);           ///< hidden
  Rect current_screen_extens;

 private:
  void fitWindow() override;
};

/// Of the planks, buttons and icons. Its zoom makes it equally wide in every window; the height varies.
class zoneMapGuiCamera : public zone1Camera {
 public:
  CLASS(zoneMapGuiCamera, zone1Camera)
  UP(Ref<Camera>, scene_camera);
  FIELD(Ref<Sprite>, vignet_sprite);
  STATE(float, camera_scale) = 1;

 private:
  void fitWindow() override;
};
