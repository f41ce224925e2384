#include "meta/briefing/rewards/gui_windRewards.hpp"

#include "gamedata/player/PlayerInfo.hpp"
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

bool gui_windRewards::hasClosedChest() const {
  return std::ranges::any_of(chests, [](auto& chest) { return chest->isClosed(); });
}

bool gui_windRewards::liesAllInRow() const {
  return !row->chestOpening() && std::ranges::all_of(chests, [](auto& chest) { return chest->isDone(); });
}

void gui_windRewards::loadChestReward(gui_rewardChest& from, const Chests& contents) {
  row->pour(from, contents);
  if (vic_open) vic_open->setActive(hasClosedChest());
  overflows |= std::ranges::any_of(contents, [&player = *PlayerInfo::self](auto& chest) {
    return (chest->type == rewardChestDescriptor::Gold && player.money >= player.moneyMax()) ||
           (chest->type == rewardChestDescriptor::Coal && player.isCoalFull());
  });
  if (vic_full) vic_full->setActive(overflows && !hasClosedChest());
}

void gui_windRewards::onClickClose() {
  if (!TUTORIAL_CLOSE) finishMission();
}

void gui_windRewards::finishMission() {
  if (finished || TUTORIAL_OK_BLOCK) return;
  finished = true;
  if (!liesAllInRow()) time_to_look = 1.5f;
  if (hasClosedChest()) SoundManager::playBreakBox();
  for (auto& chest : chests) chest->openChest(true);
  onFinished();
}

void gui_windRewards::onFinished() { tellTutorial({"victory_btn_ok"}); }

void gui_windRewards::frame() {
  if (awaiting_contents && !row->chestOpening())
    std::exchange(awaiting_contents, nullptr)->expandStepWindow(this);
  if (!finished || HIDING || !liesAllInRow()) return;
  time_to_look -= world().dt;
  if (time_to_look <= 0) hide();
}

/// Something else may close it over a chest that is still shut.
void gui_windRewards::hide() {
  gui_windInterfaceWindow::hide();
  if (HIDING) gui_rewardChest::unfreezeCounters();
}

void gui_windRewards::expandTutorialStep(TutorialStep* step) {
  bool early = step->type == "victory_btn_ok" && row->chestOpening();
  TUTORIAL_CLOSE = true;
  TUTORIAL_OK_BLOCK = early || step->type != "victory_btn_ok";
  if (early) {
    step->state = TutorialStep::Ready;
    awaiting_contents = step;
    return;
  }
  Object *chest = chests.front()->frame_sprite->object, *ok = button_ok->object;
  step->answer(
      {{"chestClicked", {.arrow = chest, .hole = chest}}, {"victory_btn_ok", {.arrow = ok, .hole = ok}}});
}

void gui_windRewards::clearFromTutorial() {
  TUTORIAL_CLOSE = TUTORIAL_OK_BLOCK = false;
  awaiting_contents = nullptr;
}
