#pragma once
// The window and the monitor. Without a window the same calls work on a pretended one.
#include <functional>
#include <string>
#include <vector>

#include "engine/core/math.hpp"

namespace eng {

class Template;

struct DisplayMode {
  int width = 0, height = 0, refreshRate = 60;
  bool operator==(const DisplayMode&) const = default;
};

struct Display {
  /// Opens the game's window, in the size and form it had last. Throws when there is no display.
  static void open(const std::string& title);
  static void close();
  /// Says something before there is a window: on standard error and, where there is a display, in a box.
  static void tell(const std::string& title, const std::string& message);
  static bool isOpen();

  static std::vector<DisplayMode> modes();  ///< the monitor's and the usual ones that fit it, largest first
  static DisplayMode monitor();
  static DisplayMode window();    ///< its present size
  static DisplayMode windowed();  ///< the size that it had when it last was no full screen
  static bool fullScreen();
  /// 0 x 0 keeps the present size.
  static void set(int width, int height, bool fullScreen);
  static void setIcon(const std::string& picture);
  /// Called once the player has stopped pulling at the window.
  static inline std::function<void(DisplayMode)> onResizedByHand;
  /// On, the screen doesn't go to sleep; off, the system decides.
  static void keepAwake(bool on);

  /// Tells pointer, keys, focus and size to the game. False once the player has closed the window.
  static bool takeEvents();
  /// Brings the pictures of a scene that is about to be loaded into video memory; true once they are there.
  static bool prepare(const Template& scene);
  static void draw();  ///< nothing while minimised
};

}  // namespace eng
