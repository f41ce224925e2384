#pragma once
// The dotted arc by which a heavy gun's super shot is aimed.
#include "engine/engine.hpp"

class HCTargetPointController : public Component {
 public:
  CLASS(HCTargetPointController, Component)
  FIELD(const Template*, dot) = nullptr;
  FIELD(float, time_per_dot) = 1;  ///< of the shell's flight, in seconds
  FIELD(float, z_point) = -600;
  STATE(bool, started_calculating) = false;  ///< an arc is shown
  STATE(vec2, oldtp);                        ///< its aim

  void clear();
  /// `rotation` is the z part of the gun's turn as a quaternion.
  void updateTargetPosition(vec2 target, vec3 muzzle, float rotation);

 private:
  std::vector<Ref<Object>> dots;  // they are kept, and hidden while they aren't needed
};
