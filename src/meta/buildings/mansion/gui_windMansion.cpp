/*
 * Fills all six pages when the information is loaded, and afterwards only switches which one is
 * visible. A tab button passes its id to the window, which redraws the tabs and turns the pages on
 * or off.
 */
#include "meta/buildings/mansion/gui_windMansion.hpp"

#include "gamedata/saves/Saves.hpp"
#include "windows/interface/zn_UIControl.hpp"
#include "worldmap/gm_Main.hpp"

REGISTER(MansionPage)
REGISTER(gui_manTab)
REGISTER(gui_windMansion)

void gui_manTab::onClick() { window->setTab(id); }

void gui_windMansion::loadInfo() {
  for (auto& page :
       {statistics_plank, quest_plank, storage_plank, achievements_container, help_plank, encyclopedia_plank})
    page->initialize();
}

void gui_windMansion::setTab(int tab) {
  if (std::exchange(curtab, tab) == tab) return;
  hideCityTooltips();
  for (auto& button : tabs) button->id == tab ? button->select() : button->deselect();
  // The position here is the tab's id: 0 opens the statistics, 2 the quests.
  std::array pages = {statistics_plank,       storage_plank,      quest_plank,
                      achievements_container, encyclopedia_plank, help_plank};
  // A negative id turns into a huge size_t, so it is caught here as well.
  if (size_t(tab) >= pages.size()) return;
  for (size_t i = 0; i < pages.size(); ++i) pages[i]->object->setActive(int(i) == tab);
}

void gui_windMansion::onGotoClick(const std::string& detail) {
  if (mayAct() && Saves::curSaves->areFactoriesOpened()) gm_Main::self->goToFactoryOf(detail, *this);
}

void gui_windMansion::onEmptySpaceClick() { hideCityTooltips(); }
