#pragma once
// The authored scenes with texts and a new profile, without the scenes that lead there.
#include "game.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/LocalizationControl.hpp"

struct ShellTest : testing::Test {
  Game game;
  GameEnter data;
  std::optional<LocalizationControl> texts;

  explicit ShellTest(std::string_view moreScenes = "") : game(Game::All, moreScenes) {
    GameEnter::self = &data;
    data.curdate = Clock::now();
    Utilities::currentGlobalPlatform = CurrentGlobalPlatform::PC;
    Saves::settings = nullptr;
    Saves::saveSlot = 1;
    Saves::deInitialize();
    Saves::load();
    Prefs::setInt("Language", 0);
    texts.emplace(TextAsset{"texts/"});
  }
  ~ShellTest() override {
    game.w.reset();
    Utilities::currentGlobalPlatform = CurrentGlobalPlatform::MOBILE;
    Saves::deInitialize();
    Saves::curSaves = nullptr;  // a later battle would take it for a game that has its data
  }

  std::string value(const std::string& path) { return Script::valueOf(path); }
  template <class T>
  Ref<T> in(std::string_view object) {
    return game.find<T>(object);
  }
};
