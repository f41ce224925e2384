#pragma once
// Hortense on the map: she walks to the point that is tapped, and home again after a victory.
#include "engine/engine.hpp"

class gm_Carrier : public Component {
 public:
  CLASS(gm_Carrier, Component)
  FIELD(float, speed_mult_fast) = 500;  ///< units a frame
  FIELD(float, speed_mult_slow) = 100;
  STATE(vec2, finishpos);  ///< in her parent's coordinates
  STATE(vec2, speed);      ///< her direction; zero while she stands

  void initialize();
  void show() { object->setActive(true); }
  void hide() { object->setActive(false); }

  // Places are those of the world.
  void setInGlobalCoordinates(vec3 place);
  void goTo(vec3 place, bool slow);
  void goToFast(vec3 place) { goTo(place, false); }
  void setPosition(float x, float y) { object->setPos({x, y, ownDepth}); }
  void setLocalPosition(float x, float y) { object->setLocalPos({x, y, ownDepth}); }

  void frame() override;

 private:
  static constexpr float ownDepth = -6;
  float speed_mult = 0;
};
