#pragma once
// The Keeper's House: the player's book of records, a page under each of six tabs.
#include "engine/engine.hpp"
#include "engine/ui/widgets.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class gui_windMansion;

/// Reads the profile once, when the window opens.
class MansionPage : public Component {
 public:
  CLASS(MansionPage, Component)
  UP(Ref<gui_windMansion>, window);
  virtual void initialize() {}
};

class gui_manTab : public Component {
 public:
  CLASS(gui_manTab, Component)
  FIELD(int, id) = 0;
  UP(Ref<Button>, button);
  UP(Ref<gui_windMansion>, window);

  void onClick();
  ACTION(onClick)
  void select() { button->setPictures("Tab_btn_Select", "", ""); }
  void deselect() { button->setPictures("Tab_btn", "", ""); }
};

class gui_windMansion : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windMansion, gui_windInterfaceWindow)
  FIELD(std::vector<Ref<gui_manTab>>, tabs);
  FIELD(Ref<MansionPage>, statistics_plank);
  FIELD(Ref<MansionPage>, storage_plank);
  FIELD(Ref<MansionPage>, quest_plank);
  FIELD(Ref<MansionPage>, achievements_container);
  FIELD(Ref<MansionPage>, encyclopedia_plank);
  FIELD(Ref<MansionPage>, help_plank);
  STATE(int, curtab) = -1;

  void loadInfo();
  void setTab(int tab);
  void onGotoClick(const std::string& detail);  ///< off to the factory that makes it
  void onEmptySpaceClick() override;
};
