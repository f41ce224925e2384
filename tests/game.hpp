#pragma once
// Plays the game in a test: no window, no sound, no waiting.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/draw/camera.hpp"
#include "engine/draw/screen.hpp"
#include "engine/engine.hpp"
#include "engine/platform/clock.hpp"
#include "engine/platform/files.hpp"
#include "engine/platform/input.hpp"
#include "engine/platform/script.hpp"
#include "shell/ThreadSafeRandom.hpp"

/// A fresh world with an empty data folder, a clock that stands at a fixed time and goes with the frames, the
/// same random numbers every time, and two cameras: layer 0, and layers 8 to 15 for the interface.
class Game {
 public:
  World& w = world();
  enum Content { None, All };

  /// `All` reads the authored scenes; further text is read on top.
  explicit Game(Content content = None, std::string_view more = "") {
    w.reset();
    theLog().clear();
    theLog().quiet = true;
    library().clear();
    if (content == All) library().loadFolder(Files::content() + "/scenes");
    library().add("test.scene", more);
    library().build();
    data_ = (std::filesystem::temp_directory_path() / "lanthorn-test-XXXXXX").string();
    if (!mkdtemp(data_.data())) throw std::runtime_error("no temporary folder");
    Files::setData(data_);
    Files::flushing = false;
    Clock::set(1798273674);
    ThreadSafeRandom::seed(1);
    Camera::pixels = {1280, 720};
  }
  ~Game() {
    w.reset();
    Clock::release();
    theLog().quiet = false;
    std::error_code ignored;
    std::filesystem::remove_all(data_, ignored);
  }
  Game(const Game&) = delete;
  Game& operator=(const Game&) = delete;

  /// Cameras for objects spawned outside any scene.
  void addCameras() {
    library().add("cameras.scene",
                  "template testcameras\n"
                  "  cameraMain +Camera 0 0 presets=\"main fit\"\n"
                  "  cameraGuiWindows +Camera 10 8,9,10,11,14,15 presets=\"main fit\"\n");
    library().build();
    w.keep(w.spawn("testcameras"));
  }

  void step(int frames = 1) {
    while (frames-- > 0) w.step();
  }
  void seconds(float s) { step(int(s * 60 + 0.5f)); }
  /// Runs lines of the script language; see engine/platform/script.hpp.
  void play(const std::string& lines) { ASSERT_NO_THROW(Script::run("test", lines)); }
  void tap(const std::string& name) { play("tap " + name); }

  template <class T>
  Ref<T> find(std::string_view name) {
    auto o = w.named(name);
    return o ? o->getBelow<T>() : nullptr;
  }
  /// What the log says went wrong, line by line.
  static std::string errors() {
    std::string all;
    for (auto& entry : theLog().recent())
      if (entry.error) all += entry.text + "\n";
    return all;
  }

 private:
  std::string data_;
};
