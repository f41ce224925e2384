// What scripted runs can ask of the game itself:
//
//   platform pc|mobile      whose rules count
//   language en|ru|fr|de|es|hu
//   size WIDTHxHEIGHT       the window's
//   seed N                  the random source
//   debug on|off            what testers see
//   window NAME             opens a window of the city that needs no filling
//   town-window NAME        opens the window that sells this town of the map
//   save                    writes the profile, with what a script has set in it
//   forget                  what a restart within a test has to: all that was read from the data folder
//
// Those that set a screen up for a tour stand in showcase.cpp.
#include "engine/platform/display.hpp"
#include "engine/platform/input.hpp"
#include "engine/platform/script.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "shell/Utilities.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/trains/gm_TrainMission.hpp"

static const std::string& wordOf(const Script::Words& words) {
  if (words.empty()) throw std::runtime_error("a word is missing");
  return words[0];
}

static void choosePlatform(const Script::Words& words) {
  if (wordOf(words) != "pc" && words[0] != "mobile") throw std::runtime_error("it is pc or mobile");
  Utilities::currentGlobalPlatform =
      words[0] == "pc" ? CurrentGlobalPlatform::PC : CurrentGlobalPlatform::MOBILE;
  Input::setMouseIsFinger(Utilities::isMobile());
}

static void chooseLanguage(const Script::Words& words) {
  auto& wanted = wordOf(words);
  auto language =
      std::ranges::find_if(languages, [&](auto& known) { return known.code->substr(0, 2) == wanted; });
  if (language == std::end(languages))
    throw std::runtime_error("'" + wanted + "' is no language of the game");
  if (LocalizationControl::self)
    LocalizationControl::self->setNewLanguage(*language->code);
  else
    Prefs::setInt("Language", int(language->number));
}

static void chooseSize(const Script::Words& words) {
  vec2 size;
  kindOf<vec2>().author(&size, wordOf(words));
  Display::set(int(size.x), int(size.y), false);
}

static void seed(const Script::Words& words) {
  uint32_t number = 0;
  if (!parseNumber(wordOf(words), number)) throw std::runtime_error("'" + words[0] + "' is no number");
  ThreadSafeRandom::seed(number);
}

static void setDebug(const Script::Words& words) {
  Utilities::isDebug = wordOf(words) == "on";
  theLog().verbose |= Utilities::isDebug;
}

static void forgetTheRun(const Script::Words&) {
  if (GameEnter::self) GameEnter::self->deInitialize();
  Saves::deInitialize();
  LevelManager::activeLevel = nullptr;
  GameEnter::initialized = false;
  Utilities::readVolume();
  Input::setMouseIsFinger(Utilities::isMobile());
}

static const bool known = [] {
  auto& commands = Script::commands();
  commands["platform"] = choosePlatform;
  commands["language"] = chooseLanguage;
  commands["size"] = chooseSize;
  commands["seed"] = seed;
  commands["debug"] = setDebug;
  commands["save"] = [](const Script::Words&) { Saves::save(); };
  commands["window"] = [](const Script::Words& words) { zn_ScreensControl::self->showPlain(wordOf(words)); };
  commands["town-window"] = [](const Script::Words& words) {
    zn_ScreensControl::self->showOpenTrainMission(Script::objectNamed(wordOf(words))->get<gm_TrainMission>());
  };
  commands["forget"] = forgetTheRun;
  Script::aliases()["@top"] = "+gui_windInterfaceWindow";
  return true;
}();
