/*
 * Fades the battle's windows in and out and parks them outside the view in between. The first
 * tween is the clock: when it ends in reverse, the window is parked and onHidden runs, so every
 * window needs at least one tween.
 */
#include "battle/hud/windows/gui_battleScreen.hpp"

#include "battle/hud/UIControl_battle.hpp"
#include "battle/rules/Main_Battle.hpp"
#include "battle/views/stage/battleGuiCamera.hpp"
#include "battle/views/stage/battleMainCamera.hpp"

REGISTER(gui_battleScreen)

void gui_battleScreen::show() {
  auto& battle = *Main_Battle::self;
  // The interface's camera follows the battlefield's, which may still be on its way back to the centre.
  object->setPos({battle.cameramain->anchorpos.x, battle.uicontrol->guicamera->object->pos().y, 0});
  shown = true;
  hiding = false;
  // A window shown again during its fade-out must drop this listener, or the end of the fade-in
  // would park it.
  tweens.at(0)->finished.remove(this, &gui_battleScreen::onFadedOut);
  for (auto& tween : tweens) tween->playForward();
}

void gui_battleScreen::hide() {
  if (!shown) return;
  hiding = true;
  tweens.at(0)->finished.add(this, &gui_battleScreen::onFadedOut);
  for (auto& tween : tweens) tween->playReverse();
}

void gui_battleScreen::onFadedOut() {
  tweens.at(0)->finished.remove(this, &gui_battleScreen::onFadedOut);
  park();
  onHidden();
}

void gui_battleScreen::park() {
  for (auto& tween : tweens) {
    tween->setEnabled(false);
    tween->setProgress(0);
  }
  object->setPos({50000, 50000, 0});
  shown = hiding = false;
}
