/*
 * Fills the quest window from one quest and has that quest's tasks examined on loading and again
 * on closing. loadQuest() stores the quest that the key and button handlers use later, so it has
 * to run before them.
 */
#include "guidance/quests/gui_windQuest.hpp"

#include "guidance/quests/gui_questTask.hpp"
#include "guidance/quests/quest_Description.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windQuest)

void gui_windQuest::initializeButtonView() {
  setBigButtonLook(*button_ok, "s3");
  setBigButtonLook(*button_repeat, "s4");
}

void gui_windQuest::loadQuest(const Ptr<quest_Description>& shown) {
  quest = shown;
  log("Q: " + quest->name + "|" + quest->pubname);
  titleQuest->initialize(quest->name + "_title");
  textDescription->initialize(quest->name + "_desc");
  characterPicture->set(quest->character + "_large");
  characterDescription->initialize(quest->character);
  expReward->setText(toText(quest->expReward));
  goldReward->setText(toText(quest->goldReward));
  button_repeat->object->setActive(!quest->preDialog.empty());

  // Examined before the rows are filled, so that they show the present state of the tasks.
  quest->checkQuestTasks();
  quest->printQuest();
  // With 4 rows and 2 tasks, rows 0 and 1 are filled and rows 2 and 3 switched off. Tasks beyond
  // the last row are not shown.
  for (size_t i = 0; i < tasks.size(); ++i) {
    tasks[i]->initialize(this);
    tasks[i]->object->setActive(i < quest->tasks.size());
    if (i < quest->tasks.size()) tasks[i]->loadTaskDescription(quest->tasks[i]);
  }
}

void gui_windQuest::checkAndHide() {
  quest->checkQuestTasks();
  onClickClose();
}

void gui_windQuest::handleHotKey(const HotKey& key) {
  if (takesKeys() && key.action == "return") checkAndHide();
}

void gui_windQuest::onRepeatDialogClick() {
  auto& screens = *zn_ScreensControl::self;
  if (mayAct() && screens.getTopWindow() == this && !quest->preDialog.empty())
    screens.showDialog(quest->preDialog, nullptr);
}
