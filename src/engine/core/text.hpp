#pragma once
// Numbers and text, always with a point and independent of the locale.
#include <charconv>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace eng {

/// The shortest text that reads back to the same number.
template <class N>
std::string toText(N number) {
  char buffer[64];
  return {buffer, std::to_chars(buffer, buffer + sizeof(buffer), number).ptr};
}

/// The same without an exponent, however large it is: 100000, not 1e+05.
template <class N>
std::string toDecimal(N number) {
  char buffer[400];
  return {buffer, std::to_chars(buffer, buffer + sizeof(buffer), number, std::chars_format::fixed).ptr};
}

/// Reads the whole text as a number; false when it is none or out of range.
template <class N>
bool parseNumber(std::string_view text, N& number) {
  if (text.starts_with('+')) text.remove_prefix(1);
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

inline std::vector<std::string> split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (size_t at = 0; at <= text.size();) {
    size_t end = std::min(text.find(separator, at), text.size());
    parts.emplace_back(text.substr(at, end - at));
    at = end + 1;
  }
  return parts;
}

inline std::string_view trim(std::string_view text) {
  auto from = text.find_first_not_of(" \t\r\n");
  if (from == text.npos) return {};
  return text.substr(from, text.find_last_not_of(" \t\r\n") - from + 1);
}

}  // namespace eng
