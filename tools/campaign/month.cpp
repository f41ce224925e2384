// The Keeper plays the story and prints a line for each day. See tools/campaign/run.
#include <cstdio>

#include "campaign/keeper.hpp"
#include "game.hpp"

using namespace keeper;
namespace fs = std::filesystem;

struct Options {
  Rules rules = Rules::Touch;
  Battles::Way way = Battles::Fought;
  uint32_t seed = 1;
  fs::path keep;
};

// Later words override earlier ones. The last condition also does the work for --seed: it reads
// the number into the options, and whatever fails there, including a missing value, ends in the
// usage message.
static Options optionsOf(const std::vector<std::string>& words) {
  Options options;
  for (size_t i = 0; i < words.size(); ++i) {
    bool hasValue = i + 1 < words.size();
    if (words[i] == "touch" || words[i] == "desktop")
      options.rules = words[i] == "touch" ? Rules::Touch : Rules::Desktop;
    else if (words[i] == "--quick")
      options.way = Battles::Decided;
    else if (words[i] == "--keep" && hasValue)
      options.keep = words[++i];
    else if (words[i] != "--seed" || !hasValue || !parseNumber(words[++i], options.seed))
      throw std::runtime_error("usage: lanthorn_campaign [touch|desktop] [--quick] [--seed N] [--keep DIR]");
  }
  return options;
}

static void keepDataFolder(const Options& options, int day) {
  // Two digits keep the folders in order of days: day 5 goes to "touch05", day 12 to "touch12".
  auto folder = options.keep / ((options.rules == Rules::Touch ? "touch" : "desktop") +
                                std::string(day < 10 ? "0" : "") + toText(day));
  fs::create_directories(folder);
  // Overwrites what an earlier run kept under the same name, but does not delete files that only
  // that run had.
  fs::copy(Files::data(), folder, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
}

int main(int count, char** words) try {
  Options options = optionsOf({words + 1, words + count});
  Game game(Game::All);
  Keeper keeper(game, options.rules, options.way, options.seed);
  Month month;
  std::puts(Day::heading);
  while (!Keeper::hasSeenTheCredits() && !isHopeless(month)) {
    std::puts(month.emplace_back(keeper.playDay()).line().c_str());
    // Shows each day at once even when the output goes to a file or pipe, where it would otherwise
    // wait in the buffer.
    std::fflush(stdout);
    if (!options.keep.empty()) keepDataFolder(options, month.back().number);
  }
  std::printf("evenings without a new mission or zone: %d\nachievements left:", daysWithoutNews(month));
  for (int id : achievementsLeft()) std::printf(" %d", id);
  std::string faults = faultsOf(month);
  std::printf("\n%s", faults.c_str());
  // Faults make the run fail for the calling script, although the month was played to its end.
  return faults.empty() ? 0 : 1;
} catch (const std::exception& failure) {
  std::printf("%s\n", failure.what());
  return 1;
}
