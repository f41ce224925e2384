/*
 * Runs the battle tutorial as a list of steps of which at most one is current. A trigger name is
 * looked up and its step asked to begin; if it agrees, the battle goes into the active pause.
 * Events then go to that step until one ends it, which marks it in the profile, resumes the battle
 * and may trigger the next step. The Step enum is the common index of the steps, the trigger table
 * and the profile's marks, so their orders must agree. Until initialize has filled the steps,
 * triggers are turned down.
 */
#include "battle/hud/tutorial/btut_Control.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/tutorial/hints/btut_CannonMover.hpp"
#include "battle/hud/tutorial/steps/BattleTutorialGuns.hpp"
#include "battle/hud/tutorial/steps/BattleTutorialStrikes.hpp"
#include "battle/hud/tutorial/steps/BattleTutorialTower.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/tower/vTower.hpp"
#include "engine/draw/camera.hpp"
#include "gamedata/saves/Saves.hpp"

REGISTER(btut_Control)

namespace {

struct StepTrigger {
  std::string_view name;
  bool leadsOn = false;  // the next step follows at once
};
// Indexed by Step, so a name's place here decides which step it starts: "tower_start" stands at
// index 5, which is towerstart. The last entry must not lead on, as finishCurrent reads the entry
// after it.
constexpr std::array<StepTrigger, btut_Control::stepCount> stepTriggers = {{
    {"hand1start"},
    {"hand2start"},
    {"gun_ammo_expire"},
    {"hand_before_ss", true},
    {"cannon_mega_shot"},
    {"tower_start"},
    {"tower_taphere"},
    {"victor_start", true},
    {"victor_taphere"},
    {"hand_before_weakpoint", true},
    {"cannon_weakpoint"},
    {"elizabeth_start", true},
    {"elizabeth_taphere"},
    {"vor_start", true},
    {"vor_taphere"},
    {"bugs"},
    {"skull_add_steam"},
}};

/// Steps that a story mission teaches, and shows again together.
struct MissionLesson {
  int zone, level;
  btut_Control::Step first, last;
  bool isStrike = false;
};
// A lesson spans one or two steps, because rearm touches only its first and last. The two hand
// steps of mission 0, 0 have a row each, so that each is judged by its own mark.
constexpr MissionLesson missionLessons[] = {
    {0, 0, btut_Control::hand1tutorial, btut_Control::hand1tutorial},
    {0, 0, btut_Control::hand2tutorial, btut_Control::hand2tutorial},
    {0, 1, btut_Control::handbeforess, btut_Control::cannonss},
    {1, 0, btut_Control::towerstart, btut_Control::towertaphere},
    {1, 1, btut_Control::victorstart, btut_Control::victortaphere, true},
    {3, 0, btut_Control::elizabethstart, btut_Control::elizabethtaphere, true},
    {4, 1, btut_Control::vorstart, btut_Control::vortaphere, true},
};

}  // namespace

// The order of Kinds doesn't matter, since each step is stored under its own id. The assertion
// checks only their number; two kinds with the same id would leave another slot empty.
template <class... Kinds>
void btut_Control::makeSteps() {
  static_assert(sizeof...(Kinds) == stepCount);
  for (auto& step : {std::shared_ptr<BattleTutorial>(std::make_shared<Kinds>(*this))...})
    steps[step->id] = step;
}

void btut_Control::initialize() {
  currentTutorial = nullptr;
  makeSteps<BattleTutorialHand1, BattleTutorialHand2, BattleTutorialReload, BattleTutorialHandBeforeSS,
            BattleTutorialCannonSS, BattleTutorialTowerStart, BattleTutorialTowerTapHere,
            BattleTutorialVictorStart, BattleTutorialVictorTapHere, BattleTutorialHandBeforeWP,
            BattleTutorialCannonWP, BattleTutorialElizabethStart, BattleTutorialElizabethTapHere,
            BattleTutorialVorStart, BattleTutorialVorTapHere, BattleTutorialBugs,
            BattleTutorialAddSteamSkull>();
}

BattleTutorial* btut_Control::getTutorialFromName(std::string_view name) const {
  auto found = std::ranges::find(stepTriggers, name, &StepTrigger::name);
  return found == stepTriggers.end() ? nullptr : steps[size_t(found - stepTriggers.begin())].get();
}

Ref<Camera> btut_Control::getCameraByLayer(int layer) {
  return layer == 0 || layer == 10 || layer == 15 ? Camera::of(layer) : nullptr;
}

// A profile's mark also counts from earlier battles. Without a profile the step's own flag
// decides, which is set as well when a step passes itself over.
bool btut_Control::isDone(Step step) const {
  return Saves::curSaves ? Saves::curSaves->battle_tutorials[step] : steps[step] && steps[step]->invoked;
}

bool btut_Control::isWPTutorialInvoked() const { return steps[cannonwp] && steps[cannonwp]->invoked; }

// --- a step's life ----------------------------------------------------------------------------------

bool btut_Control::onTrigger(std::string_view name) {
  // Behind a window, under an armed strike or after the end, a step would take over somebody else's pause.
  if (currentTutorial || !GameControl_battle::inGame()) return false;
  auto* step = getTutorialFromName(name);
  if (!step || (step->id == reloadtutorial && !Saves::curSaves)) return false;
  // These two ignore the profile's mark and can run again in a later battle. The step's invoked
  // flag still limits them to once until rearm clears it.
  bool inEveryDrill = step->id == handbeforewp || step->id == cannonwp;
  return (inEveryDrill || !isDone(step->id)) && begin(*step);
}

// The step is asked first, so a refusal leaves speed, pause and the selected object as they were.
bool btut_Control::begin(BattleTutorial& step) {
  if (!step.invoke_tutorial()) return false;
  currentTutorial = &step;
  auto& battle = *Main_Battle::self;
  battle.uicontrol->toggleNormalSpeed();  // refused once the step runs
  battle.gamecontrol->pauseGame(GameControl_battle::ACTIVE_PAUSE);
  battle.TUTORIAL_ACTIVE = true;
  battle.gamecontrol->unLockObject(true);
  battle.towerView->hideRay();
  return true;
}

void btut_Control::update() {
  if (currentTutorial) currentTutorial->update();
}

bool btut_Control::onTutorialEvent(const btut_TutorialEvent& event) {
  if (!currentTutorial || !currentTutorial->onTutorialEvent(event)) return false;
  finishCurrent();
  return true;
}

// Needs a running step. Its id is read before dropCurrent empties the pointer, and the next step
// is triggered last, because onTrigger refuses while a step is current or the battle is not in
// play. Ending handbeforess (3), for instance, triggers entry 4, "cannon_mega_shot".
void btut_Control::finishCurrent() {
  Step done = currentTutorial->id;
  currentTutorial->record(true);
  dropCurrent();
  auto& battle = *Main_Battle::self;
  auto& rules = *battle.gamecontrol;
  if (rules.state == GameControl_battle::ACTIVE_PAUSE) rules.resumeGame();  // a strike ends its own pause
  battle.TUTORIAL_ACTIVE = false;
  if (stepTriggers[done].leadsOn) onTrigger(stepTriggers[done + 1].name);
}

void btut_Control::dropCurrent() {
  if (auto* step = std::exchange(currentTutorial, nullptr)) step->clearTutorial();
}

// --- another attempt --------------------------------------------------------------------------------

void btut_Control::unbindLeveledTutorials(const LevelDecriptor* mission) { rearm(mission, false); }
void btut_Control::unbindSWTutorialsOnly(const LevelDecriptor* mission) { rearm(mission, true); }

// The running step is dropped in any case, but steps are rearmed only with both a mission and a
// profile. Rearming clears the invoked flag and the profile's mark, since either would stop the
// step from being shown.
void btut_Control::rearm(const LevelDecriptor* mission, bool onlyStrikes) {
  dropCurrent();
  if (!mission || !Saves::curSaves) return;
  auto again = [&](Step first, Step last) {
    for (Step id : {first, last}) {
      steps[id]->reloadTutorial();
      steps[id]->record(false);
    }
  };
  if (!onlyStrikes && mission->type == LevelDecriptor::Challenge && mission->zoneId == 2)
    again(handbeforewp, cannonwp);
  // Only lessons that were unfinished when the scene started come back: a player who learnt one in
  // this battle sees it again, one who had already finished it doesn't. The first step's mark
  // speaks for the whole lesson.
  for (auto& lesson : missionLessons)
    if (BattleTutorial::isStory(*mission, lesson.zone, lesson.level) && (lesson.isStrike || !onlyStrikes) &&
        !steps[lesson.first]->was_initially_finished)
      again(lesson.first, lesson.last);
}
