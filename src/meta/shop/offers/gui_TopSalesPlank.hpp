#pragma once
// The button at the edge of the city's screen that is there while something is on offer.
#include "engine/anim/tween.hpp"

/// It speaks up twice, then keeps quiet.
class gui_TopSalesElement : public Component {
 public:
  CLASS(gui_TopSalesElement, Component)
  FIELD(Ref<Tween>, tween_message);
  STATE(int, messagestate) = 0;     ///< 1 while the message is shown
  STATE(float, counter) = 0;        ///< seconds in that state
  STATE(int, element_updated) = 0;  ///< how often the message is still to show

  void show();
  void hide() { object->setActive(false); }
  void onClick();
  ACTION(onClick)
  void frame() override;

 private:
  void showMessage(bool shown);
};

class gui_TopSalesPlank : public Component {
 public:
  CLASS(gui_TopSalesPlank, Component)
  FIELD(Ref<gui_TopSalesElement>, sales_element);

  void initialize() { UpdateActions(); }
  void UpdateActions();  ///< the offers have changed
};
