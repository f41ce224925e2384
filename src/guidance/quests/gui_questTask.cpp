/*
 * Shows one task of a quest with its progress, and helps the player on with it. A gathering task
 * has a button that reserves the gold or coal; for other tasks the button leads to the map or
 * window where the work is done. frame keeps the marker, colour and button up to date, while the
 * text changes only through showText, so whoever alters the progress must call that again.
 */
#include "guidance/quests/gui_questTask.hpp"

#include "city/zn_GameControl.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/gui_windQuest.hpp"
#include "guidance/quests/questPlaces.hpp"
#include "guidance/quests/quest_Description.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_questTask)

// --- showing ------------------------------------------------------------------------------------------

void gui_questTask::initialize(gui_windQuest* owner) { window = owner; }

void gui_questTask::loadTaskDescription(const Ptr<quest_TaskDescription>& shown) {
  task = shown;
  setBigButtonLook(*button_help, "s2");
  button_help_text->initialize(task->gathers() ? "bReserveRes" : "btn_show");
  showText();
  // Called at once, so that the marker and the button are right before the next frame comes.
  frame();
}

void gui_questTask::showText() {
  taskText->initialize(task->textId());
  // initialize must come first: it sets the plain text anew, and the progress is added behind it.
  taskText->label->text += progress();
}

std::string gui_questTask::progress() const {
  std::string goal = "/" + toText(task->count);
  // These two types count in the save, and a task without a record there stands at 0, as in "
  // 0/3".
  if (task->type == "addCannon" || task->type == "playRandomMission")
    return " " + toText(task->save ? task->save->c : 0) + goal;
  if (task->isReserved()) return " " + localized("stReserved");
  // Once enough is held, the numbers go and the button can be pressed. Until then 40.7 gold of 100
  // reads " (40/100)", and coal stands without brackets.
  if (!task->gathers() || task->held() >= float(task->count)) return "";
  return task->gathersGold() ? " (" + toText(int(task->held())) + goal + ")"
                             : " " + toText(task->held()) + goal;
}

void gui_questTask::frame() {
  if (!task) return;
  bool done = task->state == quest_TaskDescription::Done;
  taskFinishedMarker->setActive(done);
  taskText->setColor(done ? yellow : white);
  // Gathering tasks end here, so the rules for hiding the button below do not touch them. With a
  // goal of 100, holding 99.5 is not yet enough.
  if (task->gathers())
    return button_help->setEnabled(!task->isReserved() && task->held() >= float(task->count));
  // The tutorials show the way through their quests; and to a factory there is none to show.
  button_help->object->setActive(!done && !task->quest->isTutorialQuest());
  button_help->setEnabled(task->type != "getUniqueDetail" && task->type != "liberateRandomPoint");
}

// --- helping ------------------------------------------------------------------------------------------

void gui_questTask::onHelpClick() {
  if (!window->mayAct()) return;
  if (task->gathers()) return reserve();
  // The list is copied before the new window opens, so that only the old ones are closed, and only
  // if the lead succeeded.
  auto left = zn_ScreensControl::self->openedWindows;  // with the Keeper's House, whose list opens tasks, too
  if (!leadToTask()) return;
  for (auto& each : left) each->onClickClose();
}

void gui_questTask::reserve() {
  // If the reservation fails, nothing is reported or saved, and the button stays as it was.
  if (!(task->gathersGold() ? task->reserveGold() : task->reserveCoal())) return;
  task->reportSpending();
  Saves::save();
  button_help->setEnabled(false);
  showText();
}

bool gui_questTask::leadToTask() const {
  auto& screens = *zn_ScreensControl::self;
  bool research = task->type == "finishTech" || task->type == "finishTechExp";
  // A place on the map goes before the type. Failing that, research named "tower" opens the
  // carrier's window, while other research and addCannon open its armory.
  if (auto place = placeOnMap(*task)) {
    aimMapAt(*place);
    screens.showGlobalMap();
  } else if (task->type == "upgradeBuilding") {
    screens.showUpgradeBuilding(zn_GameControl::self->getBuildingByName(task->name));
  } else if (research && task->name == "tower") {
    screens.showCarrierWindow();
  } else if (research || task->type == "addCannon") {
    screens.showCarrierArmory();
  } else {
    return false;
  }
  return true;
}
