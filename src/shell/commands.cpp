// What scripted runs can ask of the game itself.
#include "engine/platform/script.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "shell/Utilities.hpp"

// Rejects a command without words; the reference returned lives no longer than the list it points
// into.
static const std::string& wordOf(const Script::Words& words) {
  if (words.empty()) throw std::runtime_error("a word is missing");
  return words[0];
}

// Its initialiser enters both commands in the table; the value itself has no other use.
static const bool known = [] {
  Script::commands()["seed"] = [](auto& words) {
    uint32_t seed = 0;
    if (!parseNumber(wordOf(words), seed)) throw std::runtime_error("'" + words[0] + "' is no number");
    ThreadSafeRandom::seed(seed);
  };
  Script::commands()["platform"] = [](auto& words) {
    // wordOf comes first and throws on an empty list, so words[0] is valid afterwards.
    if (wordOf(words) != "pc" && words[0] != "mobile") throw std::runtime_error("it is pc or mobile");
    Utilities::currentGlobalPlatform = words[0] == "pc" ? CurrentGlobalPlatform::PC : CurrentGlobalPlatform::MOBILE;
  };
  return true;
}();
