#include "city/zn_Level.hpp"

#include "battle/rules/LevelDecriptor.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/rules/generators/GeneratorMain.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/AchievementsControl.hpp"
#include "services/IAPManager.hpp"
#include "shell/Utilities.hpp"
#include "shell/input/HotKey.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(zn_Level)

void zn_Level::created() {
  Main_Battle::self = nullptr;
  self = this;
  GameEnter::initialize(false);
  GameEnter::self->initializeXmlData();
  Utilities::initialize();
  if (AchievementsControl::self) AchievementsControl::self->LocateAchievementPanel();
  XMLParser parser;
  generator =
      make<GeneratorMain>(parser.Parse(screenscontrol->templates), parser.Parse(screenscontrol->ideas));
}

void zn_Level::start() {
  TUTORIAL_MODE = false;
  Saves::save();
  if (IAPManager::instance) IAPManager::instance->startInitialization();
  if (AchievementsControl::self) AchievementsControl::self->SynchronizeAchievementsWithServer();
}

void zn_Level::frame() {
  if (!firstupdate_) {
    firstupdate_ = true;
    gm_Main::self->enterZone(0);
  } else if (!started) {
    world().attempt("the mission's end", [&] { settleMission(); });
    if (auto panel = LoadingPanel::self; panel && panel->ddd) panel->panelRemoving = true;
    started = true;
  }
  GameEnter::self->update();
}

void zn_Level::settleMission() {
  auto mission = std::exchange(LevelManager::activeLevel, nullptr);
  if (!mission || mission->isTestLevel) return;
  if (mission->type == LevelDecriptor::Endless) {
    mission->finishInfinite();
  } else if (mission->result == LevelDecriptor::Won) {
    mission->prepareFinishRewards();
    mission->finishMission();
  } else if (mission->result == LevelDecriptor::Lost) {
    mission->defeatMission();
  }
}

void zn_Level::handleHotKey(const HotKey& key) {
  if (key.action == "return") screenscontrol->showOptions();
}
