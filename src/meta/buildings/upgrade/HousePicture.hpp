#pragma once
// A building in a window, as it stands in the town: made of the pieces that the town shows anyway. It stands
// on the lower edge of its room.
#include "engine/draw/visual.hpp"

class HousePicture : public Component {
 public:
  CLASS(HousePicture, Component)
  FIELD(vec2, room);  ///< around the object's place

  void show(std::string_view building, int level);
};
