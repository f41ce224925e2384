/*
 * Asks a yes/no question and passes the answer, 1 or 0, to handler. Opening and closing play one
 * tween forwards and backwards; state tells onTweenAlphaProceeded which of the two has ended, so
 * that the window is switched off after closing but not after opening.
 */
#include "shell/menu/mm_YesNowWindow.hpp"

#include "shell/sound/SoundManager.hpp"
#include "shell/text/loc_Text.hpp"

REGISTER(mm_YesNowWindow)

void mm_YesNowWindow::loadMessage(const std::string& textid) { messagetxt->initialize(textid); }

void mm_YesNowWindow::show() {
  object->setActive(true);
  play(Opening);
}
void mm_YesNowWindow::hide() { play(Closing); }

void mm_YesNowWindow::play(State next) {
  state = next;
  tweenalpha->finished.add(this, &mm_YesNowWindow::onTweenAlphaProceeded);
  next == Opening ? tweenalpha->playForward() : tweenalpha->playReverse();
}

void mm_YesNowWindow::onTweenAlphaProceeded() {
  tweenalpha->finished.remove(this, &mm_YesNowWindow::onTweenAlphaProceeded);
  if (state == Closing) object->setActive(false);
  state = Idle;
}

void mm_YesNowWindow::answer(int result) {
  if (state == Closing) return;  // a late "yes" would delete a game after all
  SoundManager::playClickMM();
  if (handler) handler->YesNoResult(result);
  hide();
}
