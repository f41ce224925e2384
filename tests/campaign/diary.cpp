/*
 * Turns the state of the running game into one row of figures for each day and judges a run of
 * such rows. Day::now() reads player, guns, tower and quest tasks; line() and tableOf() print what
 * it took, and faultsOf() holds it against limits. The judging functions look only at stored days,
 * so they need no running game.
 */
#include "campaign/diary.hpp"

#include <cstdio>

#include "campaign/town.hpp"
#include "campaign/wishes.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "guidance/quests/QuestControl.hpp"

namespace keeper {

// Tasks of active quests are counted in full and the open ones taken off at the end, so a quest
// with five tasks, two of them open, adds three.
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
    // With a level price of 12, a player on level 10 waits for "level 12"; from level 12 on only
    // the gold is lacking.
    return player().level < zone.levelprice ? "level " + toText(zone.levelprice)
                                            : "gold for zone " + toText(task.zone);
  }
  if (task.type == "playBattleMission") return "mission " + toText(task.zone) + "-" + toText(task.count);
  if (task.type == "playRandomMission" || task.type == "liberateRandomPoint") return "raids";
  if (task.type == "playTrainMission") return "errands";
  if (task.type.starts_with("finishTech")) return "research";
  if (task.gathers()) return task.gathersGold() ? "gold" : "etherium";
  std::string asked = task.name + task.value;
  return asked.empty() ? task.type : asked;
}

// Challenges are left out, and two tasks with the same word, such as both kinds of raid, give it
// once.
std::string whatTheStoryWaitsFor() {
  std::string words;
  for (auto& task : openTasks())
    if (!task->quest->isChallenge() && words.find(wordFor(*task)) == words.npos)
      words += (words.empty() ? "" : ", ") + wordFor(*task);
  return words;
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
  // A running total at this point; Keeper::playDay() takes off the previous day's, and only then
  // can daysWithoutNews() look for zeros.
  day.news = GeneralStatistics::self->storyMissionsFinished + day.zone;
  for (auto& task : openTasks())
    if (!task->quest->isChallenge()) day.quest = task->quest->name;
  day.waitsFor = whatTheStoryWaitsFor();
  return day;
}

std::string Day::line() const {
  char text[160];
  // The widths match Day::heading, so change both together. The text that may grow long is
  // appended afterwards, outside the fixed buffer.
  std::snprintf(text, sizeof text, "%3d  %-6s %5d %5d %7d %9d %7d  %-11s %6d %8d%% %4d %5d %4d %8d  ", number,
                quest.c_str(), level, zone, gold, etherium, gems, marks.c_str(), floors, strength, won, lost,
                news, minutes);
  std::string line = text + waitsFor;
  for (auto& mishap : mishaps) line += "\n     tried again: " + mishap;
  return line;
}

// --- the month --------------------------------------------------------------------------------------

static constexpr size_t shortestMonth = 15, longestMonth = 31;  // a fifth beyond the aims

static bool isStuck(const Month& month) {
  constexpr size_t patience = 3;
  // The fourth day is the first that can be stuck: it is compared with day one, three days back.
  return month.size() > patience && month.back().steps == month[month.size() - 1 - patience].steps;
}

bool isHopeless(const Month& month) { return isStuck(month) || month.size() > longestMonth; }

// An empty month counts as too short, never as hopeless, so back() has a day to read. The limits
// themselves still pass: 15 days, 90 minutes, 50 or 200 per cent.
std::string faultsOf(const Month& month) {
  constexpr int longestDay = 90, weakest = 50, strongest = 200;
  std::string faults;
  if (isHopeless(month))
    faults += (isStuck(month) ? "the story is stuck and waits for " : "the story still waits for ") +
              month.back().waitsFor + "\n";
  else if (month.size() < shortestMonth)
    faults += "the story ends too soon\n";
  for (auto& day : month) {
    auto blame = [&](const char* what) { faults += "day " + toText(day.number) + " " + what + "\n"; };
    if (day.minutes > longestDay) blame("takes too long");
    if (day.strength < weakest || day.strength > strongest)
      blame("ends with other guns than its zone expects");
  }
  return faults;
}

int daysWithoutNews(const Month& month) { return int(std::ranges::count(month, 0, &Day::news)); }

std::string tableOf(const Month& month) {
  std::string table = Day::heading;
  for (auto& day : month) table += "\n" + day.line();
  return table;
}

std::vector<int> achievementsLeft() {
  std::vector<int> left;
  // Ids are taken to run from 1 without gaps. The ascending order matters to callers that compare
  // sorted ranges.
  for (int id = 1; id <= int(data().achievements.size()); ++id)
    if (!hasEarned(id)) left.push_back(id);
  return left;
}

}  // namespace keeper
