#include "campaign/diary.hpp"

#include <cstdio>

#include "campaign/town.hpp"
#include "campaign/wishes.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "guidance/quests/QuestControl.hpp"

namespace keeper {

static int stepsTaken() {
  size_t steps = player().towerTechs.size();
  for (auto& quest : QuestControl::self->finishedQuests) steps += quest->tasks.size();
  for (auto& quest : QuestControl::self->activequests) steps += quest->tasks.size();
  for (auto& gun : data().cannons) steps += gun->getTechs().size();
  for (auto& building : growingBuildings()) steps += size_t(building->save->l);
  return int(steps - openTasks().size());
}

static std::string wordFor(const quest_TaskDescription& task) {
  if (task.type == "enterZone") {
    auto& zone = *data().zones.at(size_t(task.zone));
    return player().level < zone.levelprice ? "level " + toText(zone.levelprice)
                                            : "gold for zone " + toText(task.zone);
  }
  if (task.type == "playBattleMission") return "mission " + toText(task.zone) + "-" + toText(task.count);
  if (task.type == "playRandomMission" || task.type == "liberateRandomPoint") return "raids";
  if (task.type == "playTrainMission") return "errands";
  if (task.type.starts_with("finishTech")) return "research";
  if (task.gathers()) return task.gathersGold() ? "gold" : "etherium";
  return task.name + task.value;
}

Day Day::now(int number, int won, int lost, int minutes) {
  Day day;
  day.number = number, day.won = won, day.lost = lost, day.minutes = minutes;
  day.level = player().level, day.zone = newestZone();
  day.gold = player().money, day.etherium = int(keeper::etherium()), day.gems = player().cashTotal();
  day.marks = marksOfAllGuns();
  day.strength = int(100 * firepower() / firepowerExpectedIn(day.zone));
  day.floors = data().tower->floors();
  day.steps = stepsTaken();
  for (auto& task : openTasks()) {
    if (task->quest->isChallenge()) continue;
    day.quest = task->quest->name;
    if (day.waitsFor.find(wordFor(*task)) != std::string::npos) continue;
    day.waitsFor += (day.waitsFor.empty() ? "" : ", ") + wordFor(*task);
  }
  return day;
}

std::string Day::line() const {
  char text[160];
  std::snprintf(text, sizeof text, "%3d  %-6s %5d %5d %7d %9d %7d  %-11s %6d %8d%% %4d %5d %8d  ", number,
                quest.c_str(), level, zone, gold, etherium, gems, marks.c_str(), floors, strength, won, lost,
                minutes);
  std::string line = text + waitsFor;
  for (auto& mishap : mishaps) line += "\n     tried again: " + mishap;
  return line;
}

// --- the month --------------------------------------------------------------------------------------

std::string faultsOf(const Month& month, Rules rules) {
  constexpr int aboutAnHour = 75, weakest = 65, strongest = 160;
  std::string faults;
  if (month.size() > longestMonth) faults += "the story takes too long\n";
  if (month.size() < shortestMonth && rules == Rules::Touch) faults += "the story ends too soon\n";
  int stepsBefore = 0;
  for (auto& day : month) {
    auto blame = [&](const char* what) { faults += "day " + toText(day.number) + " " + what + "\n"; };
    if (day.minutes > aboutAnHour && rules == Rules::Touch) blame("takes too long");
    if (day.steps <= std::exchange(stepsBefore, day.steps)) blame("brings no step forward");
    if (day.strength < weakest || day.strength > strongest)
      blame("ends with other guns than its zone expects");
  }
  return faults;
}

std::string tableOf(const Month& month) {
  std::string table = Day::heading;
  for (auto& day : month) table += "\n" + day.line();
  return table;
}

std::vector<int> achievementsLeft() {
  std::vector<int> left;
  for (int id = 1; id <= int(data().achievements.size()); ++id)
    if (!hasEarned(id)) left.push_back(id);
  return left;
}

}  // namespace keeper
