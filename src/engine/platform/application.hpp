#pragma once
// The loop around the game: 60 steps a second, pictures as fast as the display takes them.
#include <string>

namespace eng {

struct Application {
  /// Runs until the game or the player quits.
  static void run();
  /// One step and, with a window, a picture. Scripts drive the game by it.
  static void frame();

  static void quit();  ///< the game's own command; carried out after this frame
  static bool hasQuit();
  static void begin();   ///< a run starts that has not quit
  static void finish();  ///< tells the game that it ends, once in a run
  static void openLink(const std::string& address);

  /// On, a picture follows the steps, 60 a second at most. Off, the display gets as many as it takes.
  static inline bool frameLock = true;

  /// The last link a run without a window was asked to open.
  static inline std::string lastLink;
};

}  // namespace eng
