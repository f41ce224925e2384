/*
 * Loads the quests and dialogs and takes each quest through its lists. An event can move a quest
 * from quests to questStartQueue, or from activequests to completeQuestQueue; update then calls
 * startQuest or completeQuest on the one in front. Changes of place go through move, which keeps a
 * quest from standing in two lists at once, and the look-ups tell a quest's stage by the list that
 * holds it. The saves must be loaded before prepareQuests, and the quests before
 * checkAfterLoadingQuests.
 */
#include "guidance/quests/QuestControl.hpp"

#include <utility>

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(QuestControl)

// --- loading ------------------------------------------------------------------------------------------

void QuestControl::prepareQuests() {
  auto& document = upstairs::cityDocument(upstairs::Document::Quests);
  if (document.name.empty()) return;
  world().attempt("data", [&] {
    quests = readRecords<quest_Description>(XMLParser().Parse(document), "quests>0>quest");
  });
  // Saved records are laid over the fresh quests before the event below goes out, so that it meets
  // the restored states. A record whose name no quest bears is passed over.
  for (auto& record : Saves::curSaves->quest)
    if (auto quest = getQuestByName(record->nm)) quest->loadFromSave(record);
  updateQuests(quest_Event("questFinished"));
}

/// Each element is one phrase, and a run of the same id one dialog. The first element is a heading.
void QuestControl::prepareDialogs() {
  auto& document = upstairs::cityDocument(upstairs::Document::Dialogs);
  if (document.name.empty()) return;
  world().attempt("data", [&] {
    auto root = XMLParser().Parse(document);
    auto& phrases = root.first("dialogs").all("dialog");
    if (phrases.size() < 2) root.first("dialogs").fail("needs a heading and at least one phrase");
    for (size_t i = 1; i < phrases.size(); ++i) {
      auto& name = *phrases[i]->first("id").GetValue("_text");
      // A new id is compared with the last dialog alone. After the heading, the ids a, a, b make
      // two dialogs, the first with two phrases; a, b, a would make three.
      if (dialogs.empty() || dialogs.back()->name != name)
        dialogs.emplace_back(make<dialog_Descrition>())->name = name;
      dialogs.back()->addFromXML(*phrases[i]);
    }
  });
}

void QuestControl::checkAfterLoadingQuests() {
  auto saves = Saves::curSaves;
  // Saves below version 9 get neither the encyclopedia entries nor the map events below.
  if (!saves || saves->saveVersion < 9) return;
  revealMetEnemies();
  constexpr int played = 2;
  // The pairs do not follow the numbers: event2 belongs to Laser and event1 to Wall. An event in
  // any state but 2 is not reported.
  for (auto [name, state] :
       {std::pair{"Laser", saves->event2}, {"Wall", saves->event1}, {"Lvov", saves->event3}})
    if (state == played) upstairs::tellQuests("eventFinished", name);
}

/// Whoever has finished an enemy's quest has met it, and finds it in the encyclopedia.
void QuestControl::revealMetEnemies() const {
  // An enemy's id is its index in enemies_shown, and at() throws if the list is too short for it.
  for (auto& enemy : GameEnter::self->enemies)
    if ((enemy->showingInEncyclopedia || enemy->isBoss) && !enemy->quest_showing_barrier.empty() &&
        isQuestFinished(enemy->quest_showing_barrier))
      Saves::curSaves->enemies_shown.at(size_t(enemy->id)) = true;
}

// --- the quests' way ----------------------------------------------------------------------------------

void QuestControl::move(quest_Description& moved, Quests* to) {
  // This pointer keeps the quest alive while the lists let go of it. Clearing every place first
  // means that callers need not know where the quest was, and that it ends up in one place only.
  Ptr<quest_Description> quest = moved.shared_from_this();
  for (auto* list : {&quests, &questStartQueue, &activequests, &completeQuestQueue,
                     &current_invoking_quest_finishing, &finishedQuests})
    std::erase(*list, quest);
  if (current_invoking_quest_starting == quest) current_invoking_quest_starting = nullptr;
  if (to)
    to->push_back(quest);
  else
    current_invoking_quest_starting = quest;
}

void QuestControl::updateQuests(const quest_Event& event) {
  // Both loops walk a copy, because move erases from the list itself. A quest readied here goes to
  // the start queue, so the second loop does not hand it the same event.
  for (auto& quest : Quests(quests)) {
    if (quest->state != quest_Description::NotStarted) continue;
    quest->updateState(event);
    if (quest->state == quest_Description::Started) move(*quest, &questStartQueue);
  }
  for (auto& quest : Quests(activequests)) {
    quest->updateState(event);
    if (quest->state == quest_Description::TasksDone) move(*quest, &completeQuestQueue);
  }
}

bool QuestControl::awaitsDialog() const {
  // A quest being finished counts only if it has a closing dialog, while one being started counts
  // in any case.
  return current_invoking_quest_starting ||
         std::ranges::any_of(current_invoking_quest_finishing,
                             [](auto& quest) { return !quest->postDialog.empty(); });
}

/// A quest's window can go without an answer, as when it opens while the city is being left for a battle.
void QuestControl::callLostWindowsAgain() {
  auto& screens = *zn_ScreensControl::self;
  // As long as a window is open or queued, the answer may still come. Otherwise this repeats every
  // frame, so startQuest and announceCompletion are called again for quests already under way.
  if (screens.hasWindowsOnScreen() || screens.hasWindowsInQueue()) return;
  if (current_invoking_quest_starting) current_invoking_quest_starting->startQuest();
  for (auto& quest : current_invoking_quest_finishing) quest->announceCompletion();
}

void QuestControl::update() {
  callLostWindowsAgain();
  if (!inStartingQuest && !questStartQueue.empty()) questStartQueue.front()->startQuest();
  // The flag is read anew, since the start just above may have set it; the completion then waits
  // for a later frame.
  if (!inStartingQuest && !completeQuestQueue.empty()) completeQuestQueue.front()->completeQuest();
}

void QuestControl::checkActiveQuests() {
  // The copy keeps the loop valid if a quest leaves the active list during its check.
  for (auto& quest : Quests(activequests)) quest->checkQuestTasks();
}

void QuestControl::setAllQuestsToInactive() {
  // Quests that are queued, being started or being finished are not touched. exchange empties each
  // list first, so the loop can append to quests while it walks the old contents.
  for (auto* list : {&activequests, &finishedQuests})
    for (auto& quest : std::exchange(*list, {})) {
      quest->setInactive();
      quests.push_back(quest);
    }
}

// --- look-ups -----------------------------------------------------------------------------------------

static Ptr<quest_Description> questIn(const QuestControl::Quests& list, std::string_view name) {
  return findBy(list, &quest_Description::name, name);
}

Ptr<quest_Description> QuestControl::getQuestByName(std::string_view name) const {
  // The order of the lists does not matter, since a quest is in one place; an unknown name gives
  // null.
  for (auto* list : {&quests, &questStartQueue, &finishedQuests, &activequests, &completeQuestQueue,
                     &current_invoking_quest_finishing})
    if (auto quest = questIn(*list, name)) return quest;
  auto& starting = current_invoking_quest_starting;
  return starting && starting->name == name ? starting : nullptr;
}

Ptr<dialog_Descrition> QuestControl::getDialogByName(std::string_view name) const {
  return findBy(dialogs, &dialog_Descrition::name, name);
}

bool QuestControl::isQuestInactive(std::string_view name) const { return bool(questIn(quests, name)); }
bool QuestControl::isQuestActive(std::string_view name) const { return bool(questIn(activequests, name)); }
bool QuestControl::isQuestFinished(std::string_view name) const {
  return bool(questIn(finishedQuests, name));
}

bool QuestControl::isQuestStarting(std::string_view name) const {
  auto& starting = current_invoking_quest_starting;
  // A quest still waiting in the queue counts as starting, too, though nothing of it has been
  // shown.
  return questIn(questStartQueue, name) || (starting && starting->name == name);
}

bool QuestControl::isQuestFinishing(std::string_view name) const {
  return questIn(completeQuestQueue, name) || questIn(current_invoking_quest_finishing, name);
}

bool QuestControl::isAllChallengeFinished() const {
  // These names must match the quests document: a drill that is renamed there and not here is
  // never found finished, and the answer stays false.
  for (auto* drill : {"z2q3", "z5q5", "z6q4", "z7q5", "z9q6", "z10q5", "z11q5", "z13q5"})
    if (!isQuestFinished(drill)) return false;
  return true;
}

int QuestControl::getCurrentActiveQuestId() const {
  // move appends, so the search from the back finds the story quest that became active last. With
  // story 4, drill 9, story 12 and drill 15 the answer is 12.
  auto story = std::find_if(activequests.rbegin(), activequests.rend(),
                            [](auto& quest) { return !quest->isChallenge(); });
  return story == activequests.rend() ? -1 : int((*story)->id);
}
