#pragma once
// Where the player stands: level and stores, over the city.
#include "engine/draw/label.hpp"

class loc_DynamicText;

class PlayerStatus : public Component {
 public:
  CLASS(PlayerStatus, Component)
  FIELD(Ref<loc_DynamicText>, level);
  FIELD(Ref<Label>, gold);
  FIELD(Ref<Label>, etherium);
  FIELD(Ref<Label>, gems);
  FIELD(Ref<Label>, fuel);

  void frame() override;
};
