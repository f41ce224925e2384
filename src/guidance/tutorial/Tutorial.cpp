/*
 * Runs one scripted tutorial, from reading its steps to taking it up again after a restart. An
 * awaited event goes through `checkAction`, which clears the finished step, works out the next
 * index, makes that step ready and saves the profile. Showing a step is separate from reaching it:
 * `waitFor` shows it now or subscribes a handler for the moment when its window, the map or a
 * tooltip is there. After a restart the saved index is only a hint, since whole groups of steps
 * are played again unless their anchor step is done.
 */
#include "guidance/tutorial/Tutorial.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "city/zn_GameControl.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "gamedata/upstairs.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "meta/armory/gunroom/gui_windArmoryCarrier.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(Tutorial)

static zn_ScreensControl& windowManager() { return *zn_ScreensControl::self; }
static std::string yesNo(bool yes) { return yes ? "True" : "False"; }

// --- the document -------------------------------------------------------------------------------------

void Tutorial::loadFromXML(const XMLNode& xml) {
  id = xml.number<int>("id");
  tutorial_name = xml.text("name");
  for (const XMLNode* element : xml.first("steps").all("step")) {
    TutorialStep& step = steps.emplace_back();
    step.tutorial = this;
    step.index = int(steps.size()) - 1;
    step.loadFromXml(*element);
    // Steps with the same group name share one entry, which keeps the first index as its start.
    // The anchor begins equal to the start and moves to a step marked as anchor, the last one if
    // there are several: steps 4 to 6 with the mark on 5 give start 4 and anchor 5.
    auto group = std::ranges::find(groups, step.groupname, &TutorialGroup::name);
    if (group == groups.end()) group = groups.insert(group, {step.groupname, step.index});
    if (step.anchor) group->anchor_index = step.index;
  }
  if (steps.empty()) xml.fail("it has no steps");
  auto& when = xml.first("trigger");
  trigger = {when.text("type"), when.text("value"), when.number("zone", -1), when.number("count", -1),
             when.number("int3", -1)};
}

const TutorialGroup* Tutorial::getGroupByName(std::string_view name) const {
  auto found = std::ranges::find(groups, name, &TutorialGroup::name);
  return found == groups.end() ? nullptr : &*found;
}

std::string_view Tutorial::typeAt(int step) const {
  // A negative step becomes a huge `size_t`, so -1 and an index past the end both give the empty
  // text, and prefix or suffix tests on it simply fail.
  return size_t(step) < steps.size() ? steps[size_t(step)].type : std::string_view();
}

bool Tutorial::knowsWindow(std::string_view name) const {
  return std::ranges::count(steps, name, &TutorialStep::windowname) > 0;
}

bool Tutorial::isSpeedUpConfirmTutorial() const { return typeAt(index).starts_with("speedup_confirm"); }

// Null when `index` lies outside the steps, as it does once the last one is done.
TutorialStep* Tutorial::present() { return size_t(index) < steps.size() ? &steps[size_t(index)] : nullptr; }

// --- moving on ----------------------------------------------------------------------------------------

bool TutorialTrigger::matches(const TutorialTriggerEvent& e) const {
  // Just the fields that a kind uses are compared: "questStarted" ignores the place,
  // "missionVictory" ignores the value, and "windowOpened" needs all of them. A trigger of another
  // kind never matches.
  if (e.type != type) return false;
  bool samePlace = e.zone == zone && e.count == count;
  if (type == "questStarted") return e.value == value;
  if (type == "missionVictory") return samePlace;
  return type == "windowOpened" && e.value == value && samePlace && e.int3 == int3;
}

// A match has effects at once, because it makes a step ready. The caller must then either start
// the tutorial or record it as finished.
bool Tutorial::checkTrigger(const TutorialTriggerEvent& event) {
  log("Checking tutorial " + toText(id) + " trigger ");
  if (!trigger.matches(event)) return false;
  if (event.type == "questStarted") log("It was true");
  // Set before `goTo`, which may change it to Ended when no step is left to wait for.
  state = Running;
  goTo(0);
  return true;
}

// Passes over steps whose wait is over already: if that holds for 4 and 5, `goTo(4)` ends at 6.
// Running past the last step ends the tutorial and leaves `index` beyond the steps.
void Tutorial::goTo(int step) {
  index = step;
  TutorialStep* next = present();
  if (!next)
    state = Ended;
  else if (next->isWaitOver())
    goTo(step + 1);
  else
    next->state = TutorialStep::Ready;
}

// Returns whether the event was awaited, which is not the same as moving on: a step can accept an
// event without being Done, and then the index stays and nothing is saved.
bool Tutorial::checkAction(const TutorialEvent& event) {
  TutorialStep* step = present();
  if (!step) return false;
  bool awaited = step->checkStep(event);
  log("Result of checking step is " + yesNo(awaited));
  if (!awaited || step->state != TutorialStep::Done) return awaited;

  step->clearStep();
  // Reported before `goTo`, while `index` still belongs to the finished step.
  if (auto analytics = AnalyticsControl::self) {
    analytics->ReportTutorialStep(tutorial_name, index, step->type);
    analytics->ReportCensusTutorialStepFinish(tutorial_name, "step" + toText(index));
  }
  // `goTo` changes `index`, so the old one is kept for the log. `step` goes on pointing at the
  // finished step, whose type is needed below.
  int before = index;
  goTo(indexAfter(event));
  // The train has come by itself, so nobody is asked any more to hurry it.
  bool hidesPrice = step->type.starts_with("speedup_confirm_tr") && event.type != step->type;
  if (event.type == "trmission_finished")
    log("TrMission Finished " + toText(before) + " new index " + toText(index) + " hidettp? " +
        yesNo(hidesPrice) + " curindexstep " + std::string(typeAt(index)));
  if (hidesPrice) zn_UIControl::self->hideTooltips(true);
  // Past the last step this stores an index beyond the steps; `onTutorialEvent` then finishes the
  // tutorial, which overwrites it with `noTutorial`.
  Saves::curSaves->current_tutorial_step = index;
  Saves::save();
  log("Next tutorial index " + toText(index));
  if (state == Ended) log("Tutorial end ");
  return true;
}

// The last tutorial takes the player's first gun to its second mark, which asks for this much.
static constexpr int secondMark = 3, craftForSecondMark = 70;

static bool isChatterShopUpgraded() { return zn_GameControl::self->minorlabs.at(0)->level >= 3; }

// Also false when gun 1 is not in the save.
static bool hasSecondMark() {
  auto gun = GameEnter::self->getSaveCannonById(1);
  return gun && std::ranges::count(gun->getTechs(), secondMark) > 0;
}

// Raises the experience but never lowers it: 40 becomes 70, while 90 stays. It can therefore be
// called again without harm to what the player has earned.
static void grantCraftForSecondMark() {
  auto gun = GameEnter::self->getSaveCannonById(1);
  if (!gun || gun->experience() >= craftForSecondMark) return;
  gun->setExperience(craftForSecondMark);
  if (windowManager().isOnScreen("carrArmory")) gui_windArmoryCarrier::self->RedrawLab();
}

/// Where a tutorial has a rule of its own for what follows a step.
std::optional<int> Tutorial::shortcut() const {
  auto& tower = *GameEnter::self->tower;
  // `index` is still the step just finished. With 30 or more tower experience step 2 is passed
  // over, and with full health the Repair tutorial leaves out step 1.
  if (id == TowerResearch && index == 1 && tower.current_tower_exp >= 30) return 3;
  if (id == Repair && index == 0 && tower.curhealth >= tower.healthMax()) return 2;
  if (id != GunResearch) return std::nullopt;
  // The order matters. Steps 9 to 13 jump to 14 once the shop has level 3; steps 14 to 18 jump to
  // 20 once the gun has its mark. In between, finishing step 16 tops up the craft, a side effect
  // that happens although the method is const and may return no jump.
  if (index >= 9 && index <= 13 && isChatterShopUpgraded()) return 14;
  if (index == 16) grantCraftForSecondMark();
  if (index >= 14 && index <= 18 && hasSecondMark()) return 20;
  return std::nullopt;
}

// Needs a present step and must be asked before `index` moves. A tutorial's own shortcut wins over
// the general rules, and returning the same index has the step played once more.
int Tutorial::indexAfter(const TutorialEvent& event) {
  if (auto jump = shortcut()) return *jump;
  // The test of the next type also guards the access to `steps`: after the last step `typeAt` is
  // empty, so `ends_with` fails before the element is touched.
  TutorialStep& step = *present();
  // One detail may be too little for the research that follows.
  if (step.canFitADetail() && typeAt(index + 1).ends_with("_tech") && steps[size_t(index) + 1].lacksCraft())
    return index;
  // The step's own event leads to the very next step, even one that hurries the work. If step 4
  // ends by another event and 5 and 6 are "speedup_" steps, the loop below gives 7; it stops at
  // the end of the list because the type there is empty.
  if (event.type == step.type) return index + 1;

  // The work has ended by itself, so the steps that would have hurried it are passed over.
  int next = index + 1;
  while (typeAt(next).starts_with("speedup_")) ++next;
  return next;
}

// --- showing the present step -------------------------------------------------------------------------

/// The step, when it waits to be shown; that is reported.
TutorialStep* Tutorial::beginReadyStep() {
  TutorialStep* step = present();
  // A handler can still be subscribed after a tutorial was given up. `index` then points at a
  // step, and it is the test for Running that keeps it from being shown.
  if (state != Running || !step || step->state != TutorialStep::Ready) return nullptr;
  if (AnalyticsControl::self)
    AnalyticsControl::self->ReportCensusTutorialStepStart(tutorial_name, "step" + toText(index));
  return step;
}

void Tutorial::nextStep() {
  auto step = beginReadyStep();
  if (!step) return;
  log("Trying to do next step: " + toText(index) + " ntype: " + step->type +
      " state: " + toText(int(step->state)));
  step->expandStep();
}

// A step without a window name is expanded whatever the window is, and without asking whether it
// is Ready. One with a name is shown only in that window; another window, or none, is ignored.
void Tutorial::nextStepWindow(gui_windInterfaceWindow* window) {
  if (!present()) return;
  log("Next step window: " + (window ? window->object->name : "") + " steptyep: " + present()->type);
  if (present()->windowname.empty()) return present()->expandStep();
  if (!window || window->object->name != present()->windowname) return;
  if (auto step = beginReadyStep()) step->expandStepWindow(window);
}

// `ByItself` subscribes nothing. The handlers unsubscribe themselves, so each has to name the same
// signal as here.
void Tutorial::waitFor(NextStep moment, gui_windInterfaceWindow* window) {
  using enum NextStep;
  switch (moment) {
    case ByItself: return;
    case Now: return nextStep();
    case InWindow: return nextStepWindow(window);
    case OnWindowOpen: return windowManager().onWindowOpen.addOnce(this, &Tutorial::onWindowsOpenHandler);
    case OnWindowClose: return windowManager().onWindowClose.addOnce(this, &Tutorial::onWindowsCloseHandler);
    case OnChestOpened: return windowManager().onChestOpens.addOnce(this, &Tutorial::onChestOpened);
    case OnMapMoved: return gm_Main::self->onMapMoved.addOnce(this, &Tutorial::onMapMovedHandler);
    case OnTooltipOpen: return zn_UIControl::self->onOpenTTP.addOnce(this, &Tutorial::onToolTipOpen);
    case OnLabMoved:
      return gui_windArmoryCarrier::self->onFinishMoving.addOnce(this, &Tutorial::onCarrArmoryLabOpened);
  }
}

static void logWindow(const char* what, const std::string& wname, const TutorialStep& step) {
  log(what + wname + " ind: " + toText(step.index) + " staet " + toText(int(step.state)) +
      " type: " + step.type);
}

void Tutorial::onWindowsOpenHandler(gui_windInterfaceWindow* sender, const std::string& wname) {
  if (!present()) return;
  logWindow("OnWindowsOpen ", wname, *present());
  // Another window leaves the handler subscribed, so the step goes on waiting for its own.
  if (wname != present()->windowname) return;
  windowManager().onWindowOpen.remove(this, &Tutorial::onWindowsOpenHandler);
  nextStepWindow(sender);
}

void Tutorial::onWindowsCloseHandler(const std::string& wname) {
  windowManager().onWindowClose.remove(this, &Tutorial::onWindowsCloseHandler);
  if (!present()) return;
  logWindow("OnWindowsClose ", wname, *present());
  if (wname == present()->windowname) nextStep();
}

void Tutorial::onMapMovedHandler(Component*) {
  gm_Main::self->onMapMoved.remove(this, &Tutorial::onMapMovedHandler);
  if (!present()) return;
  log("On MapMoved finished " + toText(index) + " length " + std::to_string(steps.size()) + " id " +
      toText(id) + " stepindex_state " + toText(int(present()->state)));
  nextStep();
}

void Tutorial::onToolTipOpen(gui_ToolTip* tooltip) {
  if (!present()) return;
  log("OnToolTipOpen ind: " + toText(index) + " staet " + toText(int(present()->state)) +
      "steptype: " + present()->type);
  // Tooltips that open during other steps are ignored and leave the handler subscribed.
  if (!isSpeedUpConfirmTutorial()) return;
  zn_UIControl::self->onOpenTTP.remove(this, &Tutorial::onToolTipOpen);
  if (auto step = beginReadyStep()) step->expandToolTip(tooltip);
}

// The window's name isn't compared with the step's, and `window` must not be null.
void Tutorial::onChestOpened(int number, gui_windInterfaceWindow* window) {
  log("OnChestOpened called " + toText(number) + " w " + window->object->name);
  windowManager().onChestOpens.remove(this, &Tutorial::onChestOpened);
  if (auto step = beginReadyStep()) step->expandStepWindow(window);
}

void Tutorial::onCarrArmoryLabOpened(bool) {
  auto armory = gui_windArmoryCarrier::self;
  log("On Carr Armory Lab moved " + toText(index) + " steptype " + std::string(typeAt(index)));
  armory->onFinishMoving.remove(this, &Tutorial::onCarrArmoryLabOpened);
  if (auto step = beginReadyStep())
    step->windowname == "carrArmory" ? step->expandStepWindow(armory) : step->expandStep();
}

// --- after a restart ----------------------------------------------------------------------------------

void Tutorial::loadStateFromSave() {
  // Returning without running anything is a valid result: `loadTutorialFromSave` then sees no
  // current tutorial and clears it from the profile.
  index = Saves::curSaves->current_tutorial_step;
  if (!present()) return;
  log("Loading tutorial from save. Current index=" + toText(index) + ", current step type - " +
      present()->type + " ");
  if (id == GunResearch) {
    if (index >= 9 && index <= 13) {
      log("Tutorial id " + toText(id) + " minorlab levl " +
          toText(zn_GameControl::self->minorlabs[0]->level) + " msave " +
          toText(Saves::curSaves->minorlab_mc->l));
      if (isChatterShopUpgraded()) index = 14;
    }
    // An index just moved to 14 is tested here as well.
    if (index >= 14 && index <= 18 && hasSecondMark()) return;
  }
  // Zero stands for an empty slot, so the first mission is taken up again with no guns mounted.
  if (id == FirstMission) PlayerInfo::self->tow1cannons.fill(0);

  // Found for every step, since `loadFromXML` enters each group name.
  const TutorialGroup& group = *getGroupByName(present()->groupname);
  log("Current group is " + group.name);
  // The anchor must lie before the present step. With start 4 and anchor 6, a saved index of 6
  // plays the group again from 4, while 7 goes on beyond it.
  bool isAnchorDone = group.anchor_index < index;
  log("Did we passed current group anchor: " + yesNo(isAnchorDone) + " start index of group: " +
      toText(group.start_index) + " (" + std::string(typeAt(group.start_index)) + ")");
  if (!isAnchorDone) return startFromGroup(group);
  goOnBeyond(group);
}

void Tutorial::passOverGroup() {
  const TutorialGroup& group = *getGroupByName(present()->groupname);
  // Cleared first, because going on makes another step the present one.
  present()->clearStep();
  if (!goOnBeyond(group)) TutorialControl::self->finishCurrentTutorial();
}

/// From its anchor, which is done. False when nothing is left to teach.
bool Tutorial::goOnBeyond(const TutorialGroup& group) {
  // `index` must lie within the steps, for the search below starts there. With anchor 6 and work
  // still running, step 7 is resumed; otherwise, with `index` 7 and a group that lasts to 8, the
  // group of step 9 is started.
  const TutorialStep& anchor = steps[size_t(group.anchor_index)];
  if (isStillUnderWay(anchor)) {
    bool isATrains = !anchor.type.ends_with("_ok");
    log(std::string("Step to speedup ") + (!isATrains                 ? "building"
                                           : anchor.type == "chrs_go" ? "trmission"
                                                                      : "plant mission"));
    if (isATrains && !gm_Main::self->onScreen) windowManager().showGlobalMap();
    resumeAt(group.anchor_index + 1);
    return true;
  }
  auto next = std::find_if(steps.begin() + index, steps.end(),
                           [&](auto& step) { return step.groupname != group.name; });
  if (next == steps.end()) return false;
  startFromGroup(*getGroupByName(next->groupname));
  return true;
}

/// The work that the anchor began has not ended, so the steps that hurry it can be played again.
bool Tutorial::isStillUnderWay(const TutorialStep& anchor) const {
  // A missing time or duration counts as 0, which means that the work has ended. An errand of 300
  // seconds begun 100 seconds ago is under way; for a plant it is enough that a trip is found.
  // Other anchors start nothing that could be hurried.
  const SavesProfile& profile = *Saves::curSaves;
  auto since = [](double stamp) { return GameEnter::self->curdate - stamp; };
  if (anchor.type == "build_ok" || anchor.type == "upgrade_ok")
    return profile.buildwork &&
           zn_GameControl::self->getBuildingByName(profile.buildwork->n)->workTimeLeft().value_or(0) > 0;
  if (anchor.type == "chrs_go") {
    auto errand = profile.getTrMissionByChar(anchor.count);
    return errand && since(errand->time) < upstairs::errandTime(errand->id).value_or(0);
  }
  return anchor.type == "factory_claim" && profile.getPlantTripUnderWay();
}

void Tutorial::resumeAt(int step) {
  // `run` comes first because it sets the state to Running and would overwrite an Ended from
  // `goTo`. The step expanded may be a later one than asked for, and there must be one left.
  TutorialControl::self->run(*this);
  goTo(step);
  present()->expandStep();
}

static zn_ScreensControl::Window showFirstVictoryAgain() {
  // The battle isn't played again: the three fixed chests are put into the mission's descriptor
  // here, before the victory window opens with it.
  auto mission = gm_Main::getZoneFromId(0)->storyMissionPoints.at(0)->getLevelDescriptor();
  for (auto& content : {mission->nonRandomChest1, mission->nonRandomChest2, mission->nonRandomChest3})
    mission->chests.push_back(mission->fixedChest(content));
  auto window = windowManager().finishMission(true, mission);
  log("Showed victory mission for tutorial " + yesNo(window) + " window: " + window->object->name);
  return window;
}

static zn_ScreensControl::Window openAgain(const std::string& name) {
  if (name == "carrArmoryTech") return windowManager().showCarrierArmoryImmediatelyTech(1);
  if (name == "carrArmory") return windowManager().showCarrierArmoryImmediately();
  if (name == "carrier") return windowManager().showCarrierWindow(true);
  return name == "victoryWindowStoryMission" ? showFirstVictoryAgain() : nullptr;
}

void Tutorial::startFromGroup(const TutorialGroup& group) {
  log("Starting group " + group.name);
  // `shortcut` grants this at step 16, which a restart in a later group doesn't pass again.
  if (id == GunResearch && group.start_index >= 17) grantCraftForSecondMark();
  TutorialStep& first = steps[size_t(group.start_index)];
  log("Trying to start step " + first.type);
  // A group that began in a window needs that window opened again before its first step can be
  // expanded there.
  if (first.expand_on_window_name.empty()) return resumeAt(first.index);
  TutorialControl::self->run(*this);
  goTo(first.index);
  first.expandStepWindow(openAgain(first.expand_on_window_name));
}
