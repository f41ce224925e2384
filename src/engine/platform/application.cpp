#include "engine/platform/application.hpp"

#include <SDL.h>

#include <chrono>
#include <thread>
#include <utility>

#include "engine/core/log.hpp"
#include "engine/core/world.hpp"
#include "engine/platform/display.hpp"

namespace eng {

/// A slow machine makes up to this many steps a picture; beyond that the game slows down rather than jumps.
static constexpr int mostSteps = 4;
static bool quitAsked = false, quitTold = false;

void Application::quit() { quitAsked = true; }

bool Application::hasQuit() { return quitTold; }
void Application::begin() { quitAsked = quitTold = false; }

void Application::finish() {
  if (!std::exchange(quitTold, true)) world().tellQuit();
}

void Application::frame() {
  if (Display::isOpen() && !Display::takeEvents()) quit();
  world().step();
  Display::draw();
  if (quitAsked) finish();
}

void Application::run() {
  using Time = std::chrono::steady_clock;
  constexpr std::chrono::duration<double> step{double{World::frameTime}};
  auto last = Time::now();
  std::chrono::duration<double> due = step;
  begin();
  while (!quitAsked) {
    if (!Display::takeEvents()) quit();
    auto now = Time::now();
    std::chrono::duration<double> passed = now - last;
    // A display that beats almost in time is followed, or its jitter would show as double steps.
    due += std::chrono::abs(passed - step) < step * 0.03 ? step : passed;
    last = now;
    due = std::min(due, step * mostSteps);
    if (due < step) {
      if (!frameLock) Display::draw();
      std::this_thread::sleep_for(
          std::min<std::chrono::duration<double>>(step - due, std::chrono::milliseconds(2)));
      continue;
    }
    for (; due >= step && !quitAsked; due -= step) world().step();
    Display::draw();
  }
  finish();
}

void Application::openLink(const std::string& address) {
  bool web = address.starts_with("https://") || address.starts_with("http://");
  lastLink = address;
  if (!web || !Display::isOpen()) return log("link: " + address);
  if (SDL_OpenURL(address.c_str()) != 0) logError("the link " + address + " can't be opened");
}

}  // namespace eng
