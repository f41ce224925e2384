// A quest's way from its start to its rewards.
#include "gamedata/saves/Saves.hpp"
#include "guidance/dialogs/gui_windDialog.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/quests/gui_QuestPlank.hpp"
#include "guidance/quests/questEffects.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/reports.hpp"

static void reloadQuestPlank() {
  if (gui_QuestPlank::self) gui_QuestPlank::self->loadActiveQuests();
}

// completeQuest() also builds such an entry to look for its equal in the queue, so both must be
// made here in the same way.
static Ptr<zn_queueWindDescriptor> announcementOf(const quest_Description& quest) {
  auto entry = make<zn_queueWindDescriptor>("questComplete");
  entry->questname = quest.name;
  return entry;
}

/// All other quests wait for a dialog.
void quest_Description::queueDialog(const std::string& dialog, const char* moment) const {
  auto entry = make<zn_queueWindDescriptor>("dialogs");
  entry->dialogname = dialog;
  // The entry holds names instead of pointers; the quest is found again by its name when the
  // dialog ends.
  entry->questname = name;
  entry->comments = moment;
  zn_ScreensControl::self->addWindowToQueue(entry);
  // Stays set until questStartingCompleted() or finishQuest() asks awaitsDialog() whether another
  // dialog is still due.
  QuestControl::self->inStartingQuest = true;
}

void quest_Description::report(const char* event, int details) const {
  if (!AnalyticsControl::self) return;
  auto& player = *PlayerInfo::self;
  AnalyticsControl::self->ReportCustomEvent(event, {{"id", id},
                                                    {"name", name},
                                                    {"gold", player.money},
                                                    {"eth", player.resources[0]},
                                                    {"dtl", details},
                                                    {"gems", player.cashTotal()},
                                                    {"fuel", player.energy},
                                                    {"tur", int(player.cannons.size())}});
}

// --- starting -----------------------------------------------------------------------------------------

void quest_Description::startQuest() {
  // An opening dialog splits the start in two: here the quest is only queued, and
  // questStartingCompleted() activates it when the dialog has ended.
  if (!preDialog.empty()) {
    QuestControl::self->move(*this, nullptr);
    queueDialog(preDialog, "start");
    return log("Starting quest " + name);
  }
  // Must come before the check below, which ignores quests that are not active. Tasks that are
  // fulfilled already complete the quest at once.
  activate();
  triggerTutorial({"questStarted", name}, NextStep::Now);
  checkQuestTasks();
}

void quest_Description::questStartingCompleted(gui_windDialog* sender, const dialogEvent&) {
  // Taken off the dialog's list so that the same dialog does not report to this quest again. A
  // call without a sender is allowed.
  if (sender) sender->finishDialog.remove(this, &quest_Description::questStartingCompleted);
  auto& control = *QuestControl::self;
  if (!control.isQuestStarting(name)) return;  // a stale dialog in the saved queue must not start it again
  activate();
  control.inStartingQuest = control.awaitsDialog();
  // If the tutorial takes over, no quest window opens and the tasks are checked here. Otherwise
  // gui_windQuest::loadQuest() makes that check when the window is filled.
  if (triggerTutorial({"questStarted", name}, NextStep::OnWindowClose))
    checkQuestTasks();
  else
    zn_ScreensControl::self->showQuestWindow(shared_from_this());
}

void quest_Description::activate() {
  state = Started;
  QuestControl::self->move(*this, &QuestControl::self->activequests);
  if (TutorialControl::self) TutorialControl::self->enablePopups(shared_from_this());
  if (gui_QuestPlank::self) gui_QuestPlank::self->updateQuestButton(shared_from_this(), "qmes_new");
  // The record is made before the start effects and before the save below, which stores all of
  // them together.
  saveInfo = Saves::curSaves->saveQuest(*this);
  applyStartEffects(*this);
  // Backwards, so that the map glides to the first.
  for (auto task = tasks.rbegin(); task != tasks.rend(); ++task)
    if ((*task)->type == "playBattleMission") (*task)->openTaskDependants();
  // Comes after the effects and the opened story points, so that a reload finds the quest active
  // along with what it changed.
  Saves::save();
  report("quest_start", PlayerInfo::self->calculateInventoryWeight());
}

// --- completing ---------------------------------------------------------------------------------------

void quest_Description::checkQuestTasks() {
  auto& control = *QuestControl::self;
  if (!control.isQuestActive(name)) return;  // its window may be open while it is being completed already
  bool done = true;
  // &= has no short circuit, so the state of each task is refreshed even when an earlier one is
  // still open.
  for (auto& task : tasks) done &= task->initializingCheck();
  if (done) {
    state = TasksDone;
    // Completion is only queued here; completeQuest() takes the quest on from this list.
    control.move(*this, &control.completeQuestQueue);
  } else if (TutorialControl::self) {
    TutorialControl::self->enablePopups(shared_from_this());
  }
}

void quest_Description::completeQuest() {
  auto& control = *QuestControl::self;
  auto& screens = *zn_ScreensControl::self;
  // Gold and etherium can be spent while the quest waits in the queue. Only these tasks are
  // examined again, and one that falls short sends the quest back to the active ones.
  for (auto& task : getEtheriumGoldTasks())
    if (!task->initializingCheck()) return control.move(*this, &control.activequests);  // spent meanwhile

  control.move(*this, &control.current_invoking_quest_finishing);
  log("Quest complete " + name + " is finishing " + (control.isQuestFinishing(name) ? "True" : "False"));
  screens.closeAllWindows({"victoryWindow", "victoryWindowStoryMission"});
  // The announcement is queued only when the closing dialog has ended or there is none. Finding it
  // in the queue therefore means that the dialog need not be played again.
  bool heardBeforeRestart = screens.hasWindowInQueue(*announcementOf(*this));
  if (postDialog.empty() || heardBeforeRestart)
    announceCompletion();
  else
    queueDialog(postDialog, "finish");
}

void quest_Description::questFinishingCompleted(gui_windDialog* sender, const dialogEvent&) {
  if (sender) sender->finishDialog.remove(this, &quest_Description::questFinishingCompleted);
  announceCompletion();
}

void quest_Description::announceCompletion() const {
  zn_ScreensControl::self->addWindowToQueue(announcementOf(*this));
  reloadQuestPlank();
}

// --- paying -------------------------------------------------------------------------------------------

void quest_Description::finishQuest() {
  // Keeps the rewards from being paid twice for the same record.
  if (isPaid()) return;
  auto& control = *QuestControl::self;
  auto& player = *PlayerInfo::self;
  state = TasksDone;
  control.move(*this, &control.finishedQuests);
  control.inStartingQuest = control.awaitsDialog();
  // Taken before the gifts are handed out, so that the statistics and the report below show the
  // same weight from before them.
  int details = player.calculateInventoryWeight();
  // A quest can get here without a record; it needs one to be marked as finished.
  if (!saveInfo) saveInfo = Saves::curSaves->saveQuest(*this);
  // Set before anything is paid, so that a further call during the steps below already stops at
  // isPaid().
  saveInfo->st = sav_Quest::Finished;

  player.addExp(expReward);
  // The order matters for the figures. With 800 gold, a task that takes 500 and a reward of 200,
  // the statistics note 800, and the player ends up with 500.
  recordStatistics(details);
  takeGathered();
  player.addMoney(goldReward, false);
  tellQuests(quest_Event("questFinished"));
  applyFinishEffects(*this);
  // One save after all changes, so that the finished mark, the payment and the gifts are stored
  // together.
  Saves::save();

  report("quest_end", details);
  reportGained(AnalyticsControl::GA_GOLD, goldReward, AnalyticsControl::GA_RES_ITEM_QUEST, name);
  reloadQuestPlank();
}

void quest_Description::recordStatistics(int details) const {
  auto& statistics = *GeneralStatistics::self;
  statistics.expFromQuests += expReward;
  statistics.goldFromQuests += goldReward;
  // The id may have a fraction and is cut to a whole number: 7.5 would be noted under 7.
  statistics.addSaveGoldBeforeQuestDone(int(id), PlayerInfo::self->money);
  statistics.addSaveCoalBeforeQuestDone(int(id), int(PlayerInfo::self->resources[0]));
  statistics.addSaveDetailsBeforeQuestDone(int(id), details);
}

void quest_Description::takeGathered() const {
  for (auto& task : getEtheriumGoldTasks()) {
    // reserve() has already taken the amount of such a task, and taking it here would charge the
    // player twice.
    if (task->isReserved()) continue;
    if (!task->takeAmount()) logError("Error not enough gold or etherium though it should be");
    task->reportSpending();
  }
}
