/*
 * Shows the experience and chests of a won mission and ends it once the rewards are finished.
 * loadResult sets the mission before it calls loadChests, which reads it and which the story's
 * window replaces with a single chest.
 */
#include "meta/briefing/results/gui_windVictoryMission.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "meta/briefing/rewards/gui_rewardChest.hpp"
#include "shell/text/loc_Text.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(gui_windVictoryMission)
REGISTER(gui_windVictoryMissionStoryMission)

void gui_windVictoryMission::loadResult(const Ptr<LevelDecriptor>& won) {
  mission = won ? won : LevelManager::activeLevel;
  exptext->say("wvm_Exp", {toText(mission->expReward)});
  loadChests();
}

/// However many there are, they stand in the middle.
void gui_windVictoryMission::loadChests() {
  size_t won = std::min(mission->chests.size(), chests.size());
  for (size_t i = 0; i < chests.size(); ++i)
    i < won ? chests[i]->loadChest(mission->chests[i]) : chests[i]->hide();
  // Without this, won - 1 would wrap around below.
  if (won == 0) return;
  // With chests at 0, 100 and 200 and two of them won, the middle is 50, and the two move to -50
  // and 50.
  float middle = (chests[0]->object->localPos().x + chests[won - 1]->object->localPos().x) / 2;
  for (auto& chest : chests) chest->object->setLocalPos(chest->object->localPos() - vec3{middle, 0});
}

void gui_windVictoryMissionStoryMission::loadChests() {
  chests.front()->object->get<gui_rewardChestStoryMission>()->loadLevelInfo(*mission);
}

void gui_windVictoryMission::onFinished() {
  gui_windRewards::onFinished();
  LevelManager::activeLevel = nullptr;
  gm_Main::self->gotoZeroNodeCarrier(true);
}
