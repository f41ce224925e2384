#pragma once
// The button of a tab; any of its parts may be missing.
#include "engine/draw/sprite.hpp"

class gui_shopTab : public Component {
 public:
  CLASS(gui_shopTab, Component)
  FIELD(int, tabId) = 0;
  FIELD(Ref<Object>, new_icon);
  FIELD(Ref<Sprite>, button_sprite);

  void select() { show("Tab_btn_Select"); }
  void deselect() { show("Tab_btn"); }

 private:
  void show(const char* picture) {
    if (button_sprite) button_sprite->set(picture);
  }
};
