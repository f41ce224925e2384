#pragma once
// The battle scene's driver.
#include "engine/engine.hpp"

class descr_Cannon;

class Main_Battle : public Component {
 public:
  CLASS(Main_Battle, Component)
  STATIC(Ref<Main_Battle>, self);
  STATE(std::vector<Ptr<descr_Cannon>>, cannonDescriptions);

  Ptr<descr_Cannon> getCannonDescriptionFromName(std::string_view name) const;
};
