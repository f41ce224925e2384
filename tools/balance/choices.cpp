// What a player's choices are worth: the same battles, played in two or more ways. See tools/balance/choices.
//   lanthorn_choices                   names all questions
//   lanthorn_choices TRIES QUESTION    answers one, a line for each way
#include <cstdio>
#include <functional>

#include "measure.hpp"

namespace {

using Battles = std::vector<Trial>;

struct Way {
  std::string name;
  std::function<void(Trial&)> take = [](Trial&) {};
};

struct Question {
  std::string name;
  Battles battles;
  std::vector<Way> ways;
};

// --- the battles: the story's missions, without drills and bosses -----------------------------------

struct Mission {
  Trial trial;
  std::array<float, 7> recon;  ///< the shares of the kinds of enemies, as the briefing shows them
};

std::vector<Mission> allMissions() {
  auto trials = Trial::all();
  BattleGame game(0);
  std::vector<Mission> missions;
  for (auto& trial : trials) {
    if (trial.endless || trial.point == Trial::raid) continue;
    auto mission = game.mission(trial.zone, trial.point);
    if (mission->type == LevelDecriptor::Story && !mission->isBossLevel)
      missions.push_back({trial, mission->recon});
  }
  return missions;
}

Battles battlesWhere(const std::function<bool(const Mission&)>& condition) {
  static const auto missions = allMissions();
  Battles battles;
  for (auto& mission : missions)
    if (condition(mission)) battles.push_back(mission.trial);
  return battles;
}

Battles ofZones(int first, int last) {
  return battlesWhere(
      [=](auto& mission) { return mission.trial.zone >= first && mission.trial.zone <= last; });
}

Battles late() { return ofZones(10, 13); }

/// Where that kind makes up half of what is seen from the tower, and the player has guns of all families.
Battles against(size_t kind) {
  return battlesWhere([=](auto& mission) { return mission.trial.zone >= 9 && mission.recon[kind] >= 0.5f; });
}

/// Who lags behind needs the choice; for others nearly every tower does.
Battles twoZonesBehind(Battles battles) {
  for (auto& trial : battles) trial.zonesBehind = 2;
  return battles;
}

// --- the questions ----------------------------------------------------------------------------------

/// With a free place to go to.
Question moving(int firstZone, int lastZone) {
  auto battles = ofZones(firstZone, lastZone);
  for (auto& trial : battles) trial.freePlaces = 1;
  return {"moving guns, zones " + toText(firstZone) + " to " + toText(lastZone),
          battles,
          {{"never", [](Trial& trial) { trial.manner.moves = false; }}, {"as needed"}}};
}

/// Half the tower is of that family: a gun or two would drown in the luck of the others.
Question branch(const std::string& family) {
  auto battles = late();
  std::string others = family == "mc" ? "hc" : "mc";
  for (auto& trial : battles)
    for (size_t i = 0; i < trial.guns.size(); ++i) trial.guns[i] = i / 2 % 2 ? others : family;
  return {
      "branch of " + family, battles, {{"2x"}, {"3x", [=](Trial& trial) { trial.hardHitters = family; }}}};
}

/// Two guns make room: Thumpers for what reaches the air, else Chatterers, of which there are most.
Question matching(const std::string& enemies, size_t kind, const std::string& family) {
  std::string spared = family == "rc" ? "hc" : "mc";
  auto swapTwo = [=](Trial& trial) {
    for (int i = 0; i < 2; ++i) *std::ranges::find(trial.guns, spared) = family;
  };
  return {"guns against " + enemies,
          twoZonesBehind(against(kind)),
          {{"the plain mix"}, {"two " + family + " for " + spared, swapTwo}}};
}

Question goods() {
  auto buy = [](int bonus) { return [=](Trial& trial) { trial.goods = {bonus}; }; };
  return {"goods",
          twoZonesBehind(late()),
          {{"none"}, {"Boiling Start", buy(0)}, {"Treacle", buy(1)}, {"Extra Hands", buy(2)}}};
}

Question strikes() {
  auto three = [](const char* name) {
    return [=](Trial& trial) { trial.manner.strikes = {name, name, name}; };
  };
  return {
      "three strikes",
      twoZonesBehind(late()),
      {{"none"}, {"Otto", three("victor")}, {"Weather", three("elizabeth")}, {"Fireworks", three("vor")}}};
}

Question leisure() {
  auto every = [](int seconds) { return [=](Trial& trial) { trial.manner.pause = seconds; }; };
  return {"a super shot", late(), {{"a second"}, {"in 10 s", every(10)}, {"in 20 s", every(20)}}};
}

Question callingWaves() {
  return {"calling waves", late(), {{"yes"}, {"no", [](Trial& trial) { trial.manner.calls = false; }}}};
}

std::vector<Question> questions() {
  return {moving(2, 5),
          moving(6, 9),
          moving(10, 13),
          branch("mc"),
          branch("hc"),
          branch("sc"),
          branch("rc"),
          branch("ec"),
          matching("tanks", 2, "hc"),
          matching("flyers", 3, "rc"),
          matching("robots", 4, "ec"),
          matching("prototypes", 5, "sc"),
          goods(),
          strikes(),
          leisure(),
          callingWaves()};
}

void answer(const Question& question, uint32_t tries) {
  for (auto& way : question.ways) {
    auto battles = question.battles;
    std::ranges::for_each(battles, way.take);
    auto figures = measure(battles, tries);
    std::printf("| %-31s | %-16s | %4.0f %% | %4.0f %% | %7.1f | %4.0f %%, %2d s |\n", question.name.c_str(),
                way.name.c_str(), figures.won, figures.health, figures.minutes, figures.empty,
                figures.longestEmpty);
  }
}

}  // namespace

int main(int count, char** words) try {
  if (count != 1 && count != 3) throw std::runtime_error("usage: lanthorn_choices [TRIES QUESTION]");
  for (auto& question : questions())
    if (count == 1)
      std::printf("%s\n", question.name.c_str());
    else if (question.name == words[2])
      answer(question, uint32_t(std::stoul(words[1])));
} catch (const std::exception& failure) {
  std::fprintf(stderr, "%s\n", failure.what());
  return 1;
}
