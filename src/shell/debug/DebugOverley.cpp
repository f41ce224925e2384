/*
 * Counts frames to show a frame rate, on an object that is kept only if Utilities::isDebug is set
 * when it is created.
 */
#include "shell/debug/DebugOverley.hpp"

#include "engine/platform/display.hpp"
#include "engine/platform/input.hpp"
#include "shell/Utilities.hpp"

REGISTER(DebugOverley)

void DebugOverley::created() { Utilities::isDebug ? world().keep(object) : world().destroy(object); }

void DebugOverley::frame() {
  ++frames_;
  if (double passed = Clock::now() - since_; passed >= 1) {
    // Divides by the time that really passed, which may exceed a second: 90 frames in 1.5 seconds
    // give 60.
    rate_ = int(std::lround(frames_ / passed));
    since_ = Clock::now();
    frames_ = 0;
  }
  if (text->object->activeInScene()) {
    DisplayMode monitor = Display::monitor();
    text->setText("Demo \nDisplaySize: " + std::to_string(monitor.width) + "x" +
                  std::to_string(monitor.height) + "\n fps: " + std::to_string(rate_));
  }
  if (Input::take(KeyBackspace)) text->object->setActive(!text->object->active());
}
