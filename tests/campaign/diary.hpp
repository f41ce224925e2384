#pragma once
// How things stand at the end of a day, and what a month of such days should look like.
#include <string>
#include <vector>

namespace keeper {

enum class Rules { Touch, Desktop };

std::string whatTheStoryWaitsFor();

struct Day {
  int number = 0, won = 0, lost = 0, minutes = 0;
  std::string quest;  ///< of the story; empty after the last
  int level = 0, zone = 0, gold = 0, etherium = 0, gems = 0;
  std::string marks;  ///< of the guns, the best first
  int floors = 0;
  int strength = 0;  ///< per cent of the firepower that the zone expects
  int steps = 0;     ///< tasks done, levels built and researches finished so far
  int news = 0;      ///< story missions won for the first time, and zones opened
  std::string waitsFor;
  std::vector<std::string> mishaps;  ///< what had to be tried again

  static Day now(int number, int won, int lost, int minutes);
  static constexpr const char* heading =
      "day  quest  level  zone    gold  etherium  prisms  guns        floors  strength  won  lost  new  "
      "minutes  waits for";
  std::string line() const;
};

using Month = std::vector<Day>;

/// Three days without a step forward, or far beyond the longest that a month may last.
bool isHopeless(const Month&);
/// A line for each fault. The aims of docs/balance.md are narrower: luck and a small change of data may miss
/// them.
std::string faultsOf(const Month&);
std::string tableOf(const Month&);
int daysWithoutNews(const Month&);
std::vector<int> achievementsLeft();

}  // namespace keeper
