#include "engine/platform/input.hpp"

#include <algorithm>
#include <deque>
#include <map>
#include <set>

namespace eng {

namespace {
struct State {
  vec2 pointer, nextPointer;
  bool button = false, before = false;
  // A press and a release between two frames must both be seen, so each frame takes one change.
  std::deque<std::pair<bool, vec2>> changes;
  float wheel = 0, nextWheel = 0;
  std::set<int> held, wentDown, wentUp, taken;
  std::vector<std::pair<int, bool>> keys;
  std::map<int64_t, vec2> fingers;
};
State& state() {
  static State all;
  return all;
}
}  // namespace

void Input::nextFrame() {
  State& s = state();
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
    if (down && s.held.insert(key).second) s.wentDown.insert(key);
    if (!down && s.held.erase(key)) s.wentUp.insert(key);
  }
}

vec2 Input::pointer() { return state().pointer; }
bool Input::down() { return state().button && !state().before; }
bool Input::up() { return !state().button && state().before; }
bool Input::held() { return state().button || state().before; }
float Input::wheel() { return state().wheel; }

std::vector<vec2> Input::touches() {
  std::vector<vec2> all;
  for (auto& [finger, at] : state().fingers) all.push_back(at);
  if (all.size() < 2) all.assign(held() ? 1 : 0, pointer());
  return all;
}

bool Input::keyDown(int key) { return state().wentDown.contains(key); }
bool Input::keyHeld(int key) { return state().held.contains(key); }
bool Input::keyUp(int key) { return state().wentUp.contains(key) && !state().taken.contains(key); }
bool Input::take(int key) { return state().wentUp.contains(key) && state().taken.insert(key).second; }

void Input::movePointer(vec2 screen) { state().nextPointer = screen; }
void Input::pressButton(bool down) { state().changes.push_back({down, state().nextPointer}); }
void Input::pressKey(int key, bool down) { state().keys.push_back({key, down}); }
void Input::turnWheel(float steps) { state().nextWheel += steps; }
void Input::reset() { state() = {}; }

void Input::touch(int64_t finger, vec2 screen, bool down) {
  auto& fingers = state().fingers;
  bool known = fingers.contains(finger);
  if (down)
    fingers[finger] = screen;
  else
    fingers.erase(finger);
  if (fingers.size() > 1 || (fingers.size() == 1 && !fingers.contains(finger)))
    return;  // the first one is the button
  movePointer(screen);
  if (down != known) pressButton(down);
}

}  // namespace eng
