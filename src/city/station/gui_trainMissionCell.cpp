/*
 * Shows one train mission in a cell and opens the character choice for it on a click. Loading
 * fills the labels and shows the cell; unloading hides it and drops the mission, after which a
 * click does nothing.
 */
#include "city/station/gui_trainMissionCell.hpp"

#include "gamedata/documents/descr_MissionText.hpp"
#include "shell/Utilities.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/trains/TrainMission.hpp"

REGISTER(gui_trainMissionCell)

void gui_trainMissionCell::loadMissionInfo(Ptr<TrainMission> errand) {
  mission = std::move(errand);
  title->setText(mission->description->getTypeText());
  difficulty->setText(mission->description->getDifficultyText());
  time->setText(Utilities::formatTimestamp(mission->save->t));
  goldcost->setText(toText(mission->save->c));
  object->setActive(true);
}

void gui_trainMissionCell::unloadMission() {
  mission = nullptr;
  object->setActive(false);
}

void gui_trainMissionCell::onStartClick() {
  if (mission) zn_ScreensControl::self->showCharacterSelect(mission.get(), false);
}
