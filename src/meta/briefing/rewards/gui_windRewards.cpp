/*
 * Ties chests, row and button together. A chest that opens calls loadChestReward, which passes its
 * contents on to the row. finishMission opens whatever is left and sets finished; from then on
 * frame watches chests and row and hides the window when both are through.
 */
#include "meta/briefing/rewards/gui_windRewards.hpp"

#include "guidance/tutorial/TutorialStep.hpp"
#include "meta/briefing/rewards/RewardRow.hpp"
#include "meta/briefing/rewards/gui_rewardChest.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/buttons/buttonLook.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_windRewards)

void gui_windRewards::initializeButtonView() { setLookByPlatform({button_ok}); }
void gui_windRewards::playWindowShowSound() { SoundManager::playWindowPositive(); }
void gui_windRewards::onEmptySpaceClick() { hideCityTooltips(); }

void gui_windRewards::loadChestReward(gui_rewardChest& from, const Chests& contents) {
  log("chest " + toText(from.number_of_chest) + " gives what it holds");
  row->pour(from, contents);
}

void gui_windRewards::onClickClose() {
  if (!TUTORIAL_CLOSE) finishMission();
}

void gui_windRewards::finishMission() {
  if (finished || TUTORIAL_OK_BLOCK) return;
  finished = true;
  // Asked before the loop below, which ends the closed state. One sound stands for all the chests.
  if (std::ranges::any_of(chests, [](auto& chest) { return chest->isClosed(); }))
    SoundManager::playBreakBox();
  // Chests already open are called as well: this makes their remaining pieces come without flying.
  for (auto& chest : chests) chest->openChest(true);
  onFinished();
}

void gui_windRewards::onFinished() { tellTutorial({"victory_btn_ok"}); }

void gui_windRewards::frame() {
  // Both checks are needed: a chest still opening has put nothing into the row yet, and an opened
  // one may still have pieces waiting there.
  if (!finished || HIDING || row->chestOpening()) return;
  if (std::ranges::all_of(chests, [](auto& chest) { return chest->isDone(); })) hide();
}

/// Something else may close it over a chest that is still shut.
void gui_windRewards::hide() {
  gui_windInterfaceWindow::hide();
  if (HIDING) gui_rewardChest::unfreezeCounters();
}

void gui_windRewards::expandTutorialStep(TutorialStep* step) {
  TUTORIAL_CLOSE = true;
  // The button stays blocked unless this step is the one that asks for it.
  TUTORIAL_OK_BLOCK = step->type != "victory_btn_ok";
  Object *chest = chests.front()->frame_sprite->object, *ok = button_ok->object;
  step->answer(
      {{"chestClicked", {.arrow = chest, .hole = chest}}, {"victory_btn_ok", {.arrow = ok, .hole = ok}}});
}

void gui_windRewards::clearFromTutorial() { TUTORIAL_CLOSE = TUTORIAL_OK_BLOCK = false; }
