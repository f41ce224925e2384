// lanthorn [--platform pc|mobile] [--debug] [--headless] [--script FILE]
#include <sys/mman.h>
#include <unistd.h>

#include <cstdio>
#include <iostream>
#include <iterator>

#include "engine/engine.hpp"
#include "engine/platform/application.hpp"
#include "engine/platform/display.hpp"
#include "engine/platform/script.hpp"

static std::string wholeInput(const std::string& file) {
  // A dash stands for standard input, which is how startAnew hands its script over.
  if (file == "-") return {std::istreambuf_iterator<char>(std::cin), {}};
  auto text = Files::read(file);
  if (!text) throw std::runtime_error(file + " can't be read");
  return *text;
}

/// Replaces the program by a new one with the same options, which reads this script as its input.
[[noreturn]] static void startAnew(bool headless, const std::string& script) {
  // A successful exec runs no destructors and drops unwritten buffers, so the display is closed
  // and the output flushed beforehand.
  Display::close();
  std::fflush(nullptr);
  int input = ::memfd_create("script", 0);
  // pwrite leaves the file's offset at 0, so the new program reads the script from its beginning.
  // execl returns only on failure, and so every failed step ends at the throw below.
  if (::pwrite(input, script.data(), script.size(), 0) == ssize_t(script.size()) &&
      ::dup2(input, STDIN_FILENO) >= 0) {
    ::close(input);
    ::execl("/proc/self/exe", "lanthorn", "--script", "-", headless ? "--headless" : nullptr, nullptr);
  }
  throw std::runtime_error("the program can't be started again");
}

static int play(const std::vector<std::string>& options) {
  std::string script, platform = "pc";
  bool headless = false;
  for (size_t i = 0; i < options.size(); ++i) {
    // An option that lacks its value matches no branch below and ends in the usage message.
    bool more = i + 1 < options.size();
    if (options[i] == "--headless")
      headless = true;
    else if (options[i] == "--debug")
      Script::runLine("debug on");
    else if (options[i] == "--script" && more)
      script = options[++i];
    else if (options[i] == "--platform" && more)
      platform = options[++i];
    else
      throw std::runtime_error(
          "usage: lanthorn [--platform pc|mobile] [--debug] [--headless] [--script FILE]");
  }
  // Only a run without a script claims the data, so a scripted run is not turned away while a game
  // is open.
  if (script.empty() && !Files::claimData()) {
    Display::tell("Lanthorn", "Lanthorn is already running.");
    return 1;
  }
  // Or-ed in, so that a run without a script leaves the setting as it is.
  theLog().verbose |= !script.empty();
  Script::runLine("platform " + platform);
  library().loadFolder(Files::content() + "/scenes");
  for (auto& problem : library().problems()) logError(problem);
  std::optional<SoundDevice> sound;
  if (!headless) {
    Display::open("Lanthorn");
    Display::setIcon("credits_lamp");
    // The old scene runs on until the new one's pictures are there. Without a window nobody sees it wait.
    world().ready = [](std::string_view scene) {
      // A scene that the library doesn't know counts as ready, or the wait for it would never end.
      auto* authored = library().find(scene);
      return !authored || Display::prepare(*authored);
    };
    sound.emplace();
  }
  if (script.empty()) {
    world().loadScene("VeryFirstScene");
    Application::run();
  } else {
    Clock::set(Clock::now());
    Script::startAnew = [&](const std::string& rest) {
      // The sound device has to be released by hand, because the locals of play are not destroyed
      // when the program is replaced.
      sound.reset();
      startAnew(headless, rest);
    };
    Script::run(script, wholeInput(script));
    Application::finish();
  }
  // The world goes first, while the display is still open; the sound device lasts until play
  // returns.
  world().reset();
  Display::close();
  return 0;
}

int main(int count, char** words) {
  try {
    return play({words + 1, words + count});
  } catch (const std::exception& failure) {
    // Whatever play throws, wrong options included, ends here as a message and exit code 1.
    std::fprintf(stderr, "%s\n", failure.what());
    return 1;
  }
}
