// How hard the battles are: one line of figures for each, from the stand-in's tries. See tools/balance/run.
//   lanthorn_balance                             names all battles
//   lanthorn_balance TRIES WIDTHxHEIGHT NAME     plays one of them
#include <cstdio>

#include "measure.hpp"

static void report(const Trial& trial, uint32_t tries) {
  Trial touch = trial, behind = trial, idle = trial;
  touch.touch = true;
  behind.zonesBehind = 1;
  idle.manner = StandIn::Idle;
  Figures desktop = measure({trial}, tries), device = measure({touch}, tries);
  std::printf("%-11s won %3.0f%%  health %3.0f%%  minutes %4.1f  waves %4.1f  crowd %2zu, %4.1f covered",
              trial.name.c_str(), desktop.won, desktop.health, desktop.minutes, desktop.waves, desktop.crowd,
              desktop.covered);
  std::printf("  | touch: won %3.0f%%  health %3.0f%%  minutes %4.1f", device.won, device.health,
              device.minutes);
  if (!trial.endless)
    std::printf("  | won a zone behind %3.0f%%  idle %3.0f%%", measure({behind}, tries).won,
                measure({idle}, tries).won);
  std::printf("\n");
}

int main(int count, char** words) try {
  if (count != 1 && count != 4) throw std::runtime_error("usage: lanthorn_balance [TRIES WIDTHxHEIGHT NAME]");
  for (auto& trial : Trial::all()) {
    if (count == 1) {
      std::printf("%s\n", trial.name.c_str());
    } else if (trial.name == words[3]) {
      kindOf<vec2>().author(&trial.window, words[2]);
      report(trial, uint32_t(std::stoul(words[1])));
    }
  }
} catch (const std::exception& failure) {
  std::fprintf(stderr, "%s\n", failure.what());
  return 1;
}
