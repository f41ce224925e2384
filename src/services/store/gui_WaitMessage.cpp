/*
 * Fades the message in at the origin, and moves it far away once it has faded out. onHidden
 * listens during hiding alone, so show can cancel it.
 */
#include "services/store/gui_WaitMessage.hpp"

REGISTER(gui_WaitMessage)

void gui_WaitMessage::show() {
  tweenalpha->finished.remove(this, &gui_WaitMessage::onHidden);  // it was just about to go
  object->setPos({});
  tweenalpha->playForward();
}

void gui_WaitMessage::hide() {
  tweenalpha->finished.add(this, &gui_WaitMessage::onHidden);
  tweenalpha->playReverse();
}

void gui_WaitMessage::onHidden() {
  tweenalpha->finished.remove(this, &gui_WaitMessage::onHidden);
  object->setPos({10000, 100000, 0});
}
