/*
 * Plays a dialog phrase by phrase in a window. Once the window is shown, startDialog opens the way
 * for taps, and each tap takes the next phrase, until none is left and the window closes and
 * raises finishDialog. A phrase goes to the speaker on its side; if someone else stood there, the
 * old portrait first slides out and the phrase waits for it. The flags inactive and
 * changingSpeaker_ decide which taps count.
 */
#include "guidance/dialogs/gui_windDialog.hpp"

#include <utility>

#include "engine/draw/camera.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "shell/sound/SoundManager.hpp"

REGISTER(gui_windDialog)

// --- coming and going ---------------------------------------------------------------------------------

void gui_windDialog::initialize() {
  gui_windInterfaceWindow::initialize();
  fitToScreen();
  vignet_sprite->setEnabled(false);
}

void gui_windDialog::fitToScreen() {
  constexpr float margin = 25, overlap = 1.01f;
  const Rect& view = Camera::of(object->layer)->view();
  pixels_ = Camera::pixels;
  vignet_sprite->size = vec2{view.w, view.h} * overlap;
  // The button keeps 25 from the right edge: in a view 1280 wide it stands at x 615.
  skip_button->setLocalPos({view.w / 2 - margin, skip_button->localPos().y, 0});
}

void gui_windDialog::frame() {
  if (pixels_ != Camera::pixels) fitToScreen();
}

void gui_windDialog::loadDialog(const Ptr<dialog_Descrition>& played) {
  dialog = played;
  index = 0;
  left->character = right->character = "";
}

void gui_windDialog::showImmediately() {
  gui_windInterfaceWindow::showImmediately();
  startDialog();
}

void gui_windDialog::onEndShow() {
  gui_windInterfaceWindow::onEndShow();
  startDialog();
}

void gui_windDialog::startDialog() {
  vignet_sprite->setEnabled(true);
  index = 0;
  // This must come before nextStep, which does nothing while the flag is false.
  inactive = true;
  nextStep();
}

void gui_windDialog::finish() {
  hide();
  finishDialog(this, {dialog->name});
}

void gui_windDialog::hide() {
  if (!OPENED || HIDING) return;
  gui_windInterfaceWindow::hide();
  inactive = false;
  vignet_sprite->setEnabled(false);
  // This comes before the portraits leave, or the end of the outgoing slide would bring in the
  // next speaker of a dialog that is closing.
  cancelDelayedStart();
  left->leave();
  right->leave();
  cleardialogs();
}

// --- the player's part --------------------------------------------------------------------------------

void gui_windDialog::nextStep() {
  if (!inactive || changingSpeaker_) return;  // a hasty tap must not swallow a phrase that is yet to be seen
  // With two phrases, the start shows the first, one tap the second, and the next tap ends the
  // dialog.
  if (size_t(index) >= dialog->phrases.size()) return finish();
  currentPhrase = dialog->phrases[size_t(index++)];
  say();
}

void gui_windDialog::onSkipClick() {
  if (!inactive) return;
  SoundManager::playClick_1();
  index = int(dialog->phrases.size());
  finish();
}

void gui_windDialog::handleHotKey(const HotKey& key) {
  if (takesKeys() && key.action == "space") nextStep();
}

// --- a phrase -----------------------------------------------------------------------------------------

dialog_Speaker& gui_windDialog::speaker() const { return currentPhrase->side < 0 ? *left : *right; }

void gui_windDialog::say() {
  auto& side = speaker();
  std::string before = std::exchange(side.character, currentPhrase->character);
  // Three cases: the same speaker goes on and just gets a new bubble; an empty side lets the
  // newcomer in at once; otherwise the old portrait leaves, and its tween calls delayedStart when
  // it ends.
  if (before == side.character) return setDialogBubble();
  if (before.empty()) return delayedStart();
  changingSpeaker_ = true;
  side.faceTween->finished.add(this, &gui_windDialog::delayedStart);
  side.leave();
}

void gui_windDialog::delayedStart() {
  // The handler goes first, so that the same tween, now played forward by enter, cannot call this
  // again at its end.
  cancelDelayedStart();
  speaker().enter();
  setDialogBubble();
}

void gui_windDialog::cancelDelayedStart() {
  // nextStep takes no phrase while the flag is set, so speaker() is still the side that the
  // handler was added to.
  if (std::exchange(changingSpeaker_, false))
    speaker().faceTween->finished.remove(this, &gui_windDialog::delayedStart);
}

/// A big bubble clears the screen; a small one answers below what is there.
void gui_windDialog::setDialogBubble() {
  auto& side = speaker();
  bool big = currentPhrase->size, onLeft = &side == left;
  auto& bubble = onLeft ? *(big ? leftbig : leftsmall) : *(big ? rightbig : rightsmall);
  if (big) cleardialogs();
  bubble.setText(currentPhrase->text, side.isOnRadio());
  left->ribbon->tint = right->ribbon->tint = {};
  side.ribbon->tint = active_ribbon_color;
  bubble.setXPosition(big ? side.top_edge : side.edge);
  // Text and x must be set before this, because topOfSmall compares the bubbles' edges.
  if (!big) bubble.setYPosition(topOfSmall(bubble));
  SoundManager::playShowPopUp();
  bubble.show();
}

float gui_windDialog::topOfSmall(const dialog_Bubble& bubble) const {
  constexpr float belowBig = 81, belowSmall = 40, leastGap = 30;
  auto& big = leftbig->isOnScreen ? *leftbig : *rightbig;
  auto& other = &bubble == leftsmall ? *rightsmall : *leftsmall;
  // Small bubbles with less than 30 between them sideways would crowd each other, so the new one
  // goes 40 below the other.
  if (other.isOnScreen && rightsmall->getLeftEdge() - leftsmall->getRightEdge() < leastGap)
    return other.getBottomEdge() - belowSmall;
  // Here y grows upwards, so the minimum is the lower place: with the big bubble's bottom at -100,
  // a small one at -150 moves down to -181, and one at -200 stays.
  return std::min(bubble.getTopEdge(), big.getBottomEdge() - belowBig);
}

void gui_windDialog::cleardialogs() {
  for (auto& bubble : {leftbig, rightbig, leftsmall, rightsmall}) bubble->hide();
}
