/*
 * Builds one window in two variants, chosen by the medals flag: a list of achievements or a list
 * of scores. open creates the window by name, hands it the callback and has it filled before it is
 * shown. Both lists spawn their rows through addRow, and the grid is laid out once they are all
 * there.
 */
#include "services/games/gui_windGames.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/games/GamesService.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/text/loc_Text.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(GamesRow)
REGISTER(gui_windGames)

bool gui_windGames::open(std::string_view name, std::function<void()> closed) {
  auto& manager = zn_ScreensControl::self;
  auto made = manager ? manager->createWindow(name) : nullptr;
  // Without a manager, or when it creates nothing, the callback is dropped uncalled.
  if (!made) return false;
  auto window = made->object->get<gui_windGames>();
  window->closed = std::move(closed);
  window->initialize();
  window->object->name = name;
  window->show();
  return true;
}

void gui_windGames::initialize() {
  // Lets only the first call through, since a second one would spawn all rows again.
  if (std::exchange(initialized, true)) return;
  gui_windInterfaceWindow::initialize();
  medals ? listMedals() : listScores();
  rows->reposition();
}

GamesRow& gui_windGames::addRow(int number) {
  auto made = world().spawn(row, rows->object);
  // The offset gives numbers equal length, so that text order is number order: "1002" comes before
  // "1010", while "2" would come after "10". This holds for numbers up to 8999.
  made->name = std::to_string(1000 + number);  // the grid sorts by name
  return *made->get<GamesRow>();
}

void gui_windGames::listMedals() {
  for (auto& medal : GameEnter::self->achievements) {
    auto& added = addRow(medal->id);
    std::string number = std::to_string(medal->id);
    auto record = Saves::curSaves->getSaveAchievementById(medal->id);
    // An achievement without a saved record counts as not earned, like one whose record isn't
    // finished.
    bool earned = record && record->finished;
    added.icon->set(earned ? number : "medal_none");
    added.title->initialize("ach_Name" + number);
    added.text->initialize("ach_Descr" + number);
    if (!earned) added.object->setAlpha(0.8f);
  }
}

void gui_windGames::listScores() {
  int place = 0;
  for (int score : LocalGames::scores(serviceSetting("leaderboard"))) {
    auto& added = addRow(++place);
    added.place->setText(std::to_string(place));
    added.score->setText(std::to_string(score));
  }
  // After the loop place is the number of scores listed, so 0 means there were none.
  watch_none->setActive(place == 0);
}

void gui_windGames::deleteFromArray() {
  // The callback runs before the base class does its part, while this window still holds it.
  if (closed) closed();
  gui_windInterfaceWindow::deleteFromArray();
}

void gui_windGames::handleHotKey(const HotKey& key) {
  if (takesKeys() && key.action == "return") onClickClose();
}
