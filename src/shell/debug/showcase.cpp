// Script commands that set a screen up without the days of play that lead to it:
//
//   grow QUEST              before the city is entered: a profile that has come as far as this quest
//   gun MODEL...            gives guns
//   raids ZONE              all its points are attacked
//   map-at NAME             the map jumps there
//   show WHAT [WORD]        a window that needs filling; see the table below
//   close                   closes all windows and tooltips
//   look NAME               lets the screen come to rest. The test of the screens inspects it here
//   album DIR               from now on every `look` leaves its picture there
#include "city/buildings/zn_Building.hpp"
#include "engine/platform/script.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "meta/briefing/results/gui_windInfiniteFinish.hpp"
#include "shell/debug/growUpTo.hpp"
#include "windows/gui_windInterfaceWindow.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"
#include "worldmap/zones/gm_ZoneButton.hpp"

namespace {

template <class T>
T& theOne(const Ref<T>& found, const std::string& name) {
  if (!found) throw std::runtime_error("'" + name + "' is not of that kind");
  return *found;
}
template <class T>
T& componentNamed(const std::string& name) {
  return theOne(Script::objectNamed(name)->get<T>(), name);
}
gm_ZoneButton& zoneNumbered(const std::string& number) {
  return theOne<gm_ZoneButton>(gm_Main::getZoneFromId(std::stoi(number)), number);
}
Ptr<quest_Description> questNamed(const std::string& name) {
  auto quest = QuestControl::self->getQuestByName(name);
  if (!quest) throw std::runtime_error("there is no quest '" + name + "'");
  return quest;
}

void giveGuns(const Script::Words& models) {
  for (auto& name : models) {
    auto model = GameEnter::self->getCannonDescriptionFromName(name);
    if (!model) throw std::runtime_error("there is no gun '" + name + "'");
    PlayerInfo::self->addCannon(model);
  }
}

void jumpOnTheMap(const Script::Words& words) {
  auto& map = *gm_Main::self;
  map.jumpToPosition(map.mapCoordinates(*Script::objectNamed(words.at(0))));
  Script::runLine("wait 2");
}

void showEndOfWatch(float points) {
  auto window = zn_ScreensControl::self->open<gui_windInfiniteFinish>("infinite_finish");
  window->setParameters(points, 3, points / 2, 12, int(points));
  zn_ScreensControl::put(window);
}

void showFilledWindow(const Script::Words& words) {
  auto& screens = *zn_ScreensControl::self;
  auto& word = words.at(words.size() > 1 ? 1 : 0);
  const std::map<std::string, std::function<void()>> windows = {
      {"message", [&] { screens.showMessage(word); }},
      {"question", [&] { screens.showYesNoBuyExit(std::stoi(word), nullptr, nullptr); }},
      {"shortage", [&] { screens.showMainShop(screens.ResourcesTab, true, word); }},
      {"level", [&] { screens.showNewLevel(std::stoi(word)); }},
      {"quest", [&] { screens.showQuestWindow(questNamed(word)); }},
      {"quest-complete", [&] { screens.showQuestComplete(questNamed(word)); }},
      {"build", [&] { screens.showBuildWindow(&componentNamed<zn_Building>(word)); }},
      {"upgrade", [&] { screens.showUpgradeBuilding(&componentNamed<zn_Building>(word)); }},
      {"briefing", [&] { screens.showBriefieng(&componentNamed<LevelManager>(word)); }},
      {"record", [&] { showEndOfWatch(std::stof(word)); }},
      {"workbench", [&] { screens.showGunShop(); }},
      {"advice", [&] { zn_UIControl::self->showCharacterTooltip({}, zn_UIControl::self->panel_city, word); }},
      {"zone", [&] { screens.showZoneOpen(&zoneNumbered(word)); }}};
  auto window = windows.find(words[0]);
  if (window == windows.end()) throw std::runtime_error("'" + words[0] + "' is no such window");
  window->second();
}

void closeEverything(const Script::Words&) {
  hideCityTooltips();
  zn_ScreensControl::self->closeAllWindows();
  Script::runLine("wait 30");
}

std::string albumFolder;

void lookAtTheScreen(const Script::Words& words) {
  Script::runLine("wait 45");
  if (!albumFolder.empty()) Script::runLine("shot \"" + albumFolder + "/" + words.at(0) + ".png\"");
}

const bool showcaseKnown = [] {
  auto& commands = Script::commands();
  commands["grow"] = [](const Script::Words& words) { growUpTo(words.at(0)); };
  commands["gun"] = giveGuns;
  commands["raids"] = [](const Script::Words& words) { zoneNumbered(words.at(0)).captureAllRMPoints(); };
  commands["map-at"] = jumpOnTheMap;
  commands["show"] = showFilledWindow;
  commands["close"] = closeEverything;
  commands["look"] = lookAtTheScreen;
  commands["album"] = [](const Script::Words& words) { albumFolder = words.at(0); };
  return true;
}();

}  // namespace
