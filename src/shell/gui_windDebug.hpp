#pragma once
// The testers' window. Lines may be written to it before it exists.
#include "engine/engine.hpp"

class gui_windDebug {
 public:
  static inline std::vector<std::string> queue;
  static void setMainText(std::string text) { queue.push_back(std::move(text)); }
};
