#pragma once
// The button of a tab; any of its parts may be missing.
#include "engine/ui/widgets.hpp"

class gui_shopTab : public Component {
 public:
  CLASS(gui_shopTab, Component)
  FIELD(int, tabId) = 0;
  FIELD(Ref<Object>, new_icon);
  FIELD(Ref<Sprite>, button_sprite);

  void select() { show("Tab_btn_Select"); }
  void deselect() { show("Tab_btn"); }
  void showNewIcon() {
    if (new_icon) new_icon->setActive(true);
  }

 private:
  void show(const char* picture) {
    if (!button_sprite) return;
    button_sprite->set(picture);
    if (auto button = button_sprite->object->get<Button>()) button->normal = picture;
  }
};
