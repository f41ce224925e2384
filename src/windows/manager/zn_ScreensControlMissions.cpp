// From the briefing into a battle, and from its end to the chests.
#include "battle/rules/LevelDecriptor.hpp"
#include "city/TowerThrowAnimation.hpp"
#include "city/zn_Level.hpp"
#include "city/zone1Camera.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/tutorial/TutorialEvent.hpp"
#include "meta/armory/loadout/gui_windArmoryBriefing.hpp"
#include "meta/briefing/bonuses/gui_windBriefingBonus.hpp"
#include "meta/briefing/gui_windBriefingBattle.hpp"
#include "meta/briefing/results/gui_windInfiniteFinish.hpp"
#include "meta/briefing/results/gui_windVictoryMission.hpp"
#include "shell/loading/FadeInOutScreen.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/sound/SoundManager.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/missions/LevelManager.hpp"

using Window = zn_ScreensControl::Window;

// --- before the battle --------------------------------------------------------------------------------

void zn_ScreensControl::showBriefieng(LevelManager* point) {
  // A window that is on its way back to the briefing must not open a second one.
  if (auto armory = gui_windArmoryBriefing::self)
    armory->windowAlphaTween->finished.remove(this, delArmoryToBrief);
  if (auto bonuses = gui_windBriefingBonus::self)
    bonuses->windowAlphaTween->finished.remove(this, delBonusToBrief);
  // A null point leaves `activeLevel` as it was, which is how `showBriefingAgain` returns to the
  // same mission. If no mission was ever set, nothing opens.
  if (point) activeLevel = point->getLevelDescriptor();
  if (!activeLevel) return;
  auto window = open<gui_windBriefingBattle>("battlebriefing");
  window->loadLevelInfo(activeLevel);
  put(window);
}

void zn_ScreensControl::showArmoryBriefieng() { showPlain("battlearmory"); }
void zn_ScreensControl::showBonuses() { showPlain("bonus"); }

// The flag set here makes `vUpdate` hold back waiting windows and pop-ups while the throw is going
// on.
void zn_ScreensControl::showTowerThrowAnimation() {
  log("Throwing the tower: the map's camera goes");
  deactivateGameCameras();
  log("Throwing the tower: the picture fades");
  FadeInOutScreen::showFadeInOut(0.4f);
  log("Throwing the tower: she flies");
  level->tower_throw->show();
  tower_throw_showed = true;
  log("Throwing the tower: with her sound");
  SoundManager::playTowerThrow();
}

void zn_ScreensControl::deactivateGameCameras() { level->cameraGlobalMap->object->setActive(false); }

void zn_ScreensControl::loadMission(bool fade) {
  // `exchange` raises the flag and hands back its old value: the first call gets false and goes
  // on, a second gets true and leaves. So a double click can't take the energy twice or start two
  // loads.
  if (std::exchange(level->started_loading_level, true)) return;
  // When a fade is wanted and accepted, it calls `loadActualMission` itself. Without one, or when
  // the fade is refused, the load starts at once, so the raised flag never leaves the player
  // waiting.
  if (!fade || !FadeInOutScreen::showFadeInOutWithAction(0.6f, this, &zn_ScreensControl::loadActualMission))
    loadActualMission();
}

// Works on the static `LevelManager::activeLevel`, not on this class's own `activeLevel`, which
// belongs to the briefing. Energy is taken here, when the load really begins, and not when it is
// asked for.
void zn_ScreensControl::loadActualMission() {
  FadeInOutScreen::covered(this, &zn_ScreensControl::loadActualMission);
  auto& mission = *LevelManager::activeLevel;
  PlayerInfo::self->removeEnergy(mission.energyCost);
  LoadingPanel::self->loadLevel("fon" + toText(mission.mission_environment));
}

// --- after it -----------------------------------------------------------------------------------------

static void settleVictory() {
  // The rewards must be prepared before the mission is finished; both steps need a non-null active
  // mission.
  LevelManager::activeLevel->prepareFinishRewards();
  LevelManager::activeLevel->finishMission();
}

static Window openVictory(zn_ScreensControl& screens, const Ptr<LevelDecriptor>& mission) {
  // The type picks the template: Story and Challenge get the window for one chest, all other types
  // the general one.
  bool hasOneChest = mission->type == LevelDecriptor::Story || mission->type == LevelDecriptor::Challenge;
  auto window =
      screens.open<gui_windVictoryMission>(hasOneChest ? "victoryWindowStoryMission" : "victoryWindow");
  window->loadResult(mission);
  return window;
}

Window zn_ScreensControl::finishMission(bool immediately, const Ptr<LevelDecriptor>& shownOnly) {
  // Kept in a local before settling, so the window and the tutorial still have this mission
  // whatever happens to the static pointer. It may be null only when `shownOnly` is given, since
  // settling dereferences it.
  auto played = LevelManager::activeLevel;
  if (!shownOnly) settleVictory();
  auto window = openVictory(*this, shownOnly ? shownOnly : played);
  // The trigger is tied to the opening of a window, so it is set before `put`. Zone and level
  // number tell the tutorial which story mission was won.
  if (!zn_Level::TUTORIAL_MODE && played && played->type == LevelDecriptor::Story)
    triggerTutorial({.type = "missionVictory", .zone = played->zoneId, .count = played->levelId},
                    NextStep::OnWindowOpen);
  return put(window, immediately);
}

// Health and result are written into the mission first, because `finishMission` then settles it as
// it stands.
void zn_ScreensControl::finishMissionFast() {
  auto& mission = *LevelManager::activeLevel;
  mission.towerHealth = mission.towerHealthFromMax = 1;
  mission.result = LevelDecriptor::Won;
  finishMission(false);
}

// The result is set before settling, as in `finishMissionFast`, but the price of the autobattle is
// taken too. It opens the victory window directly, so the story trigger of `finishMission` is not
// run.
void zn_ScreensControl::finishMissionAutobattle() {
  auto raid = LevelManager::activeLevel;
  raid->result = LevelDecriptor::Won;
  PlayerInfo::self->removeGold(raid->autobattle_cost, true);
  settleVictory();
  put(openVictory(*this, raid));
}

void zn_ScreensControl::finishMissionInfinite() {
  auto watch = LevelManager::activeLevel;
  // Read before `finishInfinite`, so that the window is given the record as it stood before this
  // battle was settled.
  float oldRecord = Saves::curSaves->maxinfinitepoints;
  int gold = watch->finishInfinite();
  auto window = open<gui_windInfiniteFinish>("infinite_finish");
  window->setParameters(watch->infinite_points, watch->infinite_difficulty, oldRecord, watch->infinite_waves,
                        gold);
  put(window);
}
