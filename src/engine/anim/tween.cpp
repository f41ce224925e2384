/*
 * Advances a progress between 0 and 1, bends it by the chosen curve and passes the result to
 * show(), where a subclass sets its property. play() enables the component; frame() waits out the
 * delay, then moves on and disables it at the end unless it swings or loops.
 */
#include "engine/anim/tween.hpp"

#include "engine/core/world.hpp"
#include "engine/draw/visual.hpp"

namespace eng {

REGISTER(Tween)
REGISTER(TweenVector)
REGISTER(TweenPosition)
REGISTER(TweenScale)
REGISTER(TweenRotation)
REGISTER(TweenAlpha)
REGISTER(TweenColor)

float Tween::curved(float f) const {
  if (f <= 0 || f >= 1 || curve == "linear") return std::clamp(f, 0.f, 1.f);
  if (curve == "in") return f * f;
  if (curve == "out") return f * (2 - f);
  // Overshoots before it settles: f = 0.5 gives 1 - 0.3375 + 0.425 = 1.0875.
  if (curve == "back") return 1 + 2.7f * (f - 1) * (f - 1) * (f - 1) + 1.7f * (f - 1) * (f - 1);
  if (curve == "bounce")
    return 1 - std::abs(std::cos(f * f * 2.5f * std::numbers::pi_v<float>)) * (1 - f) * (1 - f);
  return f * f * (3 - 2 * f);
}

void Tween::play(int direction) {
  direction_ = direction;
  waited_ = 0;
  setEnabled(true);
  show(curved(progress_));  // so that what is about to fade in isn't seen whole for a moment
}

void Tween::setProgress(float share) {
  progress_ = share;
  show(curved(progress_));
}

void Tween::reset() {
  waited_ = 0;
  setProgress(direction_ > 0 ? 0.f : 1.f);
}

void Tween::frame() {
  float dt = world().dt;
  if (waited_ < delay) {
    waited_ += dt;
    return;
  }
  progress_ += time > 0 ? dt / time * float(direction_) : float(direction_);
  // The tolerance absorbs rounding in the summed steps, which could otherwise cost one more frame.
  bool ended = direction_ > 0 ? progress_ >= 1 - 1e-5f : progress_ <= 1e-5f;
  if (!ended) return show(curved(progress_));
  setProgress(direction_ > 0 ? 1.f : 0.f);
  if (swing) {
    direction_ = -direction_;
  } else if (loop) {
    // Set without show(), so the end value stays visible until the next frame.
    progress_ = direction_ > 0 ? 0.f : 1.f;
  } else {
    setEnabled(false);  // first, since a handler may start it again
    finished();
  }
}

void TweenColor::show(float k) {
  auto visual = object->get<Visual>();
  if (!visual) return;
  auto mix = [&](float a, float b) { return k == 0 ? a : k == 1 ? b : a + (b - a) * k; };
  visual->tint = {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

}  // namespace eng
