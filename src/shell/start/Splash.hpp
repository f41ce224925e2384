#pragma once
// An intro that ends by itself or with a key. No scene has one today.
#include "engine/engine.hpp"

class Splash : public Component {
 public:
  CLASS(Splash, Component)
  FIELD(std::string, scene_to_load) = "firstScene";
  FIELD(float, max_time) = 3;    ///< seconds
  STATE(float, counter) = 0;     ///< seconds shown
  STATE(bool, leaving) = false;  ///< the closing fade has begun

  void startFade();
  void loadFirstScene();

  void frame() override;
};
