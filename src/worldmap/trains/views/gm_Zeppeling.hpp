#pragma once
// A zeppelin that only adorns the map: it grows over one town, flies to another, and shrinks away.
#include "engine/engine.hpp"

class gm_Zeppeling : public Component {
 public:
  CLASS(gm_Zeppeling, Component)
  FIELD(Ref<Object>, top_go);     ///< its look flying up; faces left
  FIELD(Ref<Object>, bottom_go);  ///< flying level or down
  FIELD(float, speedMult) = 50;   ///< map units a second
  STATE(vec2, from);
  STATE(vec2, to);
  STATE(bool, moving) = false;
  STATE(bool, onDelete) = false;  ///< it has shrunk away

  void startMovingGlobal(vec3 start, vec3 end);
  void jumpToPositionGlobal(vec3 place);
  void setDirections();
  void vUpdate();

 private:
  void changeSize();
  void fly();

  vec2 velocity;
  int scale_direction = 1;
};
