// How hard the battles are: one line of figures for each, from the stand-in's tries. See tools/balance/run.
//   lanthorn_balance                             names all battles
//   lanthorn_balance TRIES WIDTHxHEIGHT NAME     plays one of them
#include <cstdio>

#include "battle/trial.hpp"
#include "gamedata/descr_Zone.hpp"

static std::vector<std::pair<std::string, Trial>> allBattles() {
  BattleGame game(0);
  std::vector<std::pair<std::string, Trial>> all;
  for (auto& zone : GameEnter::self->zones) {
    int number = zone->zoneNumber;
    std::string prefix = "z" + std::to_string(number);
    for (auto& mission : zone->storymissions)
      if (mission->type != LevelDecriptor::Endless)
        all.emplace_back(mission->levelname, Trial{.zone = number, .point = mission->levelId});
    if (zone == GameEnter::self->zones.back()) break;  // the Rim has neither
    all.emplace_back(prefix + "raid", Trial{.zone = number, .point = Trial::raid});
    if (number >= 3) all.emplace_back(prefix + "watch", Trial{.zone = number, .endless = true});
  }
  return all;
}

/// Averages, but the largest crowd.
struct Figures {
  double won = 0, health = 0, minutes = 0, waves = 0;
  size_t crowd = 0;
};

static Figures measure(const std::string& name, const Trial& trial, uint32_t tries) {
  Figures sum;
  for (uint32_t seed = 1; seed <= tries; ++seed) {
    auto outcome = trial.fight(seed);
    // Bugs that nobody brushes off can hold a battle up for good.
    if (!outcome.over && trial.manner != StandIn::Idle) outcome.errors += "it does not end\n";
    if (!outcome.errors.empty())
      std::fprintf(stderr, "%s, seed %u: %s", name.c_str(), seed, outcome.errors.c_str());
    sum.won += 100.0 * outcome.won / tries;
    sum.health += 100.0 * outcome.health / tries;
    sum.minutes += outcome.minutes / tries;
    sum.waves += double(outcome.wave) / tries;
    sum.crowd = std::max(sum.crowd, outcome.crowd);
  }
  return sum;
}

static void report(const std::string& name, const Trial& trial, uint32_t tries) {
  Trial behind = trial, idle = trial;
  behind.zonesBehind = 1;
  idle.manner = StandIn::Idle;
  Figures attentive = measure(name, trial, tries);
  std::printf("%-11s won %3.0f%%  health %3.0f%%  minutes %4.1f  waves %4.1f  crowd %3zu", name.c_str(),
              attentive.won, attentive.health, attentive.minutes, attentive.waves, attentive.crowd);
  if (!trial.endless)
    std::printf("  | won a zone behind %3.0f%%  idle %3.0f%%", measure(name, behind, tries).won,
                measure(name, idle, tries).won);
  std::printf("\n");
}

int main(int count, char** words) try {
  if (count != 1 && count != 4) throw std::runtime_error("usage: lanthorn_balance [TRIES WIDTHxHEIGHT NAME]");
  for (auto& [name, trial] : allBattles()) {
    if (count == 1) {
      std::printf("%s\n", name.c_str());
    } else if (name == words[3]) {
      kindOf<vec2>().author(&trial.window, words[2]);
      report(name, trial, uint32_t(std::stoul(words[1])));
    }
  }
} catch (const std::exception& failure) {
  std::fprintf(stderr, "%s\n", failure.what());
  return 1;
}
