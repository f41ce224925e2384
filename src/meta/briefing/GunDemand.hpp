#pragma once
// A gun that a mission can't be fought without.
#include "engine/engine.hpp"

class pi_CannonGlobal;

struct GunDemand {
  std::string cannonline;
  int minlevel = 1;

  /// "mc3,hc1": a line's code and the least grade. What doesn't read like that is left out.
  static std::vector<GunDemand> listedIn(std::string_view requirements);
  bool isMetBy(const pi_CannonGlobal&) const;
  /// Names of the weakest models that will do; from the third grade on, a line has two branches.
  std::vector<std::string> models() const;
};
