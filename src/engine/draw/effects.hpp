#pragma once
// Things that move by themselves: particles, trails behind shells, pictures that dissolve.
#include "engine/draw/sprite.hpp"

namespace eng {

/// Small pictures thrown out of the object's place, no two of one size; those under way don't follow it.
class Particles : public Visual {
 public:
  CLASS(Particles, Visual)
  FIELD(std::string, sprite);
  FIELD(float, rate) = 20;     // a second
  FIELD(float, life) = 1;      // seconds
  FIELD(float, duration) = 0;  // seconds of emission; 0 is endless
  FIELD(vec2, speed);          // least and greatest, along the object's x axis
  FIELD(float, spread) = 20;   // degrees to either side
  FIELD(float, gravity) = 0;
  FIELD(float, grow) = 1;  // size at the end of a life, of that at its start
  FIELD(bool, auto_play) = true;
  FIELD(vec2, area);           // they begin anywhere in this box
  FIELD(int, burst) = 0;       // thrown out at once when it starts
  FIELD(float, spin) = 0;      // degrees a second, either way; they also begin aslant, and half are mirrored
  FIELD(bool, local) = false;  // they fly in the parent's space, and pan and zoom with it
  STATE(Ref<Object>, space);   ///< or in this object's, such as the map below a train; set before they fly

  // Each with all particles below this object.
  void play();
  void stop();  ///< no new ones; those under way live on
  void pause();
  void resume();
  bool playing() const { return emitting_ || !flying_.empty(); }

  void created() override;
  void frame() override;
  void draw(Canvas&) override;
  float reach() const override { return 1e6f; }

 private:
  struct Particle {
    vec2 at, velocity, size;  // that of the picture is 1; mirrored, -1
    float age, angle, spin;
  };
  void emit();
  Affine flightSpace() const;
  std::vector<Particle> flying_;
  float due_ = 0, age_ = 0;
  bool emitting_ = false, paused_ = false;
};

/// A band along the way of the last `time` seconds.
class Trail : public Visual {
 public:
  CLASS(Trail, Visual)
  FIELD(std::string, sprite) = "white";
  FIELD(float, time) = 0.5f;
  FIELD(float, width) = 10;
  FIELD(bool, on) = true;  // off, it only fades

  void clear() { way_.clear(); }
  void lateFrame() override;
  void draw(Canvas&) override;
  float reach() const override { return 1e6f; }

 private:
  struct Step {
    vec2 at;
    double when;
  };
  std::vector<Step> way_;
};

/// A picture that goes grain by grain: progress 1 is whole, 0 gone.
class Dissolve : public Sprite {
 public:
  CLASS(Dissolve, Sprite)
  FIELD(float, progress) = 1;
  void draw(Canvas&) override;
};

}  // namespace eng
