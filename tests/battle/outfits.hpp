#pragma once
// The tower that we expect in each zone: battles are balanced against it, and the Keeper strives for it.
#include <string_view>

/// What a player has in a zone. The guns stand in the order in which they are built, each with its Mark.
struct Outfit {
  std::string_view marks;
  int floors;
  float health;
};
inline constexpr Outfit outfits[] = {{"111", 2, 300},        {"1111", 2, 300},       {"2111", 2, 340},
                                     {"22211", 3, 340},      {"222221", 3, 340},     {"222222", 3, 400},
                                     {"3322222", 4, 400},    {"33332222", 4, 400},   {"33333322", 4, 500},
                                     {"333333333", 5, 500},  {"4433333333", 5, 500}, {"4444433333", 5, 500},
                                     {"4444444433", 5, 500}, {"4444444444", 5, 500}, {"4444444444", 5, 500}};
/// They go left and right in turn, so each side ends with a gun for every sore spot of the bosses.
inline constexpr const char* families[] = {"mc", "mc", "mc", "hc", "hc", "ec", "ec", "sc", "sc", "rc"};
