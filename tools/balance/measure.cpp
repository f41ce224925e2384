/*
 * Plays each trial once for every seed from 1 to `tries` and folds the outcomes into one set of
 * figures, while errors go to stderr.
 */
#include "measure.hpp"

#include <cstdio>

static Trial::Outcome fight(const Trial& trial, uint32_t seed) {
  auto outcome = trial.fight(seed);
  // Bugs that nobody brushes off can hold a battle up for good.
  if (!outcome.over && trial.manner != StandIn::Idle) outcome.errors += "it does not end\n";
  if (!outcome.errors.empty())
    std::fprintf(stderr, "%s, seed %u: %s", trial.name.c_str(), seed, outcome.errors.c_str());
  return outcome;
}

Figures measure(const std::vector<Trial>& battles, uint32_t tries) {
  Figures sum;
  // Weighs each fight so that the sums come out as averages: with 4 battles and 25 tries it is
  // 0.01, and a win adds one percent.
  double share = 1.0 / (double(battles.size()) * tries);
  for (auto& trial : battles)
    for (uint32_t seed = 1; seed <= tries; ++seed) {
      auto outcome = fight(trial, seed);
      sum.won += 100 * outcome.won * share;
      sum.health += 100 * outcome.health * share;
      sum.minutes += outcome.minutes * share;
      sum.waves += outcome.wave * share;
      sum.covered += double(outcome.covered) * share;
      sum.empty += 100 * outcome.empty * share;
      sum.crowd = std::max(sum.crowd, outcome.crowd);
      sum.longestEmpty = std::max(sum.longestEmpty, outcome.longestEmpty);
    }
  return sum;
}
