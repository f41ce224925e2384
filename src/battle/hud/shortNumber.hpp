#pragma once
// Numbers as the player reads them: none of the digits that only rounding errors add.
#include <charconv>
#include <string>

inline std::string shortNumber(float number) {
  char text[32];
  constexpr int digits = 7;
  return {text, std::to_chars(text, text + sizeof(text), number, std::chars_format::general, digits).ptr};
}
