/*
 * Holds the fallbacks for kinds that don't override an operation, and the text forms of lists,
 * booleans and colours. Text that can't be parsed ends in badValue, whose exception quotes it.
 */
#include "engine/core/kind.hpp"

namespace eng {

void badValue(std::string_view text, const char* wanted) {
  throw std::runtime_error("'" + std::string(text) + "' is no " + wanted);
}

void Kind::author(void*, std::string_view) const {
  throw std::runtime_error(std::string(name()) + " can't be authored");
}
void Kind::copy(void*, const void*) const {}
std::string Kind::print(const void*) const { return name(); }
void Kind::write(const void*, const char*, XmlWriter&) const {}
void Kind::read(void*, const pugi::xml_node&) const {}
Place Kind::inside(void*, std::string_view) const { return {}; }
void Kind::point(void*, void*, const Alive&) const {}

std::vector<std::string> listItems(std::string_view text) {
  return split(text, text.find(';') == text.npos ? ',' : ';');
}

void KindOf<bool>::author(void* field, std::string_view text) const {
  if (text != "true" && text != "false") badValue(text, "true or false");
  *static_cast<bool*>(field) = text == "true";
}

void KindOf<color>::author(void* field, std::string_view text) const {
  uint32_t rgba = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), rgba, 16);
  // from_chars stops quietly at the first character after valid digits, so the end must be checked
  // as well; the length then rules out short forms such as fff.
  if (error != std::errc() || end != text.data() + text.size() || (text.size() != 6 && text.size() != 8))
    badValue(text, "colour");
  // Six digits mean fully opaque: ff8000 becomes ff8000ff.
  if (text.size() == 6) rgba = rgba << 8 | 0xff;
  auto part = [&](int shift) { return float(rgba >> shift & 0xff) / 255.f; };
  *static_cast<color*>(field) = {part(24), part(16), part(8), part(0)};
}

std::string KindOf<color>::print(const void* field) const {
  auto& c = *static_cast<const color*>(field);
  std::string text;
  for (float part : {c.r, c.g, c.b, c.a}) {
    // Clamped first, so that a part never needs more than two digits: 0.5 gives 127.5, is rounded
    // to 128 and printed as 80.
    auto value = unsigned(std::lround(std::clamp(part, 0.f, 1.f) * 255));
    for (unsigned digit : {value >> 4, value & 15}) text += "0123456789abcdef"[digit];
  }
  return text;
}

}  // namespace eng
