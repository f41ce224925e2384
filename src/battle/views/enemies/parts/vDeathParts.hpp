#pragma once
// The pieces an enemy leaves: they fly apart, fall to the ground and later fade away together.
#include "engine/engine.hpp"

/// Stands on the object that is switched on at death, with its y at the ground. The pictures right below it
/// are the pieces, each where it was when the machine was whole.
class vDeathParts : public Component {
 public:
  CLASS(vDeathParts, Component)
  FIELD(bool, thrown) = true;
  STATE(bool, fading) = false;
  STATE(bool, faded) = false;
  STATE(float, curalpha) = 255;

  void setToAlpha(float duration);  ///< begins once; later calls change nothing

  void onEnable() override;
  void frame() override;

 private:
  struct Piece {
    Ref<Object> part;
    vec2 middle;     // of the picture, here
    vec2 fromPivot;  // to the middle, while it isn't turned
    vec2 half;       // of its size
    vec2 velocity;
    float spin;       // degrees a second
    float untilFlat;  // degrees that it may still turn
  };
  static void tipOver(Piece&, float angle);
  static void fall(Piece&);
  void fade();

  std::vector<Piece> pieces_;
  float fade_speed = 0;  // a second
};
