#pragma once
// The client of the platform's games service.
#include "engine/engine.hpp"

class SocialAPI : public Component {
 public:
  CLASS(SocialAPI, Component)
  STATIC(Ref<SocialAPI>, self);

  void storeLeaderboardScore(int) {}
};
