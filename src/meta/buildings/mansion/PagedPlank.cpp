/*
 * Keeps one page of a tab visible at a time and lights the button that goes with it. Each button
 * learns its number from its place in the list and hands it back when pressed, so buttons and
 * pages must stand in the same order.
 */
#include "meta/buildings/mansion/PagedPlank.hpp"

#include "shell/Utilities.hpp"
#include "windows/buttons/buttonLook.hpp"

REGISTER(PagedPlank)
REGISTER(gui_manEncButton)
REGISTER(gui_manHelpButton)
REGISTER(gui_manHelpPlank)

void PagedPlank::initialize() {
  for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->index = int(i);
  setButton(0);
}

void PagedPlank::setButton(int index) {
  // A press on the lit button ends here, so the page keeps its scroll position.
  if (buttons.at(size_t(index))->activated) return;
  resetScroll();
  for (size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->setActivated(int(i) == index);
    planks.at(i)->setActive(int(i) == index);
  }
}

/// Under the pointer it shows the look of its other state.
void gui_manEncButton::setActivated(bool on) {
  activated = on;
  std::string style = base_color == "orange" ? "s2" : base_color == "red" ? "s5" : "s4";
  std::string own = bigButtonPicture(style, false);
  std::string other = bigButtonPicture(style, true);
  if (on) std::swap(own, other);
  button->setPictures(own, Utilities::isPC() ? other : "", other);
}

void gui_manHelpPlank::initialize() {
  fuel_factory_container->setActive(Utilities::isMobile());
  PagedPlank::initialize();
}
