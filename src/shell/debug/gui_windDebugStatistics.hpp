#pragma once
// Where the player's gold and experience came from and went, the quests, and the time played; for testers.
#include "engine/draw/label.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class gui_shopTab;

class gui_windDebugStatistics : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windDebugStatistics, gui_windInterfaceWindow)
  enum Tab { Gold, Experience, InAndOut, Quests };
  FIELD(std::vector<Ref<gui_shopTab>>, tabs);
  STATE(int, currentTab) = Gold;
  FIELD(Ref<Label>, infolabel);
  FIELD(Ref<Label>, totalTime);

  void selectTab(int tabnumber);
  ACTION(selectTab)
  void loadTabInfo();

  void initialize() override;
  void show() override;
  void frame() override;

 private:
  void loadGold();
  void loadExp();
  void loadQuest();
};
