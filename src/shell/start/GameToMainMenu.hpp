#pragma once
// The small scene between a battle and the city.
#include "engine/engine.hpp"

class GameToMainMenu : public Component {
 public:
  CLASS(GameToMainMenu, Component)
  void start() override;
};
