/*
 * Loads a landscape scene, steps until it has led into the battle, and only then picks up the
 * battle, its tower view and its camera. Tests build on that state: they step frames through the
 * base class, wait on conditions, or call landTower first when they need a finished tower. Screen
 * size and platform are globals set before loading; the destructor resets just the platform.
 */
#pragma once
// A whole battle as it starts without a mission: entered through its landscape, the tower not yet landed.
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/Background.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "battle/views/tower/vTowerGraphics.hpp"
#include "game.hpp"
#include "shell/Utilities.hpp"

class BattleStage : public Game {
 public:
  explicit BattleStage(vec2 screen = {1280, 720}, CurrentGlobalPlatform platform = CurrentGlobalPlatform::PC)
      : Game(All) {
    Utilities::currentGlobalPlatform = platform;
    Camera::pixels = screen;
    w.loadScene("fon1");
    stepUntil([&] { return w.scene == "game"; });
    step(2);
    battle = Main_Battle::self;
    battle->towerView = find<vTower>("Tower");
    camera = battle->cameramain;
  }
  ~BattleStage() { Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE; }

  /// False when it doesn't happen within a minute.
  template <class Condition>
  bool stepUntil(Condition&& condition) {
    // The condition is tested before each step, so one that already holds costs no frame. 3600
    // frames are a minute at 60 a second.
    for (int frames = 0; !condition(); ++frames) {
      if (frames == 3600) return false;
      step();
    }
    return true;
  }
  vTower& landTower() {
    EXPECT_TRUE(stepUntil([&] { return battle->towerView->tower_graphics->ready; }));
    return *battle->towerView;
  }

  Ref<Main_Battle> battle;
  Ref<battleMainCamera> camera;
};
