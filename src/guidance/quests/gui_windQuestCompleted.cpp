/*
 * Shows a completed quest's title and rewards, and finishes the quest when the window is taken
 * away. loadQuest() has to come first, since deleteFromArray() calls finishQuest() on the quest
 * stored there. A click passes through onClickClose() to hide(), which also sets the city's
 * scrollstate to Idle.
 */
#include "guidance/quests/gui_windQuestCompleted.hpp"

#include "city/zn_GameControl.hpp"
#include "guidance/quests/quest_Description.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_windQuestCompleted)

void gui_windQuestCompleted::initializeButtonView() { setBigButtonLook(*button_ok, "s4"); }

void gui_windQuestCompleted::loadQuest(const Ptr<quest_Description>& completed) {
  quest = completed;
  title->setVars({localized(quest->name + "_title")});
  title->initialize("wwinquest_Name");
  expReward->setText(toText(quest->expReward));
  goldReward->setText(toText(quest->goldReward));
}

void gui_windQuestCompleted::playWindowShowSound() { SoundManager::playQuestComplete(); }

void gui_windQuestCompleted::onClickClose() {
  if (!mayAct()) return;
  SoundManager::playClickQuestComplete();
  hide();
}

void gui_windQuestCompleted::hide() {
  // A second call while the window is closing must not lower maxpanel again.
  if (!OPENED || HIDING) return;
  gui_windInterfaceWindow::hide();
  zn_GameControl::self->scrollstate = zn_GameControl::Idle;
  --zn_ScreensControl::self->maxpanel;
}

void gui_windQuestCompleted::deleteFromArray() {
  world().attempt(quest->name, [&] { quest->finishQuest(); });  // whatever goes wrong there, the window goes
  zn_ScreensControl::self->removeWindow(this);  // unannounced: who waits for a window's end means another
  world().destroy(transformCashed);
}
