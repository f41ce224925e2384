/*
 * Writes the gold, experience and quest figures as plain text into one shared label, and the time
 * since the game was started into another. selectTab stores the choice in currentTab and has
 * loadTabInfo build the text; show builds it anew, so that a reopened window has current figures.
 * While the window stays open only the total time is refreshed, by frame.
 */
#include "shell/debug/gui_windDebugStatistics.hpp"

#include <numeric>

#include "engine/ui/layout.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "meta/shop/gui_shopTab.hpp"
#include "shell/Utilities.hpp"

REGISTER(gui_windDebugStatistics)

void gui_windDebugStatistics::initialize() {
  // Gold is selected on the first call only; a window that is shown again keeps the tab it was
  // left on.
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  selectTab(Gold);
}

void gui_windDebugStatistics::show() {
  gui_windInterfaceWindow::show();
  loadTabInfo();
}

void gui_windDebugStatistics::frame() {
  if (isOnScreen())
    totalTime->setText("Total time: " + Utilities::formatTimestamp(GameEnter::self->curdate -
                                                                   Saves::statistics->timeStartedGame));
}

void gui_windDebugStatistics::selectTab(int tabnumber) {
  // tabId is compared with the values of the Tab enum, so the tabs must carry the same numbers:
  // Gold is 0, Quests is 3.
  for (auto& tab : tabs) tab->tabId == tabnumber ? tab->select() : tab->deselect();
  currentTab = tabnumber;
  // The label's own object must hold the ScrollView as well.
  infolabel->object->get<ScrollView>()->reset();
  loadTabInfo();
}

void gui_windDebugStatistics::loadTabInfo() {
  if (currentTab == Gold) loadGold();
  if (currentTab == Experience) loadExp();
  if (currentTab == Quests) loadQuest();
}

// --- the texts ----------------------------------------------------------------------------------------

static std::string ruler(size_t length) { return std::string(length, '_') + "\n"; }

// Starts from a zero of the element type. A plain 0 would make accumulate add in int and cut off
// fractions: 0.5 + 0.5 would give 0.
template <class Zones>
static auto sum(const Zones& zones) {
  return std::accumulate(zones.begin(), zones.end(), typename Zones::value_type{});
}

/// The sum, and a line for each zone that had a share in it.
template <class Zones>
static std::string byZone(const char* title, const Zones& zones) {
  std::string text = title + toText(sum(zones)) + "\n";
  // Empty zones are left out but the rest keep their index: {0, 40, 0, 15} gives the sum 55, then
  // "zone1 +40" and "zone3 +15".
  for (size_t zone = 0; zone < zones.size(); ++zone)
    if (zones[zone] != 0) text += "    zone" + std::to_string(zone) + " +" + toText(zones[zone]) + "\n";
  return text;
}

static std::string line(const char* title, int value) { return title + std::to_string(value) + "\n"; }

void gui_windDebugStatistics::loadGold() {
  // The current gold comes from the player and all else from the counters in the statistics;
  // nothing here makes the two agree. With 500 initial gold, 200 from quests, 55 from random and
  // 45 from static missions the total income reads 800.
  auto& s = *Saves::statistics;
  infolabel->setText(
      line("Current Gold: ", PlayerInfo::self->money) + ruler(46) + line("Initial gold: ", s.initialGold) +
      line("Gold from quests: ", s.goldFromQuests) + byZone("Gold from RandomMissions: ", s.goldFromRMzones) +
      byZone("Gold from StaticMissions: ", s.goldFromSMzones) + ruler(43) +
      line("Total income: ",
           s.initialGold + s.goldFromQuests + sum(s.goldFromRMzones) + sum(s.goldFromSMzones)) +
      "\nExpense\n" + ruler(41) + line("Gold for techs: ", s.goldfortechs) +
      line("Gold for train missions: ", s.goldfortrains) + line("Gold for tower repair: ", s.goldforrepair) +
      ruler(38) + line("Total expenses: ", s.goldfortechs + s.goldfortrains + s.goldforrepair));
}

void gui_windDebugStatistics::loadExp() {
  auto& s = *Saves::statistics;
  std::string levels;
  // Entry 0 belongs to level 2, hence i + 2. A zero means no time was recorded, and its line is
  // left out.
  for (size_t i = 0; i < s.nlevelTime.size(); ++i)
    if (s.nlevelTime[i] != 0)
      levels +=
          "    Level " + std::to_string(i + 2) + " at " + Utilities::formatTimestamp(s.nlevelTime[i]) + "\n";
  // The heading is added only if at least one level has a time.
  if (!levels.empty()) levels = "\nTimestamps at levelups\n" + levels;
  infolabel->setText(
      "Current Exp: " + toText(PlayerInfo::self->exp) + line(". Current Level: ", PlayerInfo::self->level) +
      levels + ruler(46) + "Initial exp: 0 \nExp from quests: " + toText(s.expFromQuests) + "\n" +
      byZone("Exp from RandomMissions: ", s.expFromRMzones) +
      byZone("Exp from StaticMissions: ", s.expFromSMzones) + ruler(43) +
      "Total income experience: " + toText(sum(s.expFromRMzones) + sum(s.expFromSMzones)) + "\n");
}

void gui_windDebugStatistics::loadQuest() {
  auto control = QuestControl::self;
  // Without a QuestControl the label keeps its previous text.
  if (!control) return;
  std::string text = "Active quests:\n";
  // The list a quest is in decides its heading, not its state, which is merely printed.
  for (auto& quest : control->activequests)
    text += "   quest " + quest->name + " state: " + std::to_string(quest->state) + "\n";
  text += ruler(28) + "Finished quests\n";
  for (auto& quest : control->finishedQuests) text += "    quest " + quest->name + " was finished\n";
  text += ruler(29) + "Other quests\n";
  for (auto& quest : control->quests) text += "     quest " + quest->name + " wasn't started\n";
  infolabel->setText(text);
}
