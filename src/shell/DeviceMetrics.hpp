#pragma once
// What a phone or tablet tells of its screen.
#include "engine/engine.hpp"

/// The way to an Android device's own answers; there is none on other platforms.
class AndroidDevice : public Alive {
 public:
  struct Metrics {
    float density = 0;
    int densityDpi = 0, heightPixels = 0, widthPixels = 0;
    float scaledDensity = 0, xdpi = 0, ydpi = 0;
  };
  static inline Ref<AndroidDevice> self;

  virtual Metrics displayMetrics() = 0;
  virtual int displayRotation() = 0;           ///< NaturalOrientation::ROTATION_...
  virtual int configurationOrientation() = 0;  ///< NaturalOrientation::ORIENTATION_...
};

/// The screen of an Android device; all zeros elsewhere. Asked for once.
class DisplayMetricsAndroid {
 public:
  static float Density() { return metrics().density; }
  static int DensityDPI() { return metrics().densityDpi; }
  static int HeightPixels() { return metrics().heightPixels; }
  static int WidthPixels() { return metrics().widthPixels; }
  static float ScaledDensity() { return metrics().scaledDensity; }
  static float XDPI() { return metrics().xdpi; }
  static float YDPI() { return metrics().ydpi; }

 private:
  static const AndroidDevice::Metrics& metrics();
};

class NaturalOrientation {
 public:
  static constexpr int ORIENTATION_UNDEFINED = 0, ORIENTATION_PORTRAIT = 1, ORIENTATION_LANDSCAPE = 2;
  static constexpr int ROTATION_0 = 0, ROTATION_90 = 1, ROTATION_180 = 2, ROTATION_270 = 3;
  static constexpr int PORTRAIT = 0, PORTRAIT_UPSIDEDOWN = 1, LANDSCAPE = 2, LANDSCAPE_LEFT = 3;

  /// How the device is held when it isn't turned: LANDSCAPE or PORTRAIT. Throws where no Android device
  /// answers.
  int GetDeviceDefaultOrientation() const;
};
