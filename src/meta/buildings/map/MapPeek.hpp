#pragma once
// A cut-out of the map in a window, with the place that the window is about in its middle.
#include "engine/draw/sprite.hpp"

class MapPeek : public Component {
 public:
  CLASS(MapPeek, Component)
  FIELD(Ref<Object>, ground);
  FIELD(Ref<Sprite>, landmark);

  void lookAt(vec2 place, const std::string& picture);
};
