#pragma once
// An entry of the saved queue of windows that wait for a quiet moment.
#include "engine/engine.hpp"

class zn_queueWindDescriptor {
 public:
  CLASS(zn_queueWindDescriptor)
  FIELD(std::string, windtype);  ///< "questComplete", "levelUp" or "dialogs"
  FIELD(std::string, questname);
  FIELD(int, newlevel) = 0;
  FIELD(std::string, dialogname);
  FIELD(std::string, comments);  ///< "start" or "finish" of the quest that a dialog belongs to

  zn_queueWindDescriptor() = default;
  explicit zn_queueWindDescriptor(std::string type) : windtype(std::move(type)) {}
};
