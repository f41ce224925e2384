/*
 * Fills two pages with a plank for each achievement in the save and slides between them. The
 * planks are made once, three to a row, with the rows past the fifth on the second page. A swap
 * button only records the wanted page and starts the movement; the frame handler then carries the
 * wrapper there and stops at the edge.
 */
#include "meta/buildings/mansion/gui_manAchievementsContainer.hpp"

#include "gamedata/saves/Saves.hpp"

REGISTER(gui_manAchievementPlank)
REGISTER(gui_manAchievementsContainer)

void gui_manAchievementPlank::initialize(int id) {
  auto record = Saves::curSaves->getSaveAchievementById(id);
  bool earned = record && record->finished;
  icon->set(toText(id));
  title->initialize("ach_Name" + toText(id));
  description->initialize((earned ? "ach_Earned" : "ach_Descr") + toText(id));
  icon->tint.a = earned ? 1 : 0.2f;
  title->label->tint.a = description->label->tint.a = earned ? 1 : 0.4f;
}

void gui_manAchievementsContainer::initialize() {
  constexpr int columns = 3, rowsOfAPage = 5;
  for (int id = 1; id <= int(Saves::curSaves->achievements.size()); ++id) {
    // Ids start at 1. Id 17 gives column 1 and row 5, so it opens the middle of the second page's
    // first row, at x 455 and y -770; y goes on counting from the first page.
    int column = (id - 1) % columns, row = (id - 1) / columns;
    auto plank = world().spawn("man_AchievementPlank", row < rowsOfAPage ? ach_scroll_go : second_page);
    plank->name = "achievement " + toText(id);
    plank->setLocalPos({float(580 * column - 125), float(80 - 170 * row), 0});
    plank->get<gui_manAchievementPlank>()->initialize(id);
  }
}

void gui_manAchievementsContainer::onSwapButtonClick(std::string button) {
  // An unknown button name keeps the current page, and the next line then returns.
  int page = button == "swap1" ? 1 : button == "swap2" ? 2 : curpage;
  if (std::exchange(curpage, page) == page) return;
  swap1->setPictures(page == 1 ? "main_quest_cell_on" : "main_quest_cell", "", "");
  swap2->setPictures(page == 2 ? "main_quest_cell_on" : "main_quest_cell", "", "");
  inMovingMode = true;
}

void gui_manAchievementsContainer::frame() {
  if (!inMovingMode) return;
  constexpr float pageDistance = 1805, speed = 10000;
  // With a dt of 0.02 a step is 200 units, so the tenth frame passes 1805 and is clamped to it.
  float shift = -content_wrapper->localPos().x + (curpage == 2 ? speed : -speed) * world().dt;
  inMovingMode = shift > 0 && shift < pageDistance;
  content_wrapper->setLocalPos({-std::clamp(shift, 0.f, pageDistance), 0, 0});
}
