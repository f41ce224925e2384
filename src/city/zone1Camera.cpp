/*
 * Keeps the cameras of the city scene in step with the window and tells where the pointer is in
 * each camera's world. The base class notices a new window size and calls fitWindow, which each
 * kind of camera fills in for its own scale, bounds or vignette. The cameras of the town and the
 * global map also count themselves in zn_Level's maps_initialized once they are ready. The level
 * has to exist before them, as they reach it through zn_Level::self.
 */
#include "city/zone1Camera.hpp"

#include "city/zn_Level.hpp"
#include "engine/platform/input.hpp"
#include "shell/Utilities.hpp"
#include "shell/debug/gui_windDebug.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(zone1Camera)
REGISTER(zoneMapCameraController)
REGISTER(zoneGlobalMapCameraController)
REGISTER(zoneMapCameraWindows)
REGISTER(zoneMapGuiCamera)

void zone1Camera::created() {
  // Noted before the first fitting, so that the first frame doesn't fit the same size again.
  window_ = Camera::pixels;
  cam->layout();
  fitWindow();
}

void zone1Camera::frame() {
  // The exchange stores the new size and hands back the old one for the comparison, so each change
  // is fitted once.
  if (std::exchange(window_, Camera::pixels) != Camera::pixels) fitWindow();
  CURRENT_SCREENTOWORLD = cam->toWorld(Input::pointer());
}

// The picture gets a small size and is scaled up to the view. In a window 2048 wide with a view of
// 1600 x 900, size is 800, resH 200 and resV 112.5, cut to 112. The scale is 1600 / 198, about
// 8.08, so the picture is about 1616 wide and sticks out a little on both sides. resH must stay
// above 2.
void zone1Camera::sizeVignette(Sprite& vignette, float overhang) const {
  Rect seen = cam->view();
  int size = int((Camera::pixels.x - 800) / 1248 * 200 + 600);
  float resH = seen.w * 100 / float(size), resV = (seen.h + overhang) * resH / seen.w;
  float scaleSp = seen.w / (resH - 2);
  vignette.size = {std::trunc(resH), std::trunc(resV)};
  vignette.object->setScale({scaleSp, scaleSp});
}

// --- the town ---------------------------------------------------------------------------------------

void zoneMapCameraController::created() {
  // The base fits the window first, so the town's bounds are set by the time the map is counted.
  zone1Camera::created();
  ++zn_Level::self->maps_initialized;
  log("Initialized city map");
}

void zoneMapCameraController::fitWindow() {
  current_scale = fittingScale();
  zn_Level::self->updateMapCameraSettings();
}

// --- the global map ---------------------------------------------------------------------------------

static const std::vector<std::string_view> densityNames = {"ldpi",   "mdpi",    "hdpi", "xhdpi",
                                                           "xxhdpi", "xxxhdpi", "tvdpi"};

void zoneGlobalMapCameraController::created() {
  using enum CurrentDevice;
  zone1Camera::created();
  if (cam->preset() == "basicFit") {
    if (Utilities::currentDevice != ANDROID_SMALLPHONE && Utilities::currentDevice != ANDROID_BIGPHONE)
      log("Trying to change scale of global map according to screen size");
    // A density outside the names makes at() throw.
    waitingForChange = setOverrideOnTypes(densityNames.at(size_t(Utilities::currentDensity))) == Waiting;
  } else {
    log("GlobalMap scale changed but not changed because of " + cam->preset());
  }
  // A camera that waits is counted by frame() instead, so each is counted once.
  if (!waitingForChange) ++zn_Level::self->maps_initialized;
}

const std::vector<float>* zoneGlobalMapCameraController::tableOfDevice() const {
  if (Utilities::isPC()) return nullptr;
  switch (Utilities::currentDevice) {
    case CurrentDevice::ANDROID_SMALLPHONE: return &numSmallPhone;
    case CurrentDevice::ANDROID_BIGPHONE: return &numBigPhone;
    case CurrentDevice::ANDROID_PHONETAB: return &numPhoneTab;
    case CurrentDevice::ANDROID_SMALLTAB: return &numSmallTab;
    default: return nullptr;
  }
}

auto zoneGlobalMapCameraController::setOverrideOnTypes(std::string_view name) -> Override {
  auto keepScale = [] {
    log("MainMap scale wasn't changed because it was calculated to basic");
    return Ready;
  };
  if (name.find("dpi") == name.npos) return NoDensity;
  auto* table = tableOfDevice();
  if (!table) return keepScale();
  // An unknown name gives the index 7, past the end of the names, and tvdpi gives 6, past the six
  // entries of the default tables. Both end in the branch below, like a scale that isn't positive.
  auto density = size_t(std::find(densityNames.begin(), densityNames.end(), name) - densityNames.begin());
  if (density >= table->size() || (*table)[density] <= 0) {
    gui_windDebug::setMainText("Unable to find appropriate scale. Scaling to fit height");
    return Ready;
  }
  std::string scale = toText((*table)[density]), device = toText(int(Utilities::currentDevice));
  log("Changing scale of global map from " + toText(cam->scale()) + " to " + scale + " curdevise is  (" +
      device + ")");
  gui_windDebug::setMainText("Changing scale of global map " + scale + " (" + device + ")");
  if ((*table)[density] == cam->scale()) return keepScale();
  // Put in front of the other presets. On a small tablet at hdpi, index 2 of the default table,
  // the entry is "p_map 0.45".
  cam->presets.insert(cam->presets.begin(), "p_map " + scale);
  return Waiting;
}

void zoneGlobalMapCameraController::frame() {
  zone1Camera::frame();
  if (!std::exchange(waitingForChange, false)) return;
  ++zn_Level::self->maps_initialized;
  // The global map's settings are renewed only now, since the new scale wasn't in effect when
  // created() ran.
  gm_Main::self->updateMapCameraSettings();
  log("GlobalMap Scale changed after WaitingForChange");
}

// --- windows and interface --------------------------------------------------------------------------

void zoneMapCameraWindows::fitWindow() {
  current_screen_extens = cam->view();
  // With 1200 units seen in a window 1080 pixels high this is about 1.11.
  SCREEN_RATIO_TO_DEFAULT = current_screen_extens.h / Camera::pixels.y;
  sizeVignette(*vignet_sprite, 0);
}

void zoneMapGuiCamera::fitWindow() {
  // Grows with the window's proportions: 16:9 gives 1.33 and 4:3 gives about 1.
  cam->zoom = Camera::pixels.x / Camera::pixels.y * 1.33f / 1.7777778f;
  log("ZF " + toText(cam->zoom) + ", w/h " + toText(int(Camera::pixels.x / Camera::pixels.y)) + " ");
  // The new zoom needs a layout before sizeVignette measures the view.
  cam->layout();
  camera_scale = fittingScale();
  sizeVignette(*vignet_sprite, 10);
}
