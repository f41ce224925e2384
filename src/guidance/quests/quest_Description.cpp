/*
 * Loads a quest from its document and its record, answers questions about it and lets events move
 * it on. loadFromXML() creates the tasks, and loadFromSave() then joins them to the progress in
 * the record, so it has to come second. updateState() merely changes the state; moving between the
 * lists of QuestControl, records and rewards belong to the methods from startQuest() to
 * finishQuest().
 */
#include "guidance/quests/quest_Description.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"

// --- loading ------------------------------------------------------------------------------------------

void quest_Description::loadFromXML(const XMLNode& xml) {
  id = xml.number<float>("id");
  name = xml.text("title");
  pubname = xml.text("ptitle");
  preDialog = xml.text("predialog");
  postDialog = xml.text("postdialog");
  character = xml.text("character");
  for (auto* element : xml.first("tasks").all("task")) {
    auto& task = tasks.emplace_back(make<quest_TaskDescription>());
    task->quest = this;
    task->loadFromXML(*element);
  }
  goldReward = xml.first("reward").number<int>("gold");
  expReward = xml.first("reward").number<float>("exp");
  // Only the first text is used; without one, questText stays empty.
  if (auto& words = xml.all("questtext"); !words.empty()) questText = *words[0]->GetValue("_text");
  trigger.loadFromXML(xml.first("trigger"));
}

void quest_Description::loadFromSave(const Ptr<sav_Quest>& record) {
  auto& control = *QuestControl::self;
  saveInfo = record;
  state = record->st;
  if (state == sav_Quest::Active) control.move(*this, &control.activequests);
  if (state == sav_Quest::Finished) {
    control.move(*this, &control.finishedQuests);
    if (name == "z1q1") control.isTrainStationUnlockingFinished = true;
  }
  // Progress is matched by task id and not by position, so tasks can change places in the
  // document. A task without an entry keeps an empty save.
  for (auto& task : tasks)
    for (auto& progress : record->task) {
      if (progress->i != task->id) continue;
      task->save = progress;
      if (progress->s) task->state = quest_TaskDescription::Done;
    }
}

// --- what it is ---------------------------------------------------------------------------------------

bool quest_Description::isChallenge() const {
  constexpr int drill = 2;
  if (tasks.size() != 1 || tasks[0]->type != "playBattleMission") return false;
  // Looked up in the documents and not on the map, so the answer does not depend on the map being
  // there.
  auto zone = findBy(GameEnter::self->zones, &descr_Zone::zoneNumber, tasks[0]->zone);
  auto point = zone ? findBy(zone->storymissions, &descr_StoryMission::levelId, tasks[0]->count) : nullptr;
  return point && point->type == drill;
}

bool quest_Description::isTutorialQuest() const {
  static constexpr std::string_view taught[] = {"z0q1", "z0q2", "z0q4",   "z0q5", "z1q1",
                                                "z1q2", "z1q3", "z2q1_5", "z2q2"};
  return std::ranges::count(taught, name) > 0;
}

// The record is asked because state is TasksDone before the payment as well as after it.
bool quest_Description::isPaid() const { return saveInfo && saveInfo->st == sav_Quest::Finished; }

std::vector<Ptr<quest_TaskDescription>> quest_Description::getEtheriumGoldTasks() const {
  // A copy is thinned out, so the quest keeps its full list of tasks.
  auto found = tasks;
  std::erase_if(found, [](auto& task) { return !task->gathers(); });
  return found;
}

bool quest_Description::wasSeen() const { return saveInfo && saveInfo->v == 1; }

void quest_Description::setWasSeen(bool seen) {
  // Without a record there is nowhere to note it, and wasSeen() stays false.
  if (!saveInfo) return;
  saveInfo->v = seen;
  Saves::save();
}

void quest_Description::setInactive() {
  // Only the states are reset; the record and the place in the lists of QuestControl stay.
  state = NotStarted;
  for (auto& task : tasks) task->state = quest_TaskDescription::Open;
}

void quest_Description::printQuest() const {
  std::string line = "Quest " + name;
  for (size_t i = 0; i < tasks.size(); ++i)
    line += " | task " + tasks[i]->name + " id " + toText(tasks[i]->id) + " index " + std::to_string(i) +
            " state " + toText(tasks[i]->state);
  log(line);
}

// --- examining ----------------------------------------------------------------------------------------

void quest_Description::updateState(const quest_Event& event) {
  // The event that starts a quest is not passed to its tasks as well; they see the next one.
  if (state == NotStarted) {
    if (trigger.type == event.type && trigger.updateState(event)) state = Started;
  } else if (state == Started) {
    for (auto& task : tasks)
      if (task->type == event.type) task->updateState(event);
    // Asks for all tasks, also those this event did not concern. A quest without tasks passes with
    // the first event after its start.
    if (std::ranges::all_of(tasks, &quest_TaskDescription::state)) state = TasksDone;
  }
}
