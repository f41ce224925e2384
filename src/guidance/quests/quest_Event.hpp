#pragma once
// Something that happened and that quests may wait for.
#include "engine/engine.hpp"

class quest_Event {
 public:
  std::string type;
  int id = 0;
  int result = 0;
  std::string name;
  int zone = 0;

  explicit quest_Event(std::string what) : type(std::move(what)) {}
  void setMissionFinishedparams(int mission, int status, int inZone) {
    id = mission;
    result = status;
    zone = inZone;
  }
};
