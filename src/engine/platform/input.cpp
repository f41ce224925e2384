/*
 * Collects reports about mouse, fingers and keys as they come in and turns them into one steady
 * picture per frame. Reports wait in a single shared state until nextFrame() takes them over, so
 * pointer, button and key queries don't change with a report in mid-frame. The leading finger is
 * translated into pointer moves and button changes and follows the mouse's path from there.
 */
#include "engine/platform/input.hpp"

#include <algorithm>
#include <deque>
#include <set>
#include <utility>

namespace eng {

namespace {
struct Finger {
  int64_t id;
  vec2 at;
  bool leads;  // it came down alone, and is the pointer
};
struct InputState {
  vec2 pointer, nextPointer;
  bool button = false, before = false;
  // A press and a release between two frames must both be seen, so each frame takes one change.
  std::deque<std::pair<bool, vec2>> changes;
  float wheel = 0, nextWheel = 0;
  std::set<int> held, wentDown, wentUp, taken;
  std::vector<std::pair<int, bool>> keys;
  std::vector<Finger> fingers;
  bool byFinger = false, mouseIsFinger = false;
};
InputState& state() {
  static InputState all;
  return all;
}
}  // namespace

void Input::nextFrame() {
  InputState& s = state();
  s.before = s.button;
  s.pointer = s.nextPointer;
  if (!s.changes.empty()) {
    std::tie(s.button, s.pointer) = s.changes.front();
    s.changes.pop_front();
  }
  s.wheel = std::exchange(s.nextWheel, 0.f);
  s.wentDown.clear();
  s.wentUp.clear();
  s.taken.clear();
  for (auto [key, down] : std::exchange(s.keys, {})) {
    // Repeats of a held key and releases of one that isn't held change nothing. A key struck and
    // let go between two frames counts as down and up in the same frame, unlike the button.
    if (down && s.held.insert(key).second) s.wentDown.insert(key);
    if (!down && s.held.erase(key)) s.wentUp.insert(key);
  }
}

vec2 Input::pointer() { return state().pointer; }
bool Input::down() { return state().button && !state().before; }
bool Input::up() { return !state().button && state().before; }
bool Input::held() { return state().button || state().before; }
// Meant for the frame of the press, while `before` is still false: the later release then goes
// from false to false, and up() stays false.
void Input::dropPress() { state().button = false; }
bool Input::hovers() { return !state().byFinger && !state().mouseIsFinger; }
float Input::wheel() { return state().wheel; }

std::vector<vec2> Input::touches() {
  std::vector<vec2> all;
  for (auto& finger : state().fingers) all.push_back(finger.at);
  // A lone finger is answered for by the button, since touch() has already erased it by the frame
  // of its release.
  if (all.size() < 2) all.assign(held() ? 1 : 0, pointer());
  return all;
}

bool Input::keyDown(int key) { return state().wentDown.contains(key); }
bool Input::take(int key) { return state().wentUp.contains(key) && state().taken.insert(key).second; }

void Input::movePointer(vec2 screen) {
  state().nextPointer = screen;
  state().byFinger = false;
}
void Input::setMouseIsFinger(bool on) { state().mouseIsFinger = on; }
void Input::pressButton(bool down) { state().changes.push_back({down, state().nextPointer}); }
void Input::pressKey(int key, bool down) { state().keys.push_back({key, down}); }
void Input::forgetKeys() {
  state().keys.clear();
  state().held.clear();
}
void Input::turnWheel(float steps) { state().nextWheel += steps; }
void Input::reset() { state() = {}; }

void Input::touch(int64_t id, vec2 screen, bool down) {
  auto& fingers = state().fingers;
  auto finger = std::find_if(fingers.begin(), fingers.end(), [&](auto& each) { return each.id == id; });
  bool known = finger != fingers.end();
  if (!known && !down) return;
  if (!known) finger = fingers.insert(finger, {id, screen, fingers.empty()});
  finger->at = screen;
  if (finger->leads) {
    movePointer(screen);
    // Must follow movePointer(), which clears it.
    state().byFinger = true;
    // New and down is a press, known and up a release; known and still down is just a move.
    if (down != known) pressButton(down);
  }
  if (!down) fingers.erase(finger);
}

}  // namespace eng
