#pragma once
// A quest and its tasks.
#include "engine/engine.hpp"

class sav_QT;

class quest_TaskDescription {
 public:
  int id = 0;
  bool doesNeedSave = false;
  Ptr<sav_QT> save;
};

class quest_Description {
 public:
  std::string name;
  int state = 0;  ///< 0 not started, 1 started, 2 all tasks done
  std::vector<Ptr<quest_TaskDescription>> tasks;
};
