#pragma once
// Moves one property between two values. Running is the same as being enabled.
#include "engine/core/object.hpp"

namespace eng {

class Tween : public Component {
 public:
  CLASS(Tween, Component)
  FIELD(float, time) = 0.3f;
  FIELD(float, delay) = 0;
  FIELD(std::string, curve) = "smooth";  // linear, smooth, in, out, back (overshoots), bounce
  FIELD(bool, loop) = false;             // begins anew at its end
  FIELD(bool, swing) = false;            // runs back and forth
  FIELD(bool, auto_play) = false;
  FIELD(Bind, finished);  // at either end, also when it stood there already
  static constexpr int stepOrder = -900;

  /// Both go on from where the tween stands.
  void playForward() { play(1); }
  void playReverse() { play(-1); }
  /// To the start of its present direction.
  void reset();
  void restart() {
    reset();
    play(direction_);
  }
  float progress() const { return progress_; }
  void setProgress(float share);

  void created() override { auto_play ? playForward() : setEnabled(false); }
  void frame() override;

 protected:
  /// 0 and 1 are met exactly; curves may lead beyond them in between.
  virtual void show(float) {}

 private:
  void play(int direction);
  float curved(float share) const;
  float progress_ = 0, waited_ = 0;
  int direction_ = 1;
};

/// A tween between two vectors.
class TweenVector : public Tween {
 public:
  CLASS(TweenVector, Tween)
  FIELD(vec3, from);
  FIELD(vec3, to);

 protected:
  vec3 between(float k) const { return k == 0 ? from : k == 1 ? to : from + (to - from) * k; }
};

class TweenPosition : public TweenVector {
 public:
  CLASS(TweenPosition, TweenVector)
  void show(float k) override { object->setLocalPos(between(k)); }
};
class TweenScale : public TweenVector {
 public:
  CLASS(TweenScale, TweenVector)
  void show(float k) override { object->setScale(between(k).xy()); }
};
/// About z: the vectors' z, in degrees.
class TweenRotation : public TweenVector {
 public:
  CLASS(TweenRotation, TweenVector)
  void show(float k) override { object->setAngle(between(k).z); }
};
class TweenAlpha : public Tween {
 public:
  CLASS(TweenAlpha, Tween)
  FIELD(float, from) = 0;
  FIELD(float, to) = 1;
  void show(float k) override { object->setAlpha(k == 0 ? from : k == 1 ? to : from + (to - from) * k); }
};
/// The tint of the picture or label on the same object.
class TweenColor : public Tween {
 public:
  CLASS(TweenColor, Tween)
  FIELD(color, from);
  FIELD(color, to);
  void show(float k) override;
};

}  // namespace eng
