#pragma once
// Tabs of the Keeper's House that have pages of their own, and the buttons that turn them.
#include "engine/ui/layout.hpp"
#include "engine/ui/widgets.hpp"
#include "meta/buildings/mansion/gui_windMansion.hpp"

class gui_manEncButton;

class PagedPlank : public MansionPage {
 public:
  CLASS(PagedPlank, MansionPage)
  FIELD(std::vector<Ref<gui_manEncButton>>, buttons);
  FIELD(std::vector<Ref<Object>>, planks);  ///< a page for each button

  void setButton(int index);

 protected:
  void initialize() override;
  virtual void resetScroll() {}
};

class gui_manEncButton : public Component {
 public:
  CLASS(gui_manEncButton, Component)
  FIELD(std::string, base_color) = "blue";  ///< or "orange", "red"
  UP(Ref<Button>, button);
  UP(Ref<PagedPlank>, plank);
  STATE(int, index) = 0;
  STATE(bool, activated) = false;

  void setActivated(bool on);
  void OnClick() { plank->setButton(index); }
  ACTION(OnClick)
};

class gui_manHelpButton : public gui_manEncButton {
 public:
  CLASS(gui_manHelpButton, gui_manEncButton)
};

/// Good advice.
class gui_manHelpPlank : public PagedPlank {
 public:
  CLASS(gui_manHelpPlank, PagedPlank)
  FIELD(Ref<Object>, fuel_factory_container);  ///< the desktop has no such building
  FIELD(Ref<ScrollView>, scroll_help);

 private:
  void initialize() override;
  void resetScroll() override { scroll_help->reset(); }
};
