#include "guidance/quests/gui_questTask.hpp"

#include "city/zn_GameControl.hpp"
#include "city/zn_Level.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/gui_windQuest.hpp"
#include "guidance/quests/questPlaces.hpp"
#include "guidance/quests/quest_Description.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(gui_questTask)

// --- showing ------------------------------------------------------------------------------------------

void gui_questTask::initialize(gui_windQuest* owner) { window = owner; }

void gui_questTask::loadTaskDescription(const Ptr<quest_TaskDescription>& shown) {
  task = shown;
  if (isForPlayerToFind())
    button_help->setPictures(button_help->disabled, "", "");  // and yet it takes the tap: the answer says why
  else
    setBigButtonLook(*button_help, "s3");
  button_help_text->initialize(task->gathers() ? "bReserveRes" : "btn_show");
  showText();
  frame();
}

void gui_questTask::showText() {
  taskText->initialize(task->textId());
  taskText->label->text += progress();
}

std::string gui_questTask::progress() const {
  std::string goal = "/" + toText(task->count);
  if (task->type == "addCannon" || task->type == "playRandomMission" || task->type == "playTrainMission")
    return " " + toText(task->save ? task->save->c : 0) + goal;
  if (task->type == "earnMedals") return " " + toText(task->medalsEarned()) + goal;
  if (task->type == "enterZone") return levelNeeded();
  if (task->isReserved()) return " " + localized("stReserved");
  if (!task->gathers() || task->held() >= float(task->count)) return "";
  std::string held =
      task->gathersGold() ? " (" + toText(int(task->held())) + goal + ")" : " " + toText(task->held()) + goal;
  bool fits = task->room() >= float(task->count);
  return fits ? held : held + " " + localized("stRoom", {toText(task->room())});
}

std::string gui_questTask::levelNeeded() const {
  auto zone = gm_Main::getZoneFromId(task->zone);
  if (!zone || PlayerInfo::self->level >= zone->levelprice) return "";
  return "\n" + localized("levelGenParam", {toText(zone->levelprice)});
}

void gui_questTask::frame() {
  if (!task) return;
  bool done = task->state == quest_TaskDescription::Done;
  taskFinishedMarker->setActive(done);
  taskText->setColor(done ? yellow : white);
  if (task->gathers())
    return button_help->setEnabled(!task->isReserved() && task->held() >= float(task->count));
  // While a tutorial runs it shows the way itself.
  button_help->object->setActive(!done && !(task->quest->isTutorialQuest() && zn_Level::TUTORIAL_MODE));
}

// --- helping ------------------------------------------------------------------------------------------

bool gui_questTask::offersHelp() const {
  return object->active() && button_help->object->active() && button_help->enabled() && !isForPlayerToFind();
}

bool gui_questTask::isForPlayerToFind() const {
  return task && (task->type == "getUniqueDetail" || task->type == "liberateRandomPoint");
}

void gui_questTask::onHelpClick() {
  if (!window->mayAct()) return;
  if (task->gathers()) return reserve();
  if (isForPlayerToFind()) return tellWhereToLook();
  auto left = zn_ScreensControl::self->openedWindows;  // with the Keeper's House, whose list opens tasks, too
  if (!leadToTask()) return;
  for (auto& each : left) each->onClickClose();
}

void gui_questTask::tellWhereToLook() {
  hideCityTooltips();
  vec3 below = button_help->object->pos() - vec3{0, 105};
  zn_UIControl::self->showToolTip(below, window->panels.front(), "ttp_taskFactory");
}

void gui_questTask::reserve() {
  if (!(task->gathersGold() ? task->reserveGold() : task->reserveCoal())) return;
  task->reportSpending();
  Saves::save();
  button_help->setEnabled(false);
  showText();
  window->initializeButtonView();
}

bool gui_questTask::leadToTask() const {
  constexpr int medalsTab = 3;
  auto& screens = *zn_ScreensControl::self;
  bool research = task->type == "finishTech" || task->type == "finishTechExp";
  if (auto place = placeOnMap(*task).object) {
    aimMapAt(*place);
    screens.showGlobalMap();
  } else if (task->type == "upgradeBuilding") {
    zn_GameControl::self->getBuildingByName(task->name)->showBuildOrUpgradeWindow();
  } else if (task->type == "earnMedals") {
    screens.showMansion(medalsTab);
  } else if (research && task->name == "tower") {
    screens.showCarrierWindow();
  } else if (research || task->type == "addCannon") {
    screens.showCarrierArmory();
  } else {
    return false;
  }
  return true;
}
