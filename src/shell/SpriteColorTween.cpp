/*
 * Moves a sprite's tint from one colour to another, each channel at its own constant speed.
 * SpriteColorTween goes once, or there and back with PingPongOnce, and then disables itself.
 * SpriteAlphaBounceAnimation swings between its two colours for as long as inWork is set.
 */
#include "shell/SpriteColorTween.hpp"

REGISTER(SpriteColorTween)
REGISTER(SpriteAlphaBounceAnimation)

static constexpr float color::*channels[] = {&color::a, &color::r, &color::g, &color::b};

/// What to add a second to get from one colour to the other in that time.
static color speedBetween(color from, color to, float seconds) {
  color speed;
  // From 1 to 0 in half a second gives -2. The lower bound keeps a time of zero from dividing by
  // zero.
  for (auto channel : channels) speed.*channel = (to.*channel - from.*channel) / std::max(seconds, 1e-6f);
  return speed;
}

// Resets the tint and back_, which the way back must not do; that is why finishTween calls
// playOnce instead.
void SpriteColorTween::play(color from, color to) {
  sprite->tint = from;
  back_ = false;
  playOnce(from, to);
}

void SpriteColorTween::playOnce(color from, color to) {
  start_ = from;
  finish_ = to;
  // There and back share the time: with 2 seconds, each way takes 1.
  speed_ = speedBetween(from, to, mode == SpriteColorTweenMode::PingPongOnce ? time / 2 : time);
  setEnabled(true);
}

void SpriteColorTween::frame() {
  bool finished = true;
  for (auto channel : channels) {
    float speed = speed_.*channel, finish = finish_.*channel, &value = sprite->tint.*channel;
    value += speed * world().dt;
    // A long frame can overshoot, so the channel is held at its end value.
    if ((speed > 0 && value >= finish) || (speed < 0 && value <= finish)) value = finish;
    finished &= std::abs(value - finish) < 1e-5f;
  }
  if (finished) finishTween();
}

void SpriteColorTween::finishTween() {
  sprite->tint = finish_;
  if (mode == SpriteColorTweenMode::PingPongOnce && !back_) {
    back_ = true;
    // The colours are passed by value, so playOnce can overwrite start_ and finish_ with each
    // other.
    playOnce(finish_, start_);
  } else {
    setEnabled(false);
  }
}

void SpriteAlphaBounceAnimation::start() {
  inWork = true;
  turn(color_start, color_finish);
}

void SpriteAlphaBounceAnimation::turn(color from, color to) {
  sprite->tint = from;
  target_ = to;
  speed_ = speedBetween(from, to, time);
  left_ = time;
}

void SpriteAlphaBounceAnimation::frame() {
  if (!inWork) return;
  for (auto channel : channels) sprite->tint.*channel += speed_.*channel * world().dt;
  left_ -= world().dt;
  // turn sets the tint to the exact target first, so what a frame overshot doesn't add up over the
  // swings.
  if (left_ <= 0) turn(target_, target_ == color_finish ? color_start : color_finish);
}
