/*
 * Counts the time shown and, when it runs out or one of three keys is taken, starts a closing fade
 * that leads to the next scene.
 */
#include "shell/start/Splash.hpp"

#include "engine/platform/input.hpp"
#include "shell/loading/FadeInOutScreen.hpp"

REGISTER(Splash)

void Splash::frame() {
  if (leaving) return;
  counter += world().dt;
  if (counter > max_time || Input::take(KeySpace) || Input::take(KeyEscape) || Input::take(KeyReturn))
    startFade();
}

void Splash::startFade() {
  leaving = true;
  // If the fade is refused, the scene is loaded directly, or the intro would stay for good.
  if (!FadeInOutScreen::showFadeInOutWithAction(2, this, &Splash::loadFirstScene)) loadFirstScene();
}

void Splash::loadFirstScene() {
  FadeInOutScreen::covered(this, &Splash::loadFirstScene);
  world().loadScene(scene_to_load);
}
