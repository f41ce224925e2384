#pragma once

namespace eng {

/// For a loop from the last element to the first. Debian 12's clang-tidy can't read `std::views::reverse`.
template <class List>
auto backwards(List& list) {
  struct Range {
    List& elements;
    auto begin() const { return elements.rbegin(); }
    auto end() const { return elements.rend(); }
  };
  return Range{list};
}

}  // namespace eng
