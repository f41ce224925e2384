/*
 * Runs a chest from closed to opened. openChest starts the animation and the timer, and frame
 * releases the contents and takes the box away when their times come. addChestToQueue is the step
 * that the kinds of chest vary: which counters it frees, which contents it hands over and whether
 * the tutorial hears of it. All of them end in release.
 */
#include "meta/briefing/rewards/gui_rewardChest.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "engine/anim/machine.hpp"
#include "gamedata/player/Rewards.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/briefing/rewards/gui_windRewards.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(gui_rewardChest)
REGISTER(gui_rewardChestBundle)
REGISTER(gui_rewardChestStoryMission)

static Ref<gui_TopPlank> topBarOfCity() {
  return zn_UIControl::self ? zn_UIControl::self->topplank : nullptr;
}

void gui_rewardChest::unfreezeCounters() {
  if (auto bar = topBarOfCity()) bar->releaseCounters();
}

void gui_rewardChest::loadChest(Ptr<rewardChestDescriptor> contents) {
  description = std::move(contents);
  showClosed();
}

void gui_rewardChest::showClosed() {
  show();
  startedAnimation = details_flew = isOpened = false;
}

void gui_rewardChest::openChest(bool instant) {
  if (TUTORIAL_BLOCK) return;
  // Set before the check below, so that a chest already open or opening also gives the rest of its
  // pieces at once. An instant opening still runs through the same timer.
  instant_details = instant;
  if (!isClosed()) return log("chest " + toText(number_of_chest) + " is open or opening");
  // An instant opening is silent here, as the window plays one sound for all its chests.
  if (!instant) SoundManager::playBreakBox();
  animator->trigger("Open");
  timer = 0;
  startedAnimation = true;
  tellTutorial({.type = "chestClicked", .count = number_of_chest}, window);
}

void gui_rewardChest::frame() {
  constexpr float contentsComeAt = 1, boxGoesAt = 1.2f;  // seconds
  if (!startedAnimation) return;
  timer += world().dt;
  if (timer >= boxGoesAt) {
    box_all->setActive(false);
    startedAnimation = false;
  }
  // The exchange lets this happen once, though several frames may fall between 1 and 1.2 seconds.
  // A long frame from 0.9 to 1.3 removes the box and still releases the contents, since this check
  // comes last.
  if (timer >= contentsComeAt && !std::exchange(details_flew, true)) addChestToQueue();
}

void gui_rewardChest::addChestToQueue() {
  if (auto bar = topBarOfCity(); bar && description) {
    if (description->type == rewardChestDescriptor::Gold) bar->goldplank->block = false;
    if (description->type == rewardChestDescriptor::Coal) bar->res_planks.at(0)->block = false;
  }
  release({description}, true);
}

/// An empty chest counts as opened, too: its window waits for that.
void gui_rewardChest::release(const Chests& contents, bool tellsTutorial) {
  // The row has the contents and isOpened is set before the event goes out, so its listeners find
  // the chest done.
  window->loadChestReward(*this, contents);
  isOpened = true;
  if (tellsTutorial) tellTutorial({"chestOpening"});
  zn_ScreensControl::self->callEventChestOpened(number_of_chest, window);
}

// --- one for several ----------------------------------------------------------------------------------

void gui_rewardChestBundle::loadChests(Chests contents) {
  description_chests = std::move(contents);
  showClosed();
}

void gui_rewardChestBundle::addChestToQueue() {
  // Several chests may hold different things, so all counters are released rather than one plank
  // by type.
  unfreezeCounters();
  release(description_chests, false);
}

void gui_rewardChestStoryMission::loadLevelInfo(const LevelDecriptor& mission) { loadChests(mission.chests); }

void gui_rewardChestStoryMission::addChestToQueue() {
  unfreezeCounters();
  release(description_chests, true);
}
