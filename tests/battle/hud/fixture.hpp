/*
 * Builds a battle scene from a text template and connects the battle, its interface, windows and
 * rules by hand, because the driver in it is switched off. The constructor leaves the mission open
 * to changes; begin then makes the tower and initializes the windows and the interface, which
 * tests need before they use either. After that, step moves the scene alone, while play also
 * updates the interface. The active level, the save and the player are global, so they are set
 * anew for each battle.
 */
#pragma once
// The battle's interface and windows as authored, over a driver that doesn't run.
#include "battle/hud/UIControl_battle.hpp"
#include "battle/hud/tutorial/btut_Control.hpp"
#include "battle/hud/windows/ScreensControl_battle.hpp"
#include "battle/rules/BattlePrefabs.hpp"
#include "battle/rules/GameControl_battle.hpp"
#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/tower/mTower.hpp"
#include "battle/views/stage/battleMainCamera.hpp"
#include "battle/views/tower/vTower.hpp"
#include "game.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "worldmap/missions/LevelManager.hpp"

class HudBattle : public Game {
 public:
  /// `begin` is still to be called, once the mission is as the test wants it.
  explicit HudBattle(LevelDecriptor::Type type = LevelDecriptor::Random) : Game(All, text()) {
    // Whatever player and save an earlier test left are dropped here. A BattlePlayer made before
    // this object would lose its own in the same way.
    GameEnter::self = nullptr;
    Saves::curSaves = nullptr;
    LevelManager::activeLevel = make<LevelDecriptor>();
    LevelManager::activeLevel->type = type;
    w.spawn("hudbattle");
    battle = Main_Battle::self;
    ui = battle->uicontrol = find<UIControl_battle>("battle_ui");
    windows = battle->screenscontrol;
    battle->towerView = find<vTower>("Tower");
    rules = (battle->gamecontrol = make<GameControl_battle>(battle)).get();
    rules->initializeStartGameParameters();
    rules->curwave = 1;
    rules->wavescount = 9;
  }
  ~HudBattle() {
    // A test may have left the game at double speed.
    w.timeScale = 1;
    LevelManager::activeLevel = nullptr;
  }

  void begin() {
    // The tower comes before the two initialize calls, so the interface finds it in place. All
    // three health values are 1000; a test that needs them to differ changes them afterwards.
    tower = battle->make<mTower>(battle->towerView);
    tower->health = tower->startHealth = tower->maxHealth = 1000;
    windows->initialize(battle);
    ui->initialize(battle);
    battle->first_update = true;
    step();
  }
  /// The tower stands, and the panels have slid in.
  void beginWithPanels() {
    begin();
    ui->startInterfaceMoving();
    seconds(1);
  }
  using Game::play;
  /// Frames in which the interface does its part, too.
  void play(float time) {
    // The half rounds to the nearest frame. A product such as 9.9 times 60 can come out a little
    // under 594, and cutting it off would lose a frame.
    for (int frames = int(time * 60 + 0.5f); frames > 0; --frames) {
      step();
      // A paused battle leaves its interface as it is, but the scene is still stepped, so windows
      // can move.
      if (rules->state != GameControl_battle::PAUSE) ui->updateGUI();
    }
  }

  Ref<Main_Battle> battle;
  Ref<UIControl_battle> ui;
  Ref<ScreensControl_battle> windows;
  Ref<GameControl_battle> rules;
  // Empty until begin has run.
  Ref<mTower> tower;

 private:
  // Static, because the base class takes the text before this object's own members exist.
  static const char* text() {
    return R"(
template hudbattle
  cameraMain +Camera 0 0 presets="pc fit" widgets=false +battleMainCamera cam=.
  cameraGuiWindows +Camera 10 10 presets="pc fit" +battleGuiCamera cam=.
  driver off +Main_Battle screenscontrol=windows tutorial_control=tutorial prefabs=prefabs
  prefabs +BattlePrefabs damageNumber=damagenumber
  Tower off +vTower
    cellob:battle_cells
    tower_graphics +vTowerGraphics
      towerHead @0,500
  hud:battle_hud
  windows:battle_windows
  tutorial:battle_tutorial
  curtain layer=15 +FadeInOutScreen alphatween=bg
    bg +Sprite +TweenAlpha
)";
  }
};
