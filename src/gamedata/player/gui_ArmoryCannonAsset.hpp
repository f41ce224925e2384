#pragma once
// A cannon in a cell of the tower.
#include "gamedata/player/pi_Cannon.hpp"

class gui_ArmoryCannonAsset {
 public:
  CLASS(gui_ArmoryCannonAsset)
  STATE(int, row) = 0;
  STATE(int, col) = 0;
  STATE(Ptr<pi_CannonGlobal>, cannoninfo);

  gui_ArmoryCannonAsset(int r, int c, Ptr<pi_CannonGlobal> cannon)
      : row(r), col(c), cannoninfo(std::move(cannon)) {}
};
