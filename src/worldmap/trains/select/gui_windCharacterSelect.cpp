/*
 * Runs the choice of a traveller from the offer to the departing train. loadMission fills the
 * window and its cells, selectCharacter keeps one cell that is free to go, and startMission takes
 * the gold, writes the work into the save and closes the window. `mission` and `selected` carry
 * the state between these steps, so an offer must be loaded before the fee is asked for or a train
 * is sent. The tutorial can block the choosing and the sending separately.
 */
#include "worldmap/trains/select/gui_windCharacterSelect.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_MissionText.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialStep.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "windows/money/Price.hpp"
#include "windows/money/reports.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/trains/TrainCharacterControl.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"
#include "worldmap/trains/gm_TrainPool.hpp"

REGISTER(gui_windCharacterSelect)

void gui_windCharacterSelect::initialize() {
  // A second call returns here, so the base window and the cells are set up once.
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  for (auto& cell : characters) cell->initialize();
  self = this;
}

void gui_windCharacterSelect::initializeButtonView() { setBigButtonLook(*button_ok->get<Button>(), "s3"); }

void gui_windCharacterSelect::loadMission(Ptr<TrainMission> offer) {
  // Must come first: refresh() reads the fee through `mission`.
  mission = std::move(offer);
  // An offer without a description leaves the text as it was.
  if (mission->description) descr_mission->initialize(mission->description->name);
  refresh();
  label_time->setText(Utilities::formatTimestamp(mission->save->t));
  for (auto& cell : characters) cell->loadTrainMission(*mission);
  icon_mission->set(mission->kindSpriteName());
  // The kind is used as an index, here and in report(), so it has to be 0, 1 or 2.
  mission_type->initialize(std::array{"trm_mil_nom", "trm_dip_nom", "trm_spy_nom"}[mission->kind()]);
}

void gui_windCharacterSelect::refresh() { Price::gold(fee()).show(*label_cost); }

int gui_windCharacterSelect::fee() const { return int(mission->save->c); }

void gui_windCharacterSelect::onEmptySpaceClick() { hideCityTooltips(); }

void gui_windCharacterSelect::hide() {
  if (!OPENED) return;
  // Clears the choice along with its look, so startMission finds nobody chosen until the next tap.
  if (auto cell = std::exchange(selected, nullptr)) cell->deselect();
  gui_windInterfaceWindow::hide();
}

// --- choosing ---------------------------------------------------------------------------------------

void gui_windCharacterSelect::selectCharacter(int index) {
  if (TUTORIAL_CHARACTERS_BLOCK || !mayAct()) return;
  hideCityTooltips();
  auto cell = characters.at(size_t(index));
  const sav_Chr& character = *cell->save;
  // Travelling is tested first, and each refusal returns before the earlier choice is touched: a
  // tap on someone busy keeps whoever was selected.
  if (cell->isTravelling()) return refuse(*cell, "ttp_charonmission");
  if (character.st == sav_Chr::Resting) return refuse(*cell, "ttp_sleeping");
  if (character.st == sav_Chr::Absent) return refuse(*cell, nullptr);

  // The old cell goes back before the new one comes forward, so one cell at most stays selected.
  if (selected) selected->deselect();
  selected = cell;
  cell->select();
  switch (character.id) {
    case 0: SoundManager::playChooseVictor(); break;
    case 1: SoundManager::playChooseElizabeth(); break;
    default: SoundManager::playChooseVincent();
  }
  tellTutorial({.type = "chrs_victor", .count = character.id}, this);
}

void gui_windCharacterSelect::refuse(gui_characterCell& cell, const char* why) {
  cell.showCantSelect();
  // Without a reason, as for an absent character, there is just the flash and the sound.
  if (why) zn_Level::self->uicontrol->showToolTip(cell.char_sleep->pos(), panels.front(), why);
  SoundManager::playCantSelect();
}

// --- sending ----------------------------------------------------------------------------------------

void gui_windCharacterSelect::startMission() {
  if (TUTORIAL_OK_BLOCK || !mayAct()) return;
  if (!selected) return void(zn_ScreensControl::self->showMessage("ms_chrs_nochr"));
  Price tickets = Price::gold(fee());
  // A failed demand ends it here, before anything is paid or recorded.
  if (!tickets.demand("ms_chrs_nogold")) return;

  tickets.pay();
  sav_Chr& character = *selected->save;
  // The sum is kept as a float and cut later. With 100.5 and a bonus of 20.7 the report gets
  // 121.2, the saved work 121, while the cell shows 100 and 20.
  float reward = mission->save->r + TrainCharacterControl::getBonusReward(*mission, character);
  recordWork(character, reward);
  // Saved after both the payment and the new work, so that neither is stored without the other.
  Saves::save();
  SoundManager::playTrainDepart();
  report(character, reward);
  tellTutorial({"chrs_go"});
  hide();
}

void gui_windCharacterSelect::recordWork(sav_Chr& character, float reward) {
  auto& profile = *Saves::curSaves;
  const sav_TRM& offer = *mission->save;
  double headStart = zn_Level::TUTORIAL_MODE ? 15 : 0;  // the tutorial points at a train on its way
  // The start time is moved back by the head start: at 1000 a tutorial train is entered as having
  // left at 985.
  auto work = make<sav_TRWork>(offer.id, GameEnter::self->curdate - headStart, character.id, int(reward));
  profile.trainworks.push_back(work);
  GeneralStatistics::self->goldfortrains += fee();
  GeneralStatistics::self->addTrainMissionToStats(*work);
  // The state changes together with the entry in `trainworks`, since isTravelling() looks at the
  // works and not at this.
  character.st = sav_Chr::Travelling;
  gm_Main::self->trainpool->checkAchievement();
  if (offer.id == 13 && offer.pid == 2) profile.updateAchievement(Medal::EndOfTheLine, 0);
}

void gui_windCharacterSelect::report(const sav_Chr& character, float reward) const {
  std::string who = TrainCharacterControl::reportNameOf(character.id);
  // A mission may have no spot; the city is then reported as an empty name.
  reportEvent("train_send", {{"city", mission->spot ? mission->spot->object->name : ""},
                             {"char", who},
                             {"type", std::array{"battle", "diplo", "spy"}[mission->kind()]},
                             {"gold", mission->save->c},
                             {"ether", reward}});
  reportSpent(AnalyticsControl::GA_GOLD, fee(), AnalyticsControl::GA_RES_ITEM_TRAIN, who);
}

// --- the tutorial -----------------------------------------------------------------------------------

void gui_windCharacterSelect::expandTutorialStep(TutorialStep* step) {
  TUTORIAL_CLOSE = true;
  // Sending stays blocked in each step but "chrs_go", and the pointer follows the same flag: the
  // first character while blocked, the button after that.
  TUTORIAL_OK_BLOCK = step->type != "chrs_go";
  step->pointAt(TUTORIAL_OK_BLOCK ? characters.front()->object : button_ok.get(), 1.15f);
}

void gui_windCharacterSelect::clearFromTutorial() {
  // Lifts the block on choosing as well, though expandTutorialStep doesn't set it.
  TUTORIAL_CLOSE = TUTORIAL_OK_BLOCK = TUTORIAL_CHARACTERS_BLOCK = false;
}
