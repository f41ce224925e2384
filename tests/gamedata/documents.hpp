#pragma once
// The game data as the city loads it, without a scene.
#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

/// Expects a data folder of its own; the profile found there is loaded, or a new one made.
struct LoadedGame {
  zn_ScreensControl screens;
  zn_Level level;
  GameEnter data;

  LoadedGame() {
    screens.enemies.name = "data/enemies";
    screens.zones_texts.name = "data/zones";
    screens.itemsxml.name = "data/items";
    screens.cannons.name = "data/cannons";
    screens.missions_texts.name = "data/missions";
    screens.techsnbuilds.name = "data/techsnbuilds";
    screens.localization_texts.name = "texts/";
    level.screenscontrol = zn_ScreensControl::self = &screens;
    zn_Level::self = &level;
    GameEnter::self = &data;
    data.curdate = data.startcurrentsession = GameEnter::getCurrentTimeStamp();

    Saves::deInitialize();
    Saves::load();
    data.localization_control = make<LocalizationControl>();
    data.prepareAchievements({"data/achievements"});
    data.prepareShopItems({"data/shopitems"});
    data.prepareActions({"data/actions"});
    data.initializeXmlData();
  }
  ~LoadedGame() {
    Saves::deInitialize();
    Saves::curSaves = nullptr;
    Saves::statistics = nullptr;
  }
  LoadedGame(const LoadedGame&) = delete;
  LoadedGame& operator=(const LoadedGame&) = delete;
};
