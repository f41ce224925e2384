#pragma once
// Maud, who now and then looks out of the sea at one of several places.
#include "shell/input/MouseInteractive.hpp"

class gm_Snake : public Component {
 public:
  CLASS(gm_Snake, Component)
  STATE(std::vector<Ref<MouseInteractiveColls>>, snakes);
  STATE(bool, show_snake) = false;  ///< asks for one of them

  void initialize();
  void hideSnakes();
  void onSnakeClick(MouseInteractive*);
  void frame() override;
};
