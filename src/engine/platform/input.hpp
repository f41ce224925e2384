#pragma once
// Pointer and keys as they stand in this frame. Screen points are pixels from the lower left corner.
#include <vector>

#include "engine/core/math.hpp"

namespace eng {

/// Key codes are SDL's: letters and digits are their characters.
enum Key : int { KeyTab = 9, KeyReturn = 13, KeyEscape = 27, KeySpace = 32, KeyBackspace = 8 };

struct Input {
  // --- the main button, or the first finger
  static vec2 pointer();
  static bool down();  ///< it went down in this frame
  static bool held();  ///< it is down, the frame of its release included
  static bool up();    ///< it went up in this frame
  /// The fingers that are down, the first one first; two are a pinch. The held button counts as one finger,
  /// the frame of its release included. The pointer stays with the first finger: once that has lifted, the
  /// others press nothing.
  static std::vector<vec2> touches();
  /// The press that began in this frame counts for nobody: neither it nor its release is seen from now on.
  static void dropPress();
  /// The pointer is a mouse, which also points while it doesn't press.
  static bool hovers();
  static float wheel();

  // --- keys
  static bool keyDown(int key);
  /// True when the key went up in this frame, for the first who asks: one Escape closes one thing.
  static bool take(int key);

  // --- what the window, a script or a test reports; it counts from the next frame on
  static void movePointer(vec2 screen);
  static void pressButton(bool down);
  static void pressKey(int key, bool down);
  static void forgetKeys();  ///< the keyboard is somebody else's now: what is held was never let go here
  static void turnWheel(float steps);
  static void touch(int64_t finger, vec2 screen, bool down);
  static void setMouseIsFinger(bool on);  ///< the rules of touch, played with a mouse
  static void reset();

  static void nextFrame();
};

}  // namespace eng
