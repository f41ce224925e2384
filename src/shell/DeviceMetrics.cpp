/*
 * Reads an Android device's screen figures and works out its natural orientation.
 */
#include "shell/DeviceMetrics.hpp"

const AndroidDevice::Metrics& DisplayMetricsAndroid::metrics() {
  // The first call fixes the answer, so AndroidDevice::self has to be set before it.
  static const auto known =
      AndroidDevice::self ? AndroidDevice::self->displayMetrics() : AndroidDevice::Metrics{};
  return known;
}

int NaturalOrientation::GetDeviceDefaultOrientation() const {
  int rotation = AndroidDevice::self->displayRotation(),
      orientation = AndroidDevice::self->configurationOrientation();
  // A quarter turn swaps the two orientations: ROTATION_90 with ORIENTATION_PORTRAIT means a
  // device that is naturally LANDSCAPE.
  bool upright = rotation == ROTATION_0 || rotation == ROTATION_180;
  return orientation == (upright ? ORIENTATION_LANDSCAPE : ORIENTATION_PORTRAIT) ? LANDSCAPE : PORTRAIT;
}
