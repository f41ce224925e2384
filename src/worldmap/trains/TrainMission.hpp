#pragma once
// A train mission that a zone offers to the three characters.
#include "gamedata/saves/sav_records.hpp"

class TrainMission {
 public:
  Ptr<sav_TRM> save;
};

/// The rules of these missions.
class TrainCharacterControl {};
