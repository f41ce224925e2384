/*
 * Keeps the tutorials and hints, and lets one tutorial at a time lead the player. A trigger starts
 * it, events move it on, and `update` watches for a step that can't be taken. `run` sets the
 * current tutorial, the global tutorial mode and the overlay together, and `finishCurrentTutorial`
 * undoes all three, whether the tutorial was completed or given up. Both ways end in
 * `recordFinished`, which moves it to the finished list and saves.
 */
#include "guidance/tutorial/TutorialControl.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialPPDescription.hpp"
#include "guidance/tutorial/overlay/gui_tutPanel.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(TutorialControl)

void TutorialControl::initialize(const TextAsset& document) {
  // The flag is set before the reading starts, so a later call does nothing even if the document
  // could not be read.
  if (std::exchange(initialized, true)) return;
  world().attempt("data", [&] {
    auto root = XMLParser().Parse(document);
    for (auto& tutorial : readRecords<Tutorial>(root, "info>0>tutorials>0>tutorial")) {
      bool finished = std::ranges::count(Saves::curSaves->finished_tutorials, tutorial->id) > 0;
      (finished ? tutorials_finished : tutorials).push_back(tutorial);
    }
    popups = readRecords<TutorialPPDescription>(root, "info>0>popups>0>popup");
  });
  enableAutobattlePopup();
  for (auto& quest : QuestControl::self->activequests)
    enablePopups(quest);  // they outlast a battle, hints don't
}

void TutorialControl::update() {
  for (auto& hint : popups)
    if (hint->enabled) hint->update();
  if (current_tutorial) watchForDeadEnd();
}

Ptr<Tutorial> TutorialControl::getTutorialById(int id) const { return findBy(tutorials, &Tutorial::id, id); }

// --- beginning ----------------------------------------------------------------------------------------

static bool hasMountedThreeGuns() {
  // An id of 0 is an empty slot.
  return std::ranges::count_if(PlayerInfo::self->tow1cannons, [](int id) { return id != 0; }) > 2;
}

static bool hasNothingToTeach(const Tutorial& tutorial) {
  auto& tower = *GameEnter::self->tower;
  if (tutorial.id == Tutorial::Repair && hasMountedThreeGuns() && tower.curhealth >= tower.healthMax()) {
    log("Health restored tutorial id " + toText(tutorial.id));
    return true;
  }
  return tutorial.id == Tutorial::TowerResearch && std::ranges::count(PlayerInfo::self->towerTechs, 72) > 0;
}

bool TutorialControl::onTutorialTrigger(const TutorialTriggerEvent& event) {
  // While a tutorial leads, no other is even asked, which matters because `checkTrigger` changes
  // the tutorial that matches.
  if (zn_Level::TUTORIAL_MODE || zn_Level::self->IGNORE_TUTORIALS) return false;
  // The search stops at the first match, so one event sets at most one tutorial running.
  auto found = std::ranges::find_if(tutorials, [&](auto& tutorial) { return tutorial->checkTrigger(event); });
  if (found == tutorials.end()) return false;
  Tutorial& tutorial = **found;
  // The trigger has fired, but the player is past this lesson, so it counts as finished without
  // being shown.
  if (hasNothingToTeach(tutorial)) {
    recordFinished(tutorial);
    return false;
  }
  // Full health was ruled out above, so the tower is damaged but has its guns. Step 0, made ready
  // by the trigger, is left for step 1.
  if (tutorial.id == Tutorial::Repair && hasMountedThreeGuns()) tutorial.goTo(1);
  start(tutorial);
  return true;
}

void TutorialControl::start(Tutorial& tutorial) {
  constexpr double tenDays = 864000;
  SavesProfile& profile = *Saves::curSaves;
  bool needsTheBuilders = tutorial.id == Tutorial::Workshop || tutorial.id == Tutorial::FirstErrand ||
                          tutorial.id == Tutorial::GunResearch;
  // Sets the stamp of the building work back by 10 × 86,400 seconds, so that it counts as begun
  // long ago and the builders are free for the tutorial.
  if (needsTheBuilders && profile.buildwork) profile.buildwork->time -= tenDays;

  run(tutorial);
  zn_Level::self->resetScaleImmediately();
  profile.current_tutorial = tutorial.id;
  profile.current_tutorial_step = tutorial.index;
  if (auto analytics = AnalyticsControl::self) {
    analytics->ReportTutorialStart(tutorial.tutorial_name);
    analytics->ReportCensusTutorialStart(tutorial.tutorial_name);
  }
  Saves::save();
}

// Can be asked before the control exists, and then gives null.
Ref<Tutorial> TutorialControl::leading() {
  return zn_Level::TUTORIAL_MODE && self ? self->current_tutorial : nullptr;
}

// Serves a fresh start and a restart alike, so it leaves the profile alone. The standstill begins
// anew, or time from an earlier tutorial would count against this one.
void TutorialControl::run(Tutorial& tutorial) {
  tutorial.state = Tutorial::Running;
  current_tutorial = &tutorial;
  zn_Level::TUTORIAL_MODE = true;
  standstill_ = {};
  gui_tutPanel::self->begin();
}

void TutorialControl::loadTutorialFromSave() {
  SavesProfile& profile = *Saves::curSaves;
  auto tutorial = getTutorialById(profile.current_tutorial);
  // Repair isn't taken up in the middle. It stays among the unfinished tutorials, so its trigger
  // can start it again.
  if (tutorial && tutorial->id != Tutorial::Repair) tutorial->loadStateFromSave();
  // Left in the profile, it would come up again in the middle of some later building work.
  if (!current_tutorial) profile.current_tutorial = profile.current_tutorial_step = noTutorial;
}

// --- going on, and ending -----------------------------------------------------------------------------

bool TutorialControl::onTutorialEvent(const TutorialEvent& event) {
  // The event that ends the tutorial gives false although it was awaited. An awaited event also
  // restarts the standstill clocks, even when the step isn't done yet.
  if (!current_tutorial) return false;
  bool awaited = current_tutorial->checkAction(event);
  if (awaited) standstill_ = {};
  if (current_tutorial->state != Tutorial::Ended) return awaited;
  finishCurrentTutorial();
  return false;
}

void TutorialControl::finishCurrentTutorial() {
  zn_Level::TUTORIAL_MODE = false;
  gui_tutPanel::self->end();
  current_tutorial->state = Tutorial::Ended;
  if (auto analytics = AnalyticsControl::self) {
    auto& name = current_tutorial->tutorial_name;
    analytics->ReportTutorialComplete(name);
    analytics->ReportCensusTutorialEnd(name);
    analytics->ReportSocnetEventTutorial(1, {{"fb_content_id", name}});
    if (name == "tutFactory2") analytics->ReportSocnetEventFinishedLastTutorial();
  }
  // Comes last, since it sets `current_tutorial` to null and the reports above need its name.
  recordFinished(*current_tutorial);
}

void TutorialControl::recordFinished(const Tutorial& tutorial) {
  SavesProfile& profile = *Saves::curSaves;
  profile.finished_tutorials.push_back(tutorial.id);
  // Looked up before the erase, because `getTutorialById` searches only the unfinished ones. The
  // finished list then holds it when it leaves the other.
  tutorials_finished.push_back(getTutorialById(tutorial.id));
  std::erase(tutorials, tutorials_finished.back());
  current_tutorial = nullptr;
  profile.current_tutorial = profile.current_tutorial_step = noTutorial;
  Saves::save();
}

/// The step's target never comes, is out of order, or refuses one tap after the other.
bool TutorialControl::Standstill::lastsTooLong(const TutorialStep& step) {
  constexpr float patience = 3, patienceForAWait = 20, timeToAnswer = 1;
  constexpr int tries = 3;
  auto& overlay = *gui_tutPanel::self;
  // Runs only while there is nothing to tap, and falls back to 0 as soon as there is.
  nothingToTap = overlay.invitesATap() ? 0 : nothingToTap + world().dt;
  sinceTap += world().dt;
  // Taps less than a second apart count as one, and the last gets a second to take effect. Vain
  // taps at 2, 4 and 6 seconds make three, and the answer turns true just after 7.
  if (sinceTap > timeToAnswer) {
    if (vainTaps >= tries) return true;
    if (overlay.isTargetTapped()) {
      ++vainTaps;
      sinceTap = 0;
    }
  }
  return nothingToTap >= (step.isAWait() ? patienceForAWait : patience);
}

/// A tutorial blocks all but its next step. So when that step can't be taken (the gold is spent, the store is
/// full, a research is running), the tutorial ends and leaves the player to the quest.
void TutorialControl::watchForDeadEnd() {
  Tutorial& tutorial = *current_tutorial;
  // The index is within the steps here, since a tutorial that runs past its last step is finished
  // in the same call.
  TutorialStep& step = tutorial.steps.at(size_t(tutorial.index));
  auto top = zn_ScreensControl::self->getTopWindow();
  // A fully open window that no step of this tutorial knows means that the game has answered with
  // something else.
  bool refused = top && top->OPENED && !top->HIDING && !tutorial.knowsWindow(top->object->name);
  // The clocks advance only when the two cheaper tests have found nothing wrong.
  if (!refused && step.canBeDone() && !standstill_.lastsTooLong(step)) return;
  log("Tutorial " + toText(tutorial.id) + " can't go on at step " + toText(tutorial.index));
  ++given_up;
  step.clearStep();
  finishCurrentTutorial();
}

// --- hints --------------------------------------------------------------------------------------------

void TutorialControl::enablePopups(const Ptr<quest_Description>& quest) {
  for (auto& hint : popups)
    if (hint->questname == quest->name) hint->enable(quest);
}

// These hints belong to no quest, so they are enabled without one.
void TutorialControl::enableAutobattlePopup() {
  for (auto& hint : popups)
    if (hint->type == "autobattle") hint->enable(nullptr);
}
