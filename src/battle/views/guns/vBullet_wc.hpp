#pragma once
// The view of a meteo strike, whose template says when it hits.
#include "battle/views/guns/vBullet.hpp"

class vBullet_wc : public vBullet {
 public:
  CLASS(vBullet_wc, vBullet)
  FIELD(float, anim_duration) = 1;  ///< seconds
  FIELD(float, attack_point) = 0;   ///< seconds; before the end
};
