/*
 * Shows the offers button while there is news and times its message. `UpdateActions` sets how
 * often it may speak; `frame` then switches between quiet and message.
 */
#include "meta/shop/offers/gui_TopSalesPlank.hpp"

#include "meta/shop/shopNews.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(gui_TopSalesElement)
REGISTER(gui_TopSalesPlank)

void gui_TopSalesPlank::UpdateActions() {
  bool wanted = hasShopNews();
  sales_element->element_updated = wanted ? 2 : 0;
  wanted ? sales_element->show() : sales_element->hide();
}

void gui_TopSalesElement::show() {
  // Puts the message at its hidden end at once, before the reverse play, so it doesn't flash up.
  tween_message->setProgress(0);
  showMessage(false);
  object->setActive(true);
}

void gui_TopSalesElement::showMessage(bool shown) {
  messagestate = shown;
  counter = 0;
  shown ? tween_message->playForward() : tween_message->playReverse();
}

void gui_TopSalesElement::frame() {
  // After `show` the message is seen from second 15 to 20 and again from 35 to 40, then the count
  // is used up.
  constexpr float shownFor = 5, quietFor = 15;
  counter += world().dt;
  if (messagestate == 1 && counter >= shownFor) {
    showMessage(false);
  } else if (messagestate == 0 && element_updated > 0 && counter >= quietFor) {
    showMessage(true);
    --element_updated;
  }
}

void gui_TopSalesElement::onClick() {
  if (zn_UIControl::self->TUTORIAL_BLOCK) return;
  showShopsBestTab("SHOP_show_topplank");
  // Drops the messages still to come; one on show runs out its 5 seconds.
  element_updated = 0;
}
