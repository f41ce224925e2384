// The windows of quests and dialogs.
#include "city/zn_GameControl.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "gamedata/saves/zn_queueWindDescriptor.hpp"
#include "guidance/dialogs/gui_windDialog.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/quests/gui_windQuest.hpp"
#include "guidance/quests/gui_windQuestCompleted.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

Window zn_ScreensControl::showQuestWindow(const Ptr<quest_Description>& quest, bool immediately) {
  auto window = open<gui_windQuest>("questWindow");
  window->loadQuest(quest);
  return put(window, immediately);
}

Window zn_ScreensControl::showQuestComplete(const Ptr<quest_Description>& quest, bool immediately) {
  // A quest already paid gets no window, so callers must be ready for null.
  if (quest->isPaid()) return nullptr;
  // After a restart the window may come before the quest has been completed anew.
  QuestControl::self->move(*quest, &QuestControl::self->current_invoking_quest_finishing);
  auto window = open<gui_windQuestCompleted>("questComplete");
  // Each such window takes the next depth: starting from 2, the first gets 2 and the following one
  // 3.
  window->panel->depth = maxpanel++;
  window->loadQuest(quest);
  zn_GameControl::self->scrollstate = zn_GameControl::Blocked;
  return put(window, immediately);
}

void zn_ScreensControl::showDialog(const std::string& name, const Ptr<zn_queueWindDescriptor>& entry,
                                   bool immediately) {
  hideCityTooltips();
  auto quest = entry ? QuestControl::self->getQuestByName(entry->questname) : nullptr;
  // Picks the quest's method that is to run after the dialog: "start" and "finish" have one each.
  // Any other comment, a missing entry or an unknown quest gives null, and the dialog is then
  // shown without consequences.
  auto goOn = !quest                        ? nullptr
              : entry->comments == "start"  ? &quest_Description::questStartingCompleted
              : entry->comments == "finish" ? &quest_Description::questFinishingCompleted
                                            : nullptr;
  if (quest) log("Dialog of the quest " + quest->name);

  auto dialog = QuestControl::self->getDialogByName(name);
  if (!dialog || dialog->phrases.empty()) {
    log("There is no dialog '" + name + "'");
    // A missing or empty dialog must not hold up the quest, so the next step runs at once, with no
    // window and with the dialog's name.
    if (goOn) (*quest.*goOn)(nullptr, {name});
    return;
  }
  dialogwindow = open<gui_windDialog>("dialogWindow");
  dialogwindow->loadDialog(dialog);
  // Hooked on before `put`, so the end of the dialog can't pass unheard.
  if (goOn) dialogwindow->finishDialog.add(quest.get(), goOn);
  // City scrolling is blocked before the dialog appears, and the block outlasts this call.
  zn_GameControl::self->scrollstate = zn_GameControl::Blocked;
  put(dialogwindow, immediately);
}
