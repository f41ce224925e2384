/*
 * Plays the game as a newcomer would, one deed at a time, until a given quest is finished. Each
 * turn first settles a battle if the town has been left, then follows the overlay, answers a
 * window or does what an active quest asks, and lets 20 frames pass. Tests steer it through two
 * hooks and the number of battles to lose, and may replace the part that follows quests. `enter`
 * has to be called before the play begins.
 */
#pragma once
// Somebody who sees the game for the first time. During a tutorial they tap where the overlay points and know
// nothing of its steps; in between they close what is in the way and do what the quest says.
#include "battle/rules/LevelDecriptor.hpp"
#include "city/city.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "guidance/tutorial/TutorialControl.hpp"
#include "guidance/tutorial/overlay.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/gm_ZoneMissionPoint.hpp"
#include "worldmap/zones/gm_Factory.hpp"
#include "worldmap/zones/gm_ZoneLock.hpp"

struct Newcomer : CityTest {
  /// Called whenever a tutorial points at something, before the tap; true when it has changed the game.
  std::function<bool(int tutorial, int step)> beforeStep;
  // Called after each deed while the town is there. It may throw to end the play early.
  std::function<void()> betweenDeeds;
  int battlesToLose = 0;
  int tutorialsGivenUp = 0;

  Newcomer() {
    profile().finished_tutorials.clear();
    profile().last_daily_pickup = 0;
    profile().autobattle_popup_shown = false;
    storyGoesOn = true;
  }

  /// False when the quest is not finished after a great many deeds.
  bool playUntil(const std::string& quest) {
    // The limit of 1500 turns keeps a story that is stuck from running for ever, and a failed
    // expectation ends the play at once.
    for (int deeds = 0; deeds < 1500 && !HasFailure(); ++deeds) {
      if (!zn_Level::self || zn_Level::self->started_loading_level) fight();
      if (QuestControl::self->isQuestFinished(quest)) return true;
      // Taking the number and setting it back to 0 counts each tutorial given up once, and the sum
      // outlives the control when the world is built anew.
      tutorialsGivenUp += std::exchange(TutorialControl::self->given_up, 0);
      act();
      // Asked again because the deed itself may have led into a battle, and then there is no town
      // for the hook to look at.
      if (betweenDeeds && zn_Level::self) betweenDeeds();
      game.step(20);
    }
    return false;
  }

  std::string whereTheyAre() const {
    std::string place = "tutorial " + toText(profile().current_tutorial) + " step " +
                        toText(profile().current_tutorial_step) + ", window '" + topWindow() + "'";
    for (auto& quest : QuestControl::self->activequests) place += ", quest " + quest->name;
    return place;
  }

 protected:
  void act() {
    if (screens().tower_throw_showed) return;
    // Comes before the windows, because a tutorial may point at something inside one, and
    // answering that window would work against it.
    if (zn_Level::TUTORIAL_MODE) return followTheOverlay();
    if (screens().hasWindowsOnScreen()) return answerWindow();
    if (!screens().hasWindowsInQueue()) followTheQuest();
  }

  void followTheOverlay() {
    if (!isOverlayAtRest()) return;
    // When the hook has changed the game, the overlay may point elsewhere by now. The tap is left
    // out and worked out anew in a later turn.
    if (beforeStep && beforeStep(runningTutorial(), TutorialControl::self->current_tutorial->index)) return;
    game.play(whatTheOverlayAsks());
  }

  void answerWindow() {
    if (!screens().getTopWindow()->mayAct()) return;
    std::string window = topWindow();
    if (window == "dialogWindow") return game.tap("640,300");
    if (window == "openzoneWindow") return game.tap("@top/button_explore");
    if (window == "battlearmory") game.play("tap? @top/button_repair");
    if (window == "battlearmory")
      for (int cell = 0; cell < 4 && std::ranges::count(player().tow1cannons, 0) > 8; ++cell)
        game.play("tap? @top/turretcell0" + toText(cell + 1));
    bool onTheWay = window == "battlebriefing" || window == "battlearmory" || window == "bonuses";
    game.play(onTheWay ? "tap? @top/button_next\ntap? @top/button_battle" : "key escape");
  }

  // Null while the zone is closed or no point fits. A random mission may be fought at any point
  // that is ready; other tasks need the point whose level is the task's count.
  static Ref<LevelManager> pointOf(const quest_TaskDescription& task) {
    auto zone = gm_Main::getZoneFromId(task.zone);
    if (!zone || !zone->isOpened) return nullptr;
    if (task.type == "playBattleMission") return zone->getStoryPointFromId(task.count);
    for (auto& point : zone->randomMissionPoints)
      if (point->isReadyForRandomMission() &&
          (task.type == "playRandomMission" || point->levelId == task.count))
        return point;
    return nullptr;
  }

  static Object* markerOf(const quest_TaskDescription& task) {
    if (task.type == "enterZone") return gm_Main::getZoneFromId(task.zone)->zonelock->lock_sprite->object;
    auto point = pointOf(task);
    // Without the energy for it the point is no goal yet. If no other task has one, the player
    // lets time pass.
    if (!point || float(point->energyCost) > player().energy) return nullptr;
    return point->factory ? point->factory->object : point->button->object;
  }

  virtual void followTheQuest() {
    for (auto& quest : QuestControl::self->activequests)
      for (auto& task : quest->tasks) {
        Object* marker = task->state == quest_TaskDescription::Open ? markerOf(*task) : nullptr;
        if (!marker) continue;
        if (!gm_Main::self->onScreen) return game.play("key tab");
        // The jump comes first, because the tap is worked out from where the marker is on the
        // screen at that moment.
        gm_Main::self->jumpToPosition(gm_Main::self->mapCoordinates(*marker));
        return game.play(tapWhereSeen(*marker));
      }
    passTime(120);  // something is being built, researched or refuelled
  }

  /// The battles have stand-ins of their own; here only their outcome counts.
  virtual void fight() {
    if (zn_Level::self) game.play("wait-until LoadingPanel/Object.active=true");
    auto mission = LevelManager::activeLevel;
    // Counts down with each battle: 3 means three defeats and then victories. Below 0 it stays a
    // victory.
    mission->result = battlesToLose-- > 0 ? LevelDecriptor::Lost : LevelDecriptor::Won;
    data.tower->setHealth(int(data.tower->healthMax() * (mission->result == LevelDecriptor::Won ? 0.9f : 0)));
    // Read before the world goes and set again after it, so the battle seems to have taken 180
    // seconds.
    double now = Clock::now();
    game.w.reset();
    Clock::set(now + 180);
    enter();
  }
};
