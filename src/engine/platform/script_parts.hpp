#pragma once
// What the files of the script language share.
#include "engine/core/object.hpp"
#include "engine/platform/script.hpp"

namespace eng::scripting {

using Words = Script::Words;
using Commands = std::map<std::string, std::function<void(const Words&)>>;

[[noreturn]] inline void fail(const std::string& why) { throw std::runtime_error(why); }

template <class N>
N number(const std::string& text) {
  N value{};
  if (!parseNumber(text, value)) fail("'" + text + "' is no number");
  return value;
}
/// The number that may stand at this place.
inline int numberOr(const Words& words, size_t at, int otherwise) {
  return at < words.size() ? number<int>(words[at]) : otherwise;
}
inline const std::string& word(const Words& words, size_t at = 0) {
  if (at >= words.size()) fail("a word is missing");
  return words[at];
}

/// One frame of the game; fails once the game has quit.
void playFrame();

/// All objects that fit the name, the likeliest first.
std::vector<Object*> objectsNamed(const std::string& name);
/// The middle of its box, or its place, in pixels; nothing when no camera shows it.
std::optional<vec2> onScreen(const Object&);
bool inPicture(const Object&);
/// Why a tap wouldn't reach it now; empty when it would.
std::string hindrance(const Object&);

struct Condition {
  explicit Condition(const std::string& text);
  bool holds();         ///< throws when the path leads nowhere
  bool holdsAlready();  ///< false then
  std::string path, compare, value;
  std::string found;  ///< at the last look
};

Commands handCommands();
Commands valueCommands();

}  // namespace eng::scripting
