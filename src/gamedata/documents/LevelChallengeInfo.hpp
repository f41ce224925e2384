#pragma once
// The fixed set-up of a challenge mission, in place of the player's own tower.
#include "engine/engine.hpp"

class XMLNode;
class gui_ArmoryCannonAsset;

class LevelChallengeInfo {
 public:
  CLASS(LevelChallengeInfo)
  STATE(float, life) = 0;
  STATE(int, floors) = 0;
  STATE(std::vector<Ptr<gui_ArmoryCannonAsset>>, cannons);  ///< only read for a battle
  STATE(bool, perm1) = false;
  STATE(bool, perm2) = false;
  STATE(bool, perm3) = false;
  STATE(int, laser_count) = 0;
  STATE(int, victor) = -1;  ///< strikes; -1 and 0 mean none
  STATE(int, elizabeth) = -1;
  STATE(int, vor) = -1;

  void loadFromXml(const XMLNode&, bool forbattle);
};
