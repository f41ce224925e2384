/*
 * Runs a fade as two halves of one alpha tween, forward until bg is opaque and then back until it
 * is clear. Both ends arrive at onAlphaFinished, which tells them apart by bg's alpha. Between
 * fades bg is parked far above the scene.
 */
#include "shell/loading/FadeInOutScreen.hpp"

#include "shell/start/Kept.hpp"

REGISTER(FadeInOutScreen)

static constexpr vec3 parked{0, 10000, 0};

void FadeInOutScreen::onEnable() {
  if (!keepFirst(self, this)) return;
  bg->setPos(parked);
  alphatween->setProgress(0);
  front_active = back_active = false;
}

bool FadeInOutScreen::showFadeInOut(float duration) {
  if (self) self->startFadeInOut(duration);
  return self;
}

void FadeInOutScreen::startFadeInOut(float duration) {
  // The tween runs twice, so a fade of 0.6 covers in 0.3 and clears in 0.3.
  alphatween->time = duration / 2;
  alphatween->finished.add(this, &FadeInOutScreen::onAlphaFinished);
  alphatween->setProgress(0);
  bg->setLocalPos({});
  front_active = true;
  back_active = false;
  alphatween->playForward();
}

void FadeInOutScreen::onAlphaFinished() {
  if (bg->alpha() >= 1) {
    front_active = false;
    back_active = true;
    alphatween->playReverse();  // before the event: a handler may start another fade
    onFadeIn();
  } else {
    alphatween->finished.remove(this, &FadeInOutScreen::onAlphaFinished);
    bg->setLocalPos(parked);
    front_active = back_active = false;
    onFadeOut();
  }
}
