/*
 * Holds what the steps share: the once-only start, the mark in the profile, and the showing and
 * clearing of hints. A derived step supplies begin and the test for its closing event, while
 * btut_Control drives both.
 */
#include "battle/hud/tutorial/steps/BattleTutorial.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/tutorial/hints/gui_battleChartext.hpp"
#include "battle/hud/vWaveIcon.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"

BattleTutorial::BattleTutorial(btut_Control& owner, Step step)
    : id(step), was_initially_finished(Saves::curSaves && Saves::curSaves->battle_tutorials[step]),
      control(owner) {}

// The flag is set only after begin has agreed, so a step that can't be shown yet may be triggered
// again later.
bool BattleTutorial::invoke_tutorial() {
  if (invoked || !begin()) return false;
  invoked = true;
  return true;
}

// Returning false lets begin end with it: the step is marked, yet the battle is never paused. The
// following step isn't led on to either.
bool BattleTutorial::passOver() {
  invoked = true;
  record(true);
  return false;
}

void BattleTutorial::record(bool finished) const {
  if (Saves::curSaves) Saves::curSaves->battle_tutorials[id] = finished;
}

void BattleTutorial::clearTutorial() {
  // Hides the hints of all steps alike; the speech bubble is no btut_Hint and needs its own call.
  for (auto* hint : control.object->all<btut_Hint>()) hint->hide();
  control.chartext->hide();
}

void BattleTutorial::say(const char* speaker, const char* textid) const {
  control.chartext->placeToPosition(hud().wave_icon_left->object, speaker, textid, {450, 0, 0});
}

const char* BattleTutorial::tapHere() { return Utilities::isMobile() ? "btut_taphere" : "btut_clickhere"; }

bool BattleTutorial::isStory(const LevelDecriptor& mission, int zone, int level) {
  return mission.type == LevelDecriptor::Story && mission.zoneId == zone && mission.levelId == level;
}

bool BattleTutorial::isElsewhereThan(int zone, int level) {
  return battle().leveldesc && !isStory(*battle().leveldesc, zone, level);
}

Main_Battle& BattleTutorial::battle() { return *Main_Battle::self; }
UIControl_battle& BattleTutorial::hud() { return *battle().uicontrol; }
