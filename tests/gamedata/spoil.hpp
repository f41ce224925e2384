#pragma once
// Damage to a saved document, drawn from the game's random source.
#include "engine/engine.hpp"
#include "shell/ThreadSafeRandom.hpp"

inline int upTo(size_t count) { return ThreadSafeRandom::ThisThreadsRandom().next(int(count)); }

/// Mostly keeps a saved document readable, but makes nonsense of some values and loses or doubles others.
inline std::string spoilValues(const std::string& text) {
  static const std::vector<std::string> numbers = {"-1",   "0",     "1",          "7",
                                                   "-100", "-1000", "2147483647", "-2147483648"};
  static const std::vector<std::string> others = {"1e30", "-1e300", "NaN", "INF", "true", "z1q1", ""};
  auto lines = split(text, '\n');
  for (int changes = 1 + upTo(30); changes > 0; --changes) {
    auto& line = lines[size_t(upTo(lines.size()))];
    size_t from = line.find('>'), to = line.rfind("</");
    if (from == line.npos || to == line.npos || to < from) continue;  // no value of its own
    bool isNumber = line.find_first_not_of("-.0123456789", from + 1) == to;
    auto& values = upTo(50) == 0 ? others : numbers;
    if (int way = upTo(6); way == 0)
      line.clear();
    else if (way == 1)
      line += line;
    else if (isNumber)
      line.replace(from + 1, to - from - 1, values[size_t(upTo(values.size()))]);
    else if (way == 2)
      line.erase(from + 1, to - from - 1);
  }
  std::string joined;
  for (auto& line : lines) joined += line + "\n";
  return joined;
}
